import { engine } from '@engine';
import type { ElementActionResult } from './ElementActionResult';

/** A purchase or reveal that cannot be saved has changed nothing; to the player it is one that was refused. */
export function attemptElementAction(elementId: string, action: () => ElementActionResult): ElementActionResult {
  try {
    return action();
  } catch (error) {
    engine.log.warn('[IngredientDrawerLayer] 元素操作失败', error);
    return { ok: false, elementId };
  }
}
