import type { FoodStreetCurrencyChange } from '../model/FoodStreetData';
import type { GameDataManager } from './GameDataManager';

/** Sums the changes of each currency; raises the given message for a change that is not whole or 0. */
export function mergeCurrencyChanges(
  changes: readonly FoodStreetCurrencyChange[],
  invalidMessage: string,
): Map<string, number> {
  const merged = new Map<string, number>();
  for (const { currencyId, delta } of changes) {
    const id = currencyId.trim();
    if (!id || !Number.isInteger(delta) || delta === 0) throw new Error(invalidMessage);
    merged.set(id, (merged.get(id) ?? 0) + delta);
  }
  return merged;
}

/** Inside a change: applies merged changes and announces them; raises the message and the id for a balance below 0. */
export function applyCurrencyChanges(
  data: GameDataManager,
  changes: ReadonlyMap<string, number>,
  insufficientMessage: string,
): void {
  for (const [id, delta] of changes) {
    const balance = data.getCurrency(id) + delta;
    if (!Number.isFinite(balance) || balance < 0) throw new Error(insufficientMessage + id);
    data.playerStateModel.setCurrency(id, balance);
  }
  if (changes.size > 0) data.emitCurrencyChanged([...changes.keys()]);
}
