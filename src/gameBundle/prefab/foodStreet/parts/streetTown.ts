import { type GameNode, Sprite, Widget } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { box, bundlePicture, drawings, emptyPicture, palette, picture, title } from '@loader/kit';
import { StreetCatPatrol } from '../../../Script/prefab/foodStreet/scene/StreetCatPatrol';
import { StreetCurtain } from '../../../Script/prefab/foodStreet/scene/StreetCurtain';
import { StreetScenery } from '../../../Script/prefab/foodStreet/scene/StreetScenery';

export const STREET_SIZE = { width: 1080, height: 2400 };
const CAT_SIZE = { width: 112, height: 112 };

export function town(world: GameNode): StreetScenery {
  const node = box(world, { name: 'scenery' });
  const street = bundlePicture(node, { name: 'street', ...drawings.street('street'), ...STREET_SIZE });
  return node.addComponent(StreetScenery, { townSprites: [street], houseNode: box(node, { name: 'houses' }) });
}

/** On the bridge. */
export function patrolCat(world: GameNode): StreetCatPatrol {
  const node = box(world, { name: 'StreetCatPatrolNode', x: -235, y: -520, ...CAT_SIZE, active: false });
  const body = box(node, { name: 'body' });
  const catSprite = emptyPicture(body, { name: 'cat', ...CAT_SIZE });
  title(body, { name: 'PatrolHint', text: '🐾 奶盖巡街!', y: 72, size: 28, outline: palette.white });
  return node.addComponent(StreetCatPatrol, { button: node.addComponent(BaseButton), body, catSprite });
}

export function curtain(panel: GameNode, scenery: StreetScenery): void {
  const node = box(panel, { name: 'curtain' });
  node.addComponent(Sprite);
  node.addComponent(Widget, { fullScreen: true });
  const mascot = picture(node, 'icon-food-street', { y: 60, width: 140, height: 140 }).node;
  node.addComponent(StreetCurtain, { scenery, mascot });
}
