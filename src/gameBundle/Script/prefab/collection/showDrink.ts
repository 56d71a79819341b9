import type { GameNode } from '@engine';
import GameUtil from '@loader/util/GameUtil';

const PICTURE = { color: '#FFFFFF', opacity: 255 };
const SILHOUETTE = { color: '#000000', opacity: 160 };

/** A drink that the player knows in its colours, any other as a dark shape. */
export function showDrink(icon: GameNode, dishId: string, isKnown: boolean, owner: GameNode): void {
  Object.assign(icon, isKnown ? PICTURE : SILHOUETTE);
  void GameUtil.loadElementIcon(dishId, owner, icon, isKnown);
}
