import type { Color } from '@engine';
import { FoodStreetShopId, SHOP_IDS } from './FoodStreetShopId';

/** Traced on the street's picture. */
export type Outline = readonly (readonly [x: number, y: number])[];

export type FacadeFxKind = 'steam' | 'heart' | 'bubble' | 'neon';

/** Where a shop stands. All places are measured from the middle of the street's picture, y upwards. */
interface ShopPlace {
  /** The name of the node that takes its taps. */
  button: string;
  /** Around the house, its roof ornament included. No two overlap. */
  outline: Outline;
  /** The board's middle, around which the house is drawn. */
  signboard: readonly [x: number, y: number, scale: number];
  /** In front of the open shop, after dark. */
  glow: readonly [x: number, y: number, radius: number, tint: Color];
  /** What rises from it while the shop is open. */
  roof: readonly [x: number, y: number, fxKind: FacadeFxKind];
  /** Around this point passers-by talk of the shop. */
  chatter: readonly [x: number, y: number];
}

// biome-ignore format: one outline a line
const PLACES: Readonly<Record<keyof typeof FoodStreetShopId, ShopPlace>> = {
  CAFE: {
    button: 'cafeBtn',
    outline: [[-146, -162], [-94, -106], [-48, -44], [66, -44], [124, -108], [144, -166], [140, -318], [-140, -318]],
    signboard: [-29, -162, 0.86],
    glow: [6, -235, 145, '#FFD680'],
    roof: [2, -78, 'steam'],
    chatter: [10, -162],
  },
  MILK_TEA: {
    button: 'milkTeaBtn',
    outline: [[188, -140], [238, -92], [360, -52], [404, -56], [468, -140], [468, -348], [212, -348]],
    signboard: [320, -192, 0.98],
    glow: [344, -248, 138, '#FFC6AE'],
    roof: [342, -74, 'heart'],
    chatter: [350, -187],
  },
  TEAHOUSE: {
    button: 'teahouseBtn',
    outline: [[-524, -580], [-444, -514], [-404, -468], [-310, -468], [-290, -580], [-244, -590], [-250, -740], [-524, -740]],
    signboard: [-350, -583, 0.82],
    glow: [-378, -642, 136, '#FFE092'],
    roof: [-392, -478, 'steam'],
    chatter: [-382, -580],
  },
  JUICE_BAR: {
    button: 'juiceBarBtn',
    outline: [[-196, -630], [-172, -540], [-136, -484], [-10, -472], [20, -570], [32, -630], [26, -756], [-188, -756]],
    signboard: [-83, -594, 0.84],
    glow: [-92, -658, 130, '#FFE886'],
    roof: [-94, -512, 'bubble'],
    chatter: [-90, -620],
  },
  SODA_SHOP: {
    button: 'sodaShopBtn',
    outline: [[46, -590], [80, -530], [136, -464], [176, -464], [240, -525], [270, -590], [270, -756], [46, -756]],
    signboard: [154, -599, 0.84],
    glow: [162, -632, 130, '#BAF6FF'],
    roof: [156, -468, 'bubble'],
    chatter: [168, -560],
  },
  SWEET_DRINK: {
    button: 'sweetDrinkBtn',
    outline: [[286, -590], [324, -546], [384, -484], [424, -484], [482, -546], [520, -590], [516, -770], [294, -770]],
    signboard: [402, -614, 0.84],
    glow: [404, -682, 126, '#FFC6DA'],
    roof: [404, -522, 'heart'],
    chatter: [410, -650],
  },
  HK_CAFE: {
    button: 'hkCafeBtn',
    outline: [[230, 550], [260, 588], [500, 592], [530, 564], [530, 340], [222, 340]],
    signboard: [359, 496, 1],
    glow: [368, 422, 138, '#FFDE94'],
    roof: [368, 558, 'heart'],
    chatter: [373, 475],
  },
  KISSATEN: {
    button: 'kissatenBtn',
    outline: [[-496, 225], [-474, 300], [-360, 324], [-226, 294], [-194, 64], [-496, 64]],
    signboard: [-336, 220, 1],
    glow: [-362, 126, 138, '#FFCE7C'],
    roof: [-362, 268, 'steam'],
    chatter: [-365, 181],
  },
  NANYANG: {
    button: 'nanyangBtn',
    outline: [[-128, 270], [-104, 306], [140, 306], [164, 270], [160, 45], [-120, 45]],
    signboard: [4, 201, 1],
    glow: [20, 132, 136, '#FFD884'],
    roof: [18, 282, 'bubble'],
    chatter: [25, 210],
  },
  NEW_CHINESE_TEA: {
    button: 'newChineseTeaBtn',
    outline: [[202, 235], [286, 292], [420, 292], [512, 235], [516, 37], [206, 37]],
    signboard: [349, 193, 0.98],
    glow: [368, 112, 136, '#FFE29E'],
    roof: [368, 256, 'steam'],
    chatter: [375, 169],
  },
  WORLD_DRINK: {
    button: 'worldDrinkBtn',
    outline: [[-488, -120], [-478, -56], [-358, -38], [-270, -56], [-250, -116], [-200, -122], [-200, -320], [-488, -320]],
    signboard: [-322, -164, 1],
    glow: [-362, -242, 134, '#D6ECFF'],
    roof: [-358, -78, 'bubble'],
    chatter: [-367, -187],
  },
  COCKTAIL_BAR: {
    button: 'cocktailBarBtn',
    outline: [[-488, 990], [-415, 990], [-380, 956], [-260, 956], [-206, 908], [-206, 708], [-488, 708]],
    signboard: [-317, 864, 1],
    glow: [-356, 782, 144, '#FFAEE4'],
    roof: [-372, 948, 'neon'],
    chatter: [-360, 850],
  },
  CRAFT_BEER: {
    button: 'craftBeerBtn',
    outline: [[-108, 855], [-88, 920], [-20, 968], [60, 968], [135, 918], [176, 890], [204, 790], [204, 692], [-108, 692]],
    signboard: [16, 849, 0.88],
    glow: [28, 774, 146, '#FFC66C'],
    roof: [28, 942, 'neon'],
    chatter: [30, 848],
  },
  WINE_BAR: {
    button: 'wineBarBtn',
    outline: [[220, 838], [250, 900], [435, 900], [476, 968], [530, 855], [524, 656], [224, 656]],
    signboard: [351, 813, 1],
    glow: [382, 734, 142, '#FFC298'],
    roof: [412, 888, 'neon'],
    chatter: [390, 801],
  },
  CHINESE_TAVERN: {
    button: 'chineseTavernBtn',
    outline: [[-522, 600], [-432, 634], [-236, 634], [-184, 600], [-190, 380], [-522, 380]],
    signboard: [-323, 536, 1],
    glow: [-374, 448, 136, '#FFCE7A'],
    roof: [-374, 590, 'neon'],
    chatter: [-380, 505],
  },
  IZAKAYA: {
    button: 'izakayaBtn',
    outline: [[-140, 556], [-114, 610], [82, 622], [156, 560], [164, 380], [-140, 380]],
    signboard: [-9, 536, 0.89],
    glow: [18, 452, 142, '#FFA87A'],
    roof: [48, 520, 'neon'],
    chatter: [20, 510],
  },
};

const MEMBERS = Object.keys(FoodStreetShopId) as (keyof typeof FoodStreetShopId)[];

/** In the order of the shops' numbers. */
export const SHOP_PLACES = MEMBERS.map((member) => {
  const shop = FoodStreetShopId[member];
  return { shop, shopId: SHOP_IDS[shop]!, ...PLACES[member] };
});
