import type { VesselName } from '../drink/vessels.ts';
import { brightness, type Color } from '../svg/color.ts';
import type { IconElement } from './essence.ts';

type Vessels = readonly VesselName[];
/** Words of names and what they are served in; the first that fits counts. */
type ByName = readonly (readonly [RegExp, Vessels])[];

/** In what a house serves its drinks; a text picks one of the vessels. */
interface Serving {
  cold: Vessels;
  hot: Vessels;
  /** Cold drinks by their names. */
  named?: ByName;
}

const SAKE: Vessels = ['sakeCup', 'saucerBowl', 'shot', 'bamboo'];

const TEA_BOWLS: Vessels = ['handleless', 'tallCup', 'handleless', 'saucerBowl'];

const SERVINGS: Record<string, Serving> = {
  cafe: {
    cold: ['highball', 'toGo', 'rocks', 'slim', 'toGo', 'ribbed'],
    hot: ['mug', 'cup', 'tallCup', 'mug', 'handleless'],
  },
  milk_tea: { cold: ['toGo', 'toGoTall', 'toGoWide'], hot: ['toGo', 'toGoWide', 'tallCup', 'mug'] },
  teahouse: {
    cold: ['highball', 'teaGlass', 'carafe', 'rocks'],
    hot: ['handleless', 'cup', 'gaiwan', 'saucerBowl', 'teaGlass', 'handleless', 'gaiwan'],
  },
  juice_bar: { cold: ['highball', 'slim', 'jar', 'hurricane', 'rocks', 'toGo'], hot: ['teaGlass', 'mug'] },
  soda_shop: { cold: ['ribbed', 'highball', 'slim', 'goblet', 'jar', 'hurricane'], hot: ['teaGlass'] },
  sweet_drink: {
    cold: ['rocks', 'goblet', 'toGo', 'ribbed', 'jar', 'highball'],
    hot: ['mug', 'tallCup', 'handleless', 'cup'],
  },
  hk_cafe: { cold: ['ribbed', 'highball', 'goblet', 'slim', 'jar'], hot: ['cup', 'mug', 'tallCup'] },
  kissaten: { cold: ['goblet', 'ribbed', 'slim', 'rocks'], hot: ['cup', 'demitasse', 'handleless', 'cup'] },
  nanyang: { cold: ['ribbed', 'jar', 'highball', 'rocks'], hot: ['teaGlass', 'cup', 'mug'] },
  new_chinese_tea: {
    cold: ['toGoTall', 'toGo', 'jar', 'highball', 'toGoWide', 'slim'],
    hot: ['toGo', 'tallCup', 'handleless'],
  },
  world_drink: {
    cold: ['highball', 'jar', 'ribbed', 'tallCup', 'hurricane'],
    hot: ['teaGlass', 'handleless', 'cup', 'tallCup'],
  },
  cocktail_bar: {
    cold: ['coupe', 'rocks', 'highball', 'martini'],
    hot: ['teaGlass', 'snifter'],
    named: [
      [/古典|教父|俄罗斯|内格罗尼|咸狗|一滴水|船灯|灯塔/, ['rocks']],
      [/曼哈顿|得其利|蜂膝|蜜蜂膝盖|弗利普/, ['coupe']],
      [/马天尼|大都会/, ['martini']],
      [/玛格丽特/, ['margarita']],
      [/酸酒|盘尼西林/, ['rocks', 'coupe']],
      [/斯普利茨|大杯/, ['balloon']],
      [/柯林斯|菲士|苏打|帕洛玛|金汤力|骡子|卡诺|肚脐|晨光|露台/, ['highball', 'slim', 'ribbed']],
      [/椰|迪达|迈泰|潘趣|玛丽/, ['hurricane', 'ribbed', 'goblet']],
    ],
  },
  craft_beer: {
    cold: ['pint', 'beerMug', 'tulip', 'weizen'],
    hot: ['beerMug'],
    named: [
      [/修道院|修士|双料|烈艾尔|帝国|佛兰德|老棕/, ['chalice', 'tulip']],
      [/世涛|波特/, ['pint', 'tulip', 'hopGlass']],
      [/IPA/, ['hopGlass', 'tulip', 'pint']],
      [/小麦|白啤/, ['weizen']],
      [/皮尔森|拉格|科隆|淘金/, ['pilsner']],
      [/十月节|地窖|格瓦斯|沙迪|骑手|蒸汽/, ['beerMug']],
      [/兰比克|贵兹|苹果酒|酸啤/, ['flute', 'goblet', 'tulip']],
      [/赛松|野菌/, ['tulip', 'goblet']],
    ],
  },
  wine_bar: {
    cold: ['whiteWine'],
    hot: ['teaGlass', 'mug'],
    named: [
      [/起泡|微泡|基尔$|绿酒/, ['flute', 'coupe', 'flute', 'tulip']],
      [/汤力|可乐|橙香|基尔酒/, ['balloon', 'goblet', 'rocks']],
      [/贵腐|冰酒|甜酒|加强/, ['dessertWine', 'snifter']],
      [/壶装|脚踩/, ['carafe', 'rocks']],
      [/陶罐|自然派|树脂/, ['rocks', 'goblet']],
    ],
  },
  chinese_tavern: {
    cold: ['saucerBowl', 'sakeCup', 'handleless'],
    hot: ['sakeCup', 'saucerBowl', 'handleless'],
    named: [
      [/竹/, ['bamboo']],
      [/枸杞|参酒|桂圆|山楂|桑葚|葡萄|灵芝|药酒|石斛酒|虫草花酒|金桔|佛手|青梅|玫瑰|菊花/, ['jar', 'shot', 'rocks']],
      [/白酒|烧酒|高粱|对月|财神|香酒/, ['sakeCup', 'shot', 'saucerBowl']],
    ],
  },
  izakaya: {
    cold: SAKE,
    hot: ['sakeCup', 'handleless', 'sakeCup'],
    named: [
      [/高球/, ['highball', 'beerMug', 'slim', 'ribbed']],
      [/沙瓦|苏打/, ['highball', 'beerMug', 'ribbed', 'jar']],
      [/马格利|东东酒|浊酒/, ['bowl', 'saucerBowl']],
      [/梅酒|蜜酒/, ['rocks', 'jar', 'goblet']],
      [/烧酒/, ['shot', 'rocks', 'sakeCup']],
    ],
  },
};

