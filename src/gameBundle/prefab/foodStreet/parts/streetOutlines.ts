import { type GameNode, PolygonCollider } from '@engine';
import { box } from '@loader/kit';
import { type Outline, SHOP_PLACES } from '@loader/service/street/shopPlaces';
import { FoodStreetNpcArea } from '../../../Script/prefab/foodStreet/crowd/FoodStreetNpcArea';
import { FoodStreetShopButton } from '../../../Script/prefab/foodStreet/scene/FoodStreetShopButton';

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
  for (const { button, outline, shop } of SHOP_PLACES)
    outlined(parent, button, outline).addComponent(FoodStreetShopButton, { shopId: shop });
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
