import type { FoodStreetCurrencyChange } from '../model/FoodStreetData';
import { applyCurrencyChanges, mergeCurrencyChanges } from './currencyChanges';
import type { GameDataManager } from './GameDataManager';

/** Writes balances and the text of one section together. */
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
  data.transact(() => {
    applyCurrencyChanges(data, merged, 'currency common data commit has insufficient currency: ');
    data.requireWriter().save({ sections: ['economy'], texts: { [section]: sectionText } });
  });
}