const DEFAULT: Serving = { cold: ['highball'], hot: ['mug'] };

/** Names that ask for a certain vessel in every house. */
const EVERYWHERE: ByName = [
  [/马黛/, ['gourd']],
  [/竹筒|碧筒/, ['bamboo']],
  [/椰青|整椰|椰壳/, ['coconut']],
  [/盖碗/, ['gaiwan']],
  [/酸梅汤/, ['highball', 'ribbed', 'saucerBowl']],
  [/浓缩|短萃|特浓|土耳其|热沙|铜壶/, ['demitasse']],
  [/点茶|点抹茶|茶百戏|团茶/, ['saucerBowl', 'handleless']],
  [/白兰地|干邑|波特酒|雪莉/, ['snifter', 'whiteWine']],
  [/香槟/, ['flute', 'coupe']],
  [/雪顶|圣代|奶昔$|冰淇淋/, ['goblet', 'hurricane', 'ribbed']],
  [/沙冰|冰沙/, ['hurricane', 'toGo', 'goblet']],
  [/撞奶|炖奶|蒸奶|炖蛋|奶酪$/, ['handleless', 'bowl']],
  [/汤$|糖水|羹$|粥|糊$|豆沙$|(?<!玉)露$|(?<!蝶)豆花|甜酒酿/, ['bowl']],
];

const COLD_ONLY: ReadonlySet<VesselName> = new Set(['highball', 'ribbed']);

const find = (rules: ByName | undefined, name: string): Vessels | undefined =>
  rules?.find(([words]) => words.test(name))?.[1];

/** Vessels that suit a drink, the best first. */
export function vesselsFor({ name, family, tags }: IconElement, cold: boolean, face: Color): Vessels {
  const serving = SERVINGS[family] ?? DEFAULT;
  const named = (cold ? find(serving.named, name) : undefined) ?? find(EVERYWHERE, name);
  const suitable = named?.filter((vessel) => (cold ? vessel !== 'demitasse' : !COLD_ONLY.has(vessel)));
  if (suitable?.length) return suitable;
  if (!cold) return family === 'kissaten' && tags?.domain === 'tea' ? TEA_BOWLS : serving.hot;
  if (family === 'wine_bar') {
    return brightness(face) > 0.55 ? ['whiteWine', 'bordeaux', 'whiteWine'] : ['wine', 'balloon', 'bordeaux'];
  }
  if (family === 'cocktail_bar') {
    if (tags?.making === 'shake') return ['coupe', 'martini'];
    if (tags?.making === 'sparkle') return ['highball', 'slim', 'goblet', 'ribbed'];
    if (tags?.making === 'blend') return ['hurricane', 'goblet'];
  }
  return serving.cold;
}
