/** One of the words that a signature drink is dressed in. Saves hold the id. */
export interface SignatureWord {
  id: string;
  label: string;
}

type Words = readonly [SignatureWord, ...SignatureWord[]];

export const SIGNATURE_FLAVOR_STYLES: Words = [
  { id: 'ice_mist', label: '冰雾气泡' },
  { id: 'velvet_cloud', label: '绵密云顶' },
  { id: 'warm_spice', label: '暖炉辛香' },
  { id: 'floral_breeze', label: '花果微风' },
  { id: 'roast_mellow', label: '深烘醇厚' },
  { id: 'starlight_tipsy', label: '星夜微醺' },
];

export const SIGNATURE_PREFIXES: Words = [
  { id: 'night_bell', label: '夜班风铃' },
  { id: 'cloud_rim', label: '云朵沿' },
  { id: 'late_lamp', label: '晚灯余温' },
  { id: 'naigai_paw', label: '奶盖爪印' },
  { id: 'rain_window', label: '雨窗独白' },
  { id: 'corner_bloom', label: '街角初绽' },
  { id: 'moon_ice', label: '月光碎冰' },
  { id: 'amber_noon', label: '琥珀三点半' },
  { id: 'sea_salt_breeze', label: '海盐晚风' },
  { id: 'velvet_dusk', label: '暮色丝绒' },
  { id: 'first_snow', label: '初雪特调' },
  { id: 'bar_secret', label: '主理私藏' },
];

export const SIGNATURE_TAGLINES: Words = [
  { id: 't1', label: '敬你走了这么远的路，还记得推开这扇门。' },
  { id: 't2', label: '今天的烦恼我先收下，这一杯请你慢慢喝。' },
  { id: 't3', label: '愿你杯里常有甜，回家的路上总有一盏灯。' },
  { id: 't4', label: '外面的雨还要下一阵，不如再陪我坐一会儿。' },
  { id: 't5', label: '敬那些没说出口的话，都化在这一口里了。' },
  { id: 't6', label: '配方可以告诉别人，这份偏心只留给你一个。' },
  { id: 't7', label: '冰块化得慢一点，好让你把故事讲到结尾。' },
  { id: 't8', label: '敬每一个普通的日子，和认真过日子的你。' },
  { id: 't9', label: '靠窗的位子给你留着，什么时候来都不算晚。' },
  { id: 't10', label: '我把晚风也摇了进去，你尝尝是不是夏天。' },
  { id: 't11', label: '小猫替你闻过了，它说这杯一定合你心意。' },
  { id: 't12', label: '为今天的相遇碰个杯，明天也要闪闪发光呀！' },
];

/** The first word stands in for an id that the list does not know. */
export function findWord(words: Words, id: string): SignatureWord {
  return words.find((word) => word.id === id) ?? words[0];
}
