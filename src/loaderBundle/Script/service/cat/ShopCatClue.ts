import { asList, asRecord, toNonNegativeInteger, toText, toTrimmedText } from '../../model/records';
import { elementName } from '../shared/barTables';
import { SHOP_CAT_CLUE_BONUS_COINS } from './catPerks';

/** An input that the scrap only describes. */
export interface ClueInputHint {
  id: string;
  categoryLabel: string;
  charCount: number;
  firstChar: string;
  isUnlocked: boolean;
}

/** The scrap of paper that points at an undiscovered drink. */
export interface ShopCatClue {
  targetId: string;
  targetName: string;
  targetTagLabel: string;
  inputCount: number;
  revealedInputIds: string[];
  revealedInputNames: string[];
  hiddenInputHints: ClueInputHint[];
  noteLine: string;
  /** Always false: a fulfilled clue is removed. */
  fulfilled: boolean;
  isStroll: boolean;
  bonusCoins: number;
}

/** A stored clue with every member in its form; null without a target. */
export function readClue(value: unknown): ShopCatClue | null {
  const stored = asRecord(value);
  const targetId = toTrimmedText(stored.targetId);
  if (!targetId) return null;
  return {
    targetId,
    targetName: toText(stored.targetName) || elementName(targetId),
    targetTagLabel: toText(stored.targetTagLabel),
    inputCount: toNonNegativeInteger(stored.inputCount),
    revealedInputIds: asList(stored.revealedInputIds).map(toText),
    revealedInputNames: asList(stored.revealedInputNames).map(toText),
    hiddenInputHints: asList(stored.hiddenInputHints).map(readHint),
    noteLine: toText(stored.noteLine),
    fulfilled: false,
    isStroll: stored.isStroll === true,
    bonusCoins: toNonNegativeInteger(stored.bonusCoins),
  };
}

/** Only a stroll's clue may be worth nothing. */
export function getClueBounty(clue: ShopCatClue): number {
  return clue.isStroll ? clue.bonusCoins : clue.bonusCoins || SHOP_CAT_CLUE_BONUS_COINS;
}

function readHint(value: unknown): ClueInputHint {
  const stored = asRecord(value);
  return {
    id: toText(stored.id),
    categoryLabel: toText(stored.categoryLabel),
    charCount: toNonNegativeInteger(stored.charCount),
    firstChar: toText(stored.firstChar),
    isUnlocked: stored.isUnlocked === true,
  };
}
