import type { FoodStreetCurrencyChange } from '../model/FoodStreetData';
import { commitIfChanged } from './commitPlayerDataChange';
import { applyCurrencyChanges, installBalances, mergeCurrencyChanges } from './currencyChanges';
import type { GameDataManager } from './GameDataManager';
import { toEconomyData } from './PlayerModels';

/** Writes balances and one section together; the balances in memory follow only after the commit. */
export function commitCurrencyAndCommonData(
  data: GameDataManager,
  changes: readonly FoodStreetCurrencyChange[],
  section: string,
  sectionText: string,
): void {
  const merged = mergeCurrencyChanges(changes, 'currency common data commit contains invalid currency change');
  if (merged.size === 0) throw new Error('currency commit contains invalid currency changes');
  if (section === 'economy' || section === 'other' || !sectionText.trim()) {
    throw new Error('currency common data commit contains invalid parameters');
  }
  JSON.parse(sectionText);
  const storage = data.requireLocalStorage();
  const state = data.playerStateModel.getSnapshot();
  applyCurrencyChanges(state, merged, 'currency common data commit has insufficient currency: ');
  const next = storage.peekPlayerDataShallow();
  next.commonData.economy = JSON.stringify(toEconomyData(state));
  next.commonData[section] = sectionText;
  commitIfChanged(storage, next);
  installBalances(data, merged, state.currencies);
}
