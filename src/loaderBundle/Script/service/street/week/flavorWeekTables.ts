/** What the street likes best for a week. */
export interface FlavorWeekTheme {
  id: string;
  title: string;
  subtitle: string;
  drinkHint: string;
  /**
   * Compared as a whole with the drink's tag, which has been put into lower case, so entries must
   * be in lower case too. A missing tag reads as an empty text, which must therefore never be
   * listed.
   */
  domains: readonly string[];
  /**
   * One fitting tag is enough, here or in `sceneTags`; a drink need not fit both.
   */
  cookingTags: readonly string[];
  sceneTags: readonly string[];
  /** A drink whose name holds one of them is of the theme, whatever its tags. */
  nameParts: readonly string[];
}

/** Their order decides which week gets which. */
export const FLAVOR_WEEK_THEMES: readonly FlavorWeekTheme[] = [
  {
    id: 'summer_ice',
    title: '🧊 盛夏冰爽周',
    subtitle: '本周街区最爱：冰饮、冷萃、鲜果与气泡饮',
    drinkHint: '冰饮 / 气泡 / 鲜果 / 冷萃',
    domains: ['fruit', 'soda'],
    cookingTags: ['iced', 'cold_brew', 'sparkle', 'blend'],
    sceneTags: ['summer_cool'],
    nameParts: ['冰', '冻', '冷萃', '气泡', '苏打', '沙冰', '鲜果', '柠', '芒', '西瓜', '莫吉托'],
  },
  {
    id: 'oriental_tea',
    title: '🍵 东方茶韵周',
    subtitle: '本周街区最爱：原叶名茶、奶茶与花果茶饮',
    drinkHint: '名茶 / 奶茶 / 新中式茶饮',
    domains: ['tea', 'milk_tea'],
    cookingTags: ['brew', 'boil'],
    sceneTags: ['afternoon_tea', 'wellness'],
    nameParts: ['茶', '乌龙', '普洱', '龙井', '抹茶', '奶盖', '波霸', '茉莉', '红茶', '绿茶'],
  },
  {
    id: 'cozy_coffee_sweet',
    title: '☕ 咖啡甜品周',
    subtitle: '本周街区最爱：手冲咖啡、拿铁与可可甜饮',
    drinkHint: '咖啡 / 甜品饮 / 奶昔可可',
    domains: ['coffee', 'dessert_drink'],
    cookingTags: ['espresso', 'roast', 'boil'],
    sceneTags: ['morning', 'dessert_time', 'warm_cozy'],
    nameParts: ['咖啡', '拿铁', '美式', '摩卡', '卡布', '可可', '甜', '布丁', '奶昔', '焦糖', '芝士'],
  },
  {
    id: 'night_tavern',
    title: '🍸 微醺夜街周',
    subtitle: '本周街区最爱：鸡尾酒、精酿、果酒与清酒',
    drinkHint: '鸡尾酒 / 精酿 / 葡萄酒 / 清酒',
    domains: ['spirits', 'beer', 'wine', 'chinese_liquor', 'sake_soju'],
    cookingTags: ['ferment', 'shake', 'mixed'],
    sceneTags: ['night_bar', 'celebration'],
    nameParts: ['酒', '啤', '威士忌', '朗姆', '金酒', '伏特加', '马天尼', '莫吉托', '清酒', '梅酒', '烧酎', '黄酒'],
  },
];

/** A task gives its points once `target` reports have come in. */
export const FLAVOR_WEEK_TASKS = [
  { id: 'theme_crafts', title: '调出本周主题饮品', target: 3, points: 20 },
  { id: 'counter_orders', title: '完成吧台暗号接单', target: 3, points: 20 },
  { id: 'regular_guests', title: '招待常客来访', target: 3, points: 20 },
  { id: 'banquet_submits', title: '提交饮品街派对', target: 1, points: 20 },
  { id: 'style_or_share', title: '启用风味流派或分享名片', target: 1, points: 20 },
] as const;

export type FlavorWeekTask = (typeof FLAVOR_WEEK_TASKS)[number];
/**
 * Drawn from the list above, so a new task there widens this type, and readProgress gives it a
 * count of its own.
 */
export type FlavorWeekTaskId = FlavorWeekTask['id'];

export interface FlavorWeekTier {
  tierId: string;
  /**
   * Measured against the points of complete tasks. Five tasks of 20 make 100, so the last tier
   * needs them all.
   */
  pointsRequired: number;
  /**
   * An amount of 0, here or in the next two fields, is left out of the claim message.
   */
  coins: number;
  fame: number;
  hintTickets: number;
  shortLabel: string;
}

/**
 * The ids are stored with the claims, and loading drops those not found here. Renaming one in
 * mid-week would make a claimed tier claimable again. All five together pay 900 coins, 770 fame
 * and 3 tickets.
 */
export const FLAVOR_WEEK_TIERS: readonly FlavorWeekTier[] = [
  { tierId: 'fw_t1', pointsRequired: 20, coins: 80, fame: 0, hintTickets: 0, shortLabel: '80币' },
  { tierId: 'fw_t2', pointsRequired: 40, coins: 120, fame: 120, hintTickets: 0, shortLabel: '120币+口碑' },
  { tierId: 'fw_t3', pointsRequired: 60, coins: 150, fame: 0, hintTickets: 1, shortLabel: '150币+1卡' },
  { tierId: 'fw_t4', pointsRequired: 80, coins: 200, fame: 250, hintTickets: 0, shortLabel: '200币+口碑' },
  { tierId: 'fw_t5', pointsRequired: 100, coins: 350, fame: 400, hintTickets: 2, shortLabel: '350币+2卡' },
];
