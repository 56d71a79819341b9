import type { VesselName } from '../drink/vessels.ts';
import { brightness, type Color } from '../svg/color.ts';
import type { IconElement } from './essence.ts';

/** In what a drink is served; a text picks one of the vessels. */
interface Serving {
  cold: readonly VesselName[];
  hot: readonly VesselName[];
}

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
    cold: ['coupe', 'rocks', 'highball', 'martini', 'hurricane', 'margarita', 'slim', 'goblet'],
    hot: ['teaGlass', 'snifter'],
  },
  craft_beer: { cold: ['pint', 'weizen', 'beerMug', 'tulip', 'goblet'], hot: ['beerMug'] },
  wine_bar: { cold: ['wine', 'whiteWine', 'goblet', 'snifter'], hot: ['teaGlass', 'mug'] },
  chinese_tavern: {
    cold: ['sakeCup', 'saucerBowl', 'shot', 'carafe', 'bamboo', 'rocks'],
    hot: ['sakeCup', 'saucerBowl', 'handleless', 'tallCup'],
  },
  izakaya: {
    cold: ['rocks', 'sakeCup', 'highball', 'shot', 'saucerBowl', 'bamboo'],
    hot: ['sakeCup', 'handleless', 'tallCup'],
  },
};

const DEFAULT: Serving = { cold: ['highball'], hot: ['mug'] };

/** Words of names that ask for a certain vessel, whatever the theme; the first that fits counts. */
const BY_NAME: readonly [RegExp, readonly VesselName[]][] = [
  [/马黛/, ['gourd']],
  [/竹筒/, ['bamboo']],
  [/椰青|整椰|椰壳/, ['coconut']],
  [/盖碗/, ['gaiwan']],
  [/酸梅汤/, ['highball', 'ribbed', 'saucerBowl']],
  [/浓缩|短萃|特浓|土耳其|热沙|铜壶/, ['demitasse']],
  [/点茶|点抹茶|茶百戏|团茶/, ['saucerBowl', 'handleless']],
  [/马格利|浊酒|米露/, ['saucerBowl', 'bowl']],
  [/古典|尼格罗尼|曼哈顿|加冰/, ['rocks']],
  [/烧酒|子弹/, ['shot', 'sakeCup']],
  [/梅酒$/, ['rocks', 'sakeCup', 'jar']],
  [/清酒/, ['sakeCup', 'bamboo', 'shot']],
  [/高球/, ['highball', 'beerMug', 'slim']],
  [/马天尼/, ['martini']],
  [/玛格丽特/, ['margarita']],
  [/香槟|起泡/, ['flute', 'coupe']],
  [/莫吉托|金汤力/, ['highball', 'slim']],
  [/白兰地|干邑|波特酒|雪莉/, ['snifter', 'whiteWine']],
  [/雪顶|圣代|奶昔|冰淇淋/, ['goblet', 'hurricane', 'ribbed']],
  [/沙冰|冰沙/, ['hurricane', 'toGo', 'goblet']],
  [/汤$|糖水|羹|粥|糊|露$|豆花|甜酒酿/, ['bowl']],
];

/** Vessels that suit a drink, the best first. */
export function vesselsFor(drink: IconElement, cold: boolean, face: Color): readonly VesselName[] {
  const named = BY_NAME.find(([words]) => words.test(drink.name))?.[1];
  if (named) return named;
  const serving = SERVINGS[drink.family] ?? DEFAULT;
  const { making } = drink.tags ?? {};
  if (drink.family === 'wine_bar' && cold) {
    if (making === 'sparkle') return ['flute', 'coupe', 'tulip'];
    if (making === 'iced' || making === 'mixed') return ['goblet', 'rocks'];
    return brightness(face) > 0.55
      ? ['whiteWine', 'bordeaux', 'tulip', 'coupe']
      : ['wine', 'balloon', 'bordeaux', 'carafe'];
  }
  if (drink.family === 'cocktail_bar' && cold) {
    if (making === 'shake') return ['coupe', 'martini', 'margarita', 'rocks'];
    if (making === 'sparkle') return ['highball', 'slim', 'goblet', 'ribbed'];
    if (making === 'blend') return ['hurricane', 'goblet'];
  }
  return cold ? serving.cold : serving.hot;
}
