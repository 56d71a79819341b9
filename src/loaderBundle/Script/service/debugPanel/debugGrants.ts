/*
 * Gives testers elements, currency or the missing drinks of a theme. The first two throw a code
 * when an argument is no good, whereas the theme action returns quietly if there is no game data
 * or no single matching theme. Changes are made and saved inside one transaction per element or
 * currency.
 */
import { engine } from '@engine';
import { AppRuntime } from '../../app/AppRuntime';
import { GameDataManager } from '../../data/GameDataManager';
import { getCollectionBook } from '../collection/CollectionBook';
import { findElement } from '../shared/barTables';
import { requireGameData } from './requireGameData';

export function addElement(idText: string): void {
  const id = idText.trim();
  const data = requireGameData();
  if (!findElement(id)) throw new Error(`element_unavailable:${id || 'empty'}`);
  if (data.discoveryModel.has(id)) {
    engine.log.info(`[DebugDilalog] element already discovered: ${id}`);
    return;
  }
  data.transact(() => {
    data.discoveryModel.markDiscovered(id);
    data.saveDiscovery();
  });
  engine.log.info(`[DebugDilalog] element added: ${id}`);
}

export function addCurrency(idText: string, amountText: string): void {
  const id = idText.trim();
  // Bad text becomes 0 here and is refused below, after the currency itself was checked.
  const amount = readCount(amountText);
  const data = requireGameData();
  const currency = AppRuntime.getConfigRuntime().gameplayConfigRepo.getCurrencyById(id);
  if (!currency) throw new Error(`currency_unavailable:${id || 'empty'}`);
  if (amount === 0) throw new Error('currency_amount_invalid');
  data.transact(() => {
    // Throwing inside the callback skips the save.
    if (!data.addCurrency(id, amount)) throw new Error(`currency_not_changed:${id}`);
    data.savePlayerState();
  });
  engine.log.info(`[DebugDilalog] currency added: ${id} +${amount}`);
}

/** The first drinks of a theme that are still missing, in the book's order. Does nothing unless one theme is meant. */
export function unlockCollectionTheme(themeName: string, countText: string): void {
  const data = GameDataManager.instance;
  if (!data.isInitialized()) return;
  const book = getCollectionBook();
  // A second match means that the name is ambiguous.
  const [theme, namesake] = book.findThemesNamed(themeName);
  if (!theme || namesake) return;
  // Repeated ids are removed first, or one drink could use up two places of the count.
  const missing = [...new Set(book.getDishesOf(theme.id))].filter(
    (id) => findElement(id) && !data.discoveryModel.has(id),
  );
  // With 5 missing and '3' typed, the first 3 are added; a count of 0 adds none.
  for (const id of missing.slice(0, readCount(countText))) addElement(id);
}

/** 0 unless the text is a whole number above 0. */
function readCount(text: string): number {
  // '2.5', '-1', 'abc' and an empty text all give 0, while '1e3' gives 1000.
  const count = Number(text);
  return Number.isInteger(count) && count > 0 ? count : 0;
}
