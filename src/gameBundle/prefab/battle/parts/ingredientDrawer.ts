import type { GameNode } from '@engine';
import { box, picture } from '@loader/kit';
import type { BoardDrawer } from '../../../Script/prefab/battle/BoardDrawer';

/** The element drawer below the entrances. The board keeps the footer, the tip and the list's height on the screen. */
export function ingredientDrawer(parent: GameNode): BoardDrawer | null {
  const layer = box(parent, { name: 'IngredientDrawerLayer' });
  const panel = box(layer, { name: 'DrawerPanel' });
  const ground = { y: 40, anchorY: 1, width: 1080, height: 1240, color: '#F8DCC2' };
  picture(panel, 'white', { name: 'DrawerPanelBackground', ...ground });
  return null;
}
