import { unlessUnwritable } from '../../data/unlessUnwritable';
import type { ElementActionResult } from './ElementActionResult';

/** A purchase or reveal that cannot be saved has changed nothing; to the player it is one that was refused. */
export function attemptElementAction(elementId: string, action: () => ElementActionResult): ElementActionResult {
  return unlessUnwritable('[IngredientDrawerLayer] 元素操作失败', action) ?? { ok: false, elementId };
}
