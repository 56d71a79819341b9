import { CATEGORY_NAMES } from '../../config/categoryNames';
import { isDiscovered } from '../shared/barPlayer';
import { elementName, findElement, inputsOf, recipesMaking } from '../shared/barTables';
import type { ClueInputHint, ShopCatClue } from './ShopCatClue';

const UNKNOWN_CHAR = '？';

export function buildHiddenInputHint(id: string): ClueInputHint {
  const characters = [...elementName(id).trim()];
  return {
    id,
    categoryLabel: CATEGORY_NAMES.get(findElement(id)?.category ?? '') ?? '材料',
    charCount: Math.max(1, characters.length),
    firstChar: characters[0] ?? UNKNOWN_CHAR,
    isUnlocked: isDiscovered(id),
  };
}

/** The hints as of now. A clue that has none gets them from its drink's recipe. */
export function resolveHiddenInputHints(clue: ShopCatClue): ClueInputHint[] {
  if (clue.hiddenInputHints.length > 0) {
    return clue.hiddenInputHints.map((hint) => ({ ...hint, isUnlocked: isDiscovered(hint.id) }));
  }
  const inputs = inputsOf(recipesMaking(clue.targetId)[0]);
  return inputs.filter((id) => !clue.revealedInputIds.includes(id)).map(buildHiddenInputHint);
}

/** "珍？？？". A single character would give the whole name away. */
export function formatMaskedTargetName(name: string): string {
  const [first, ...rest] = name.trim();
  return rest.length === 0 ? UNKNOWN_CHAR.repeat(2) : first + UNKNOWN_CHAR.repeat(rest.length);
}
