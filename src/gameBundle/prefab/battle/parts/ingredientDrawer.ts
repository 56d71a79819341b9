import type { GameNode } from '@engine';
import { box } from '@loader/kit';
import type { BoardDrawer } from '../../../Script/prefab/battle/BoardDrawer';

/** The element drawer below the entrances. The board keeps the footer, the tip and the list's height on the screen. */
export function ingredientDrawer(parent: GameNode): BoardDrawer | null {
  box(parent, { name: 'IngredientDrawerLayer' });
  return null;
}
