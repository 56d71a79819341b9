import { LocalDataStorage } from '@loader/data/LocalDataStorage';
import { FaultyDriver } from '@loader/data/testing/FaultyDriver';

/** The keys and texts in the device's store of a player who has finished the tutorial and has never uploaded. */
export function storeOfTaughtPlayer(
  channelId: string,
  account: string,
  discovered: readonly string[],
  more: Record<string, unknown> = {},
): [string, string][] {
  const sections = Object.entries({ tutorial: { completed: true }, discovery: discovered, ...more });
  const commonData = Object.fromEntries(sections.map(([name, section]) => [name, JSON.stringify(section)]));
  const driver = new FaultyDriver();
  const storage = new LocalDataStorage(driver);
  storage.initialize(channelId, account);
  storage.commitPlayerData({ playerProfile: null, commonData }, { revision: 1, lastSyncedRevision: 0 });
  return [...driver.texts];
}
