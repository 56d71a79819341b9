import type { FoodStreetCurrencyChange } from '../model/FoodStreetData';
import type { PlayerStateSnapshot } from '../model/PlayerStateModel';
import type { NumberMap } from '../model/records';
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

/** Applies merged changes to a copy of the player's state; raises the message and the id for a balance below 0. */
export function applyCurrencyChanges(
  state: PlayerStateSnapshot,
  changes: ReadonlyMap<string, number>,
  insufficientMessage: string,
): void {
  for (const [id, delta] of changes) {
    const balance = (state.currencies[id] ?? 0) + delta;
    if (!Number.isFinite(balance) || balance < 0) throw new Error(insufficientMessage + id);
    state.currencies[id] = Math.floor(balance);
    if (id === 'energy') state.energy = state.currencies[id];
  }
}

/** Takes committed balances into memory and announces them. */
export function installBalances(
  data: GameDataManager,
  changes: ReadonlyMap<string, number>,
  balances: Readonly<NumberMap>,
): void {
  const ids = [...changes.keys()];
  for (const id of ids) data.playerStateModel.setCurrency(id, balances[id]!);
  data.emitCurrencyChanged(ids);
}
