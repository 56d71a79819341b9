import { type GameNode, PolygonCollider } from '@engine';
import { box } from '@loader/kit';
import { FoodStreetNpcArea } from '../../../Script/prefab/foodStreet/crowd/FoodStreetNpcArea';
import { FoodStreetShopButton } from '../../../Script/prefab/foodStreet/scene/FoodStreetShopButton';
import { FoodStreetShopId as Shop } from '../../../Script/prefab/foodStreet/scene/FoodStreetShopId';

/** Traced on the street's picture: from its middle, y upwards. */
type Outline = readonly (readonly [x: number, y: number])[];

/** Around each house, its roof ornament included. No two overlap. */
// biome-ignore format: one outline a line
const HOTSPOTS: readonly (readonly [name: string, shopId: Shop, outline: Outline])[] = [
  ['cafeBtn', Shop.CAFE, [[-146, -162], [-94, -106], [-48, -44], [66, -44], [124, -108], [144, -166], [140, -318], [-140, -318]]],
  ['milkTeaBtn', Shop.MILK_TEA, [[188, -140], [238, -92], [360, -52], [404, -56], [468, -140], [468, -348], [212, -348]]],
  ['teahouseBtn', Shop.TEAHOUSE, [[-524, -580], [-444, -514], [-404, -468], [-310, -468], [-290, -580], [-244, -590], [-250, -740], [-524, -740]]],
  ['juiceBarBtn', Shop.JUICE_BAR, [[-196, -630], [-172, -540], [-136, -484], [-10, -472], [20, -570], [32, -630], [26, -756], [-188, -756]]],
  ['sodaShopBtn', Shop.SODA_SHOP, [[46, -590], [80, -530], [136, -464], [176, -464], [240, -525], [270, -590], [270, -756], [46, -756]]],
  ['sweetDrinkBtn', Shop.SWEET_DRINK, [[286, -590], [324, -546], [384, -484], [424, -484], [482, -546], [520, -590], [516, -770], [294, -770]]],
  ['hkCafeBtn', Shop.HK_CAFE, [[230, 550], [260, 588], [500, 592], [530, 564], [530, 340], [222, 340]]],
  ['kissatenBtn', Shop.KISSATEN, [[-496, 225], [-474, 300], [-360, 324], [-226, 294], [-194, 64], [-496, 64]]],
  ['nanyangBtn', Shop.NANYANG, [[-128, 270], [-104, 306], [140, 306], [164, 270], [160, 45], [-120, 45]]],
  ['newChineseTeaBtn', Shop.NEW_CHINESE_TEA, [[202, 235], [286, 292], [420, 292], [512, 235], [516, 37], [206, 37]]],
  ['worldDrinkBtn', Shop.WORLD_DRINK, [[-488, -120], [-478, -56], [-358, -38], [-270, -56], [-250, -116], [-200, -122], [-200, -320], [-488, -320]]],
  ['cocktailBarBtn', Shop.COCKTAIL_BAR, [[-488, 990], [-415, 990], [-380, 956], [-260, 956], [-206, 908], [-206, 708], [-488, 708]]],
  ['craftBeerBtn', Shop.CRAFT_BEER, [[-108, 855], [-88, 920], [-20, 968], [60, 968], [135, 918], [176, 890], [204, 790], [204, 692], [-108, 692]]],
  ['wineBarBtn', Shop.WINE_BAR, [[220, 838], [250, 900], [435, 900], [476, 968], [530, 855], [524, 656], [224, 656]]],
  ['chineseTavernBtn', Shop.CHINESE_TAVERN, [[-522, 600], [-432, 634], [-236, 634], [-184, 600], [-190, 380], [-522, 380]]],
  ['izakayaBtn', Shop.IZAKAYA, [[-140, 556], [-114, 610], [82, 622], [156, 560], [164, 380], [-140, 380]]],
];

/**
 * Where the middle of a figure may be; its feet are 52 lower, on the paving. Those who walk towards the viewer find a
 * route only on the stairs and the garden path.
 */
// biome-ignore format: one outline a line
const WALKING_AREAS: readonly (readonly [minNpcCount: number, maxNpcCount: number, outline: Outline])[] = [
  // hilltop lane
  [1, 3, [[-500, 740], [-120, 736], [200, 726], [500, 690], [500, 656], [180, 660], [120, 678], [-60, 678], [-80, 700], [-140, 700], [-240, 696], [-500, 696]]],
  // lantern lane
  [1, 4, [[-470, 414], [150, 416], [220, 376], [500, 372], [500, 338], [180, 340], [150, 358], [-140, 362], [-320, 378], [-470, 372]]],
  // fountain square
  [2, 6, [[-500, 96], [-140, 92], [160, 78], [460, 72], [460, 6], [80, 2], [-100, 12], [-120, 56], [-230, 56], [-250, 16], [-500, 16]]],
  // stairs
  [1, 1, [[155, -4], [189, -4], [189, -272], [155, -272]]],
  // canal walk
  [2, 5, [[-500, -290], [150, -284], [220, -306], [490, -312], [490, -360], [180, -354], [-160, -344], [-180, -320], [-280, -320], [-290, -338], [-500, -336]]],
  // garden path, below the cat's place on the bridge
  [1, 2, [[-246, -612], [-202, -612], [-190, -800], [-256, -800]]],
  // quay
  [2, 6, [[-480, -704], [-210, -704], [-180, -732], [280, -732], [310, -744], [500, -746], [500, -826], [-430, -820], [-430, -764], [-480, -764]]],
];

export function hotspots(parent: GameNode): void {
  for (const [name, shopId, outline] of HOTSPOTS)
    outlined(parent, name, outline).addComponent(FoodStreetShopButton, { shopId });
}

/** Answers the lowest two: the quay and the path down to it. */
export function walkingAreas(parent: GameNode): GameNode[] {
  for (const [index, [minNpcCount, maxNpcCount, outline]] of WALKING_AREAS.entries()) {
    outlined(parent, `area${index + 1}`, outline).addComponent(FoodStreetNpcArea, { minNpcCount, maxNpcCount });
  }
  return parent.children.slice(-2);
}

/** A node in the middle of its outline. */
function outlined(parent: GameNode, name: string, outline: Outline): GameNode {
  const points = outline.map(([x, y]) => ({ x, y }));
  const mean = (axis: 'x' | 'y') => Math.round(points.reduce((sum, point) => sum + point[axis], 0) / points.length);
  const node = box(parent, { name, x: mean('x'), y: mean('y') });
  node.addComponent(PolygonCollider, { points, offset: { x: -node.x, y: -node.y } });
  return node;
}
