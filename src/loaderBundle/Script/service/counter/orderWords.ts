/** Who drops in, how they begin, and whose looks they borrow from the street. The day's seed picks by place in this list. */
export const COUNTER_ORDER_PERSONAS = [
  { title: '赶稿插画师', quotePrefix: '刚交完稿子路过吧台', person: 'people8' },
  { title: '加班程序员', quotePrefix: '下夜班路过街角灯牌', person: 'people5' },
  { title: '路过的花艺师', quotePrefix: '抱完鲜花经过你家窗边', person: 'people13' },
  { title: '散步的滑板少年', quotePrefix: '在广场练完豚跳口超干', person: 'people18', isMinor: true },
  { title: '探店摄影博主', quotePrefix: '听说这里的吧台很上镜', person: 'people11' },
  { title: '放学的高中生', quotePrefix: '刚背着书包经过饮品街', person: 'people4', isMinor: true },
  { title: '退休的老茶客', quotePrefix: '傍晚溜达过来歇歇脚', person: 'people10' },
  { title: '夜跑的甜品控', quotePrefix: '跑完步最想犒劳自己一下', person: 'people14' },
] as const;

/** The guest is known by title: a stored order keeps no more. */
export function isMinor(title: string): boolean {
  return COUNTER_ORDER_PERSONAS.some((persona) => persona.title === title && 'isMinor' in persona);
}

const labels = (byTag: Record<string, string>): ReadonlyMap<string, string> => new Map(Object.entries(byTag));

/** What a guest can ask for, by column of a drink's tags. A tag without a label is never asked for. */
export const COUNTER_ORDER_TAG_LABELS = {
  cuisine_domain: labels({
    tea: '茶饮',
    dessert_drink: '甜品饮',
    coffee: '咖啡',
    fruit: '鲜果饮',
    milk_tea: '奶茶',
    spirits: '烈酒调酒',
    soda: '气泡苏打',
    beer: '精酿啤酒',
    chinese_liquor: '中式酒酿',
    sake_soju: '清酒烧酎',
    wine: '葡萄酒',
  }),
  flavor_tag: labels({
    creamy: '丝滑奶香',
    fresh: '清爽解腻',
    sour_sweet: '酸甜平衡',
    sweet: '柔和甘甜',
    floral: '幽雅花香',
    mellow: '温润醇厚',
    bitter: '微苦回甘',
    sour: '清冽果酸',
    spicy_warm: '辛香暖意',
    smoky_roast: '烟熏焙香',
    salty: '海盐咸甜',
  }),
  cooking_tag: labels({
    brew: '手冲泡制',
    mixed: '创意特调',
    sparkle: '气泡打气',
    ferment: '发酵醇酿',
    iced: '加冰冰镇',
    blend: '搅拌沙冰',
    boil: '暖煮慢熬',
    press: '鲜榨压汁',
    espresso: '意式萃取',
    shake: '雪克摇制',
    cold_brew: '低温冷萃',
    roast: '焦香烘焙',
  }),
  primary_ingredient_tag: labels({
    orchard_fruit: '果园鲜果',
    tea: '原叶茶香',
    citrus: '柑橘系',
    coffee: '咖啡豆',
    tropical_fruit: '热带水果',
    grain_nut: '谷物坚果',
    flower_herb: '花草香调',
    veggie_root: '鲜蔬根茎',
    milk_dairy: '乳香奶底',
    cocoa_sweet: '可可甜点',
    spirit: '烈酒基酒',
  }),
  dining_scene_tag: labels({
    night_bar: '微醺夜吧',
    summer_cool: '盛夏消暑',
    afternoon_tea: '悠闲午茶',
    morning: '元气早安',
    wellness: '轻养舒缓',
    warm_cozy: '暖心治愈',
    daily: '日常百搭',
    celebration: '欢聚庆贺',
    dessert_time: '甜点时光',
  }),
} as const;

export type OrderTagField = keyof typeof COUNTER_ORDER_TAG_LABELS;
export const ORDER_TAG_FIELDS = Object.keys(COUNTER_ORDER_TAG_LABELS) as readonly OrderTagField[];

/** The tag itself where it has none. */
export function findTagLabel(column: string, tag: string): string {
  return new Map(Object.entries(COUNTER_ORDER_TAG_LABELS)).get(column)?.get(tag) ?? tag;
}
