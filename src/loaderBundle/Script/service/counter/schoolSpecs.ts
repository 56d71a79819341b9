export const FLAVOR_BUFF_COINS = 15;
/** Cups a day that a school pays for. */
export const FLAVOR_BUFF_DAILY_LIMIT = 5;
export const FLAVOR_BUFF_BANQUET_BONUS = 5;

/** What the bar specialises in for a day. */
export interface FlavorBuffSchoolSpec {
  id: 'iced_chill' | 'warm_brew' | 'sweet_fruit' | 'banquet_star';
  title: string;
  shortTag: string;
  desc: string;
  rewardSummary: string;
  mode: 'craft_coins' | 'banquet_score';
}

const PAYS_BY_THE_CUP = {
  rewardSummary: `每杯 +${FLAVOR_BUFF_COINS} 金币（每日${FLAVOR_BUFF_DAILY_LIMIT}杯）`,
  mode: 'craft_coins',
} as const;

export const FLAVOR_BUFF_SCHOOLS: readonly FlavorBuffSchoolSpec[] = [
  {
    id: 'iced_chill',
    title: '🧊 冰爽特调流',
    shortTag: '冰饮 / 冷萃 / 气泡',
    desc: '在主吧台调出任意冰饮、冷萃或气泡饮',
    ...PAYS_BY_THE_CUP,
  },
  {
    id: 'warm_brew',
    title: '☕ 暖饮慢煮流',
    shortTag: '热饮 / 茶饮 / 咖啡',
    desc: '在主吧台调出任意热饮、茶饮或咖啡',
    ...PAYS_BY_THE_CUP,
  },
  {
    id: 'sweet_fruit',
    title: '🍓 果香甜品流',
    shortTag: '鲜果 / 奶茶 / 甜品',
    desc: '在主吧台调出任意鲜果、奶茶或甜品饮',
    ...PAYS_BY_THE_CUP,
  },
  {
    id: 'banquet_star',
    title: '🎉 派对王牌流',
    shortTag: '饮品街派对冲榜',
    desc: '今日饮品街派对结算时直接触发额外加分',
    rewardSummary: `派对总评分 +${FLAVOR_BUFF_BANQUET_BONUS} 分`,
    mode: 'banquet_score',
  },
];

export function findSchool(schoolId: string): FlavorBuffSchoolSpec | null {
  return FLAVOR_BUFF_SCHOOLS.find((school) => school.id === schoolId) ?? null;
}
