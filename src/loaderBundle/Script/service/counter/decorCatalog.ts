const SLOT_LABELS = {
  ceiling: '顶灯区',
  counter_left: '左吧台',
  counter_right: '右吧台',
  counter_mat: '台面布',
} as const;

/** A place on the bar; it holds one item at a time. */
export type DecorSlot = keyof typeof SLOT_LABELS;
export const DECOR_SLOTS = Object.keys(SLOT_LABELS) as readonly DecorSlot[];

export interface DecorItem {
  id: string;
  slot: DecorSlot;
  slotLabel: string;
  name: string;
  desc: string;
  /** In coins. */
  price: number;
  comfort: number;
  accentColor: string;
}

/** From this much comfort on, counter orders pay that much more. */
export interface ComfortTier {
  comfort: number;
  bonusPercent: number;
}

export const BAR_COMFORT_TIERS: readonly ComfortTier[] = [
  { comfort: 30, bonusPercent: 5 },
  { comfort: 80, bonusPercent: 10 },
  { comfort: 150, bonusPercent: 15 },
  { comfort: 260, bonusPercent: 20 },
];

const ITEMS: readonly Omit<DecorItem, 'slotLabel'>[] = [
  {
    id: 'decor_ceiling_bulb',
    slot: 'ceiling',
    name: '暖黄小串灯',
    desc: '一串小灯泡垂在吧台上方，把每只杯子都照得暖融融。',
    price: 120,
    comfort: 15,
    accentColor: '#FFE18D',
  },
  {
    id: 'decor_ceiling_chime',
    slot: 'ceiling',
    name: '云端玻璃风铃',
    desc: '挂在檐下的玻璃小云朵，客人一推门就叮叮当当地响。',
    price: 380,
    comfort: 35,
    accentColor: '#9BE6FF',
  },
  {
    id: 'decor_ceiling_neon',
    slot: 'ceiling',
    name: '星月霓虹招牌',
    desc: '弯月和星星在头顶亮起，隔着半条街也能认出这家店。',
    price: 960,
    comfort: 65,
    accentColor: '#FF8DC7',
  },
  {
    id: 'decor_left_succulent',
    slot: 'counter_left',
    name: '奶白多肉小盆栽',
    desc: '胖乎乎的多肉蹲在吧台左角，陪客人等一杯慢慢做好。',
    price: 140,
    comfort: 15,
    accentColor: '#9EE6A8',
  },
  {
    id: 'decor_left_vase',
    slot: 'counter_left',
    name: '手捏波点陶瓷花瓶',
    desc: '留着指纹的波点花瓶立在左手边，天天换一枝新鲜花。',
    price: 420,
    comfort: 35,
    accentColor: '#FFC6DC',
  },
  {
    id: 'decor_left_lantern',
    slot: 'counter_left',
    name: '招福小纸灯笼',
    desc: '左边点一盏圆滚滚的纸灯笼，把福气和熟客都招进门。',
    price: 920,
    comfort: 65,
    accentColor: '#FFB573',
  },
  {
    id: 'decor_right_pourover',
    slot: 'counter_right',
    name: '红铜手冲架',
    desc: '擦得发亮的红铜架摆在右手边，一滴一滴落下咖啡香。',
    price: 180,
    comfort: 15,
    accentColor: '#E8A677',
  },
  {
    id: 'decor_right_vinyl',
    slot: 'counter_right',
    name: '复古黑胶唱机',
    desc: '老唱片在吧台右角慢悠悠地转，连冰块都跟着打拍子。',
    price: 540,
    comfort: 35,
    accentColor: '#B79CFF',
  },
  {
    id: 'decor_right_musicbox',
    slot: 'counter_right',
    name: '星轨八音盒摆件',
    desc: '拧紧发条，右边的小星球就绕着一支晚安曲转个不停。',
    price: 1200,
    comfort: 65,
    accentColor: '#FFD66E',
  },
  {
    id: 'decor_mat_coaster',
    slot: 'counter_mat',
    name: '蕾丝钩织杯垫',
    desc: '一针一针钩出来的小花边，稳稳托住台面上的每一杯。',
    price: 120,
    comfort: 15,
    accentColor: '#FFF5DF',
  },
  {
    id: 'decor_mat_menu',
    slot: 'counter_mat',
    name: '手绘黑板当日菜单',
    desc: '粉笔写的今日推荐摆在台面上，角落还画着一只小猫。',
    price: 360,
    comfort: 35,
    accentColor: '#7EE0B5',
  },
  {
    id: 'decor_mat_velvet',
    slot: 'counter_mat',
    name: '星夜丝绒台布',
    desc: '把一小片星空铺在台面上，杯子放下去都没有一点声响。',
    price: 880,
    comfort: 65,
    accentColor: '#9A7CE8',
  },
];

export const BAR_DECOR_CATALOG: readonly DecorItem[] = ITEMS.map((item) => ({
  ...item,
  slotLabel: SLOT_LABELS[item.slot],
}));

export function findDecor(decorId: string): DecorItem | undefined {
  return BAR_DECOR_CATALOG.find((item) => item.id === decorId);
}
