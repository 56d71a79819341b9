export type BarFeatureId = 'today_board' | 'journal_today' | 'guests_and_cat' | 'decor_and_signature' | 'flavor_week';

/** A feature opens with the first of its requirements that is met. */
export interface BarFeatureSpec {
  id: BarFeatureId;
  title: string;
  requiredLoginDays: number;
  requiredDishes: number;
  /** Shops open only a feature that names a number of them. */
  requiredOpenedShops?: number;
  unlockToast: string;
}

export const BAR_FEATURE_SPECS: readonly BarFeatureSpec[] = [
  {
    id: 'today_board',
    title: '今日营业看板',
    requiredLoginDays: 2,
    requiredDishes: 6,
    unlockToast: '🎉 解锁【今日营业看板】：点击「今日看板」领日常宝箱与满档奖金！',
  },
  {
    id: 'journal_today',
    title: '吧台手账 · 今日营业',
    requiredLoginDays: 2,
    requiredDishes: 12,
    unlockToast: '🎉 解锁【吧台手账】：去「今日营业」接客人点单、收今日饮品签赚金币！',
  },
  {
    id: 'guests_and_cat',
    title: '常客故事与顾问',
    requiredLoginDays: 3,
    requiredDishes: 25,
    unlockToast: '🎉 解锁【常客故事 & 驻店顾问】：在吧台手账了解常客喜好、邀请常客驻店领加成！',
  },
  {
    id: 'decor_and_signature',
    title: '吧台装扮与镇店招牌',
    requiredLoginDays: 4,
    requiredDishes: 40,
    unlockToast: '🎉 解锁【吧台装扮 & 镇店招牌】：布置吧台提舒适度、定制专属招牌名片！',
  },
  {
    id: 'flavor_week',
    title: '7日风味周挑战',
    requiredLoginDays: 5,
    requiredDishes: 60,
    requiredOpenedShops: 2,
    unlockToast: '🎉 解锁【7日风味周】：每周完成饮品街与吧台目标领丰厚里程碑奖励！',
  },
];
