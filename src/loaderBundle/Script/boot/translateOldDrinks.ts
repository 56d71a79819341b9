import { loadCode } from '@engine';
import type { ChannelLoadResult } from '../channel/ChannelLoadResult';
import { commitPlayerDataChange } from '../data/commitPlayerDataChange';
import {
  calculatePlayerDataChecksum,
  type PlayerDataArchive,
  type PlayerDataPayload,
  parsePlayerDataArchive,
  revisionAfter,
} from '../data/GameDataTypes';
import type { LocalDataStorage } from '../data/LocalDataStorage';
import { playsOf } from '../data/savePlays';
import { parseSection } from '../data/saveProgress';
import { asList, asRecord, toText, toTrimmedTexts } from '../model/records';
import { elementName, findElement, loadedTables } from '../service/shared/barTables';

type NewIds = ReadonlyMap<string, string>;

/** The ids of a mixture are joined in their order. */
const JOINED_IDS = /\w+(?:\+\w+)*/g;

/**
 * Before the first release most drinks had other ids, and some of these name another drink today. A save from then is
 * translated before it is compared with any other. That is no play, but is uploaded like any change.
 */
export async function translateStoredSave(storage: LocalDataStorage, assertNotReset: () => void): Promise<void> {
  const newIds = storage.isOutOfUse ? null : await findNewIds(storage.peekPlayerDataShallow());
  if (!newIds) return;
  assertNotReset();
  storage.runUnplayed(() => commitPlayerDataChange(storage, translate(storage.peekPlayerDataShallow(), newIds)));
}

/** The same for what a channel has. */
export async function translateLoadedSaves(result: ChannelLoadResult): Promise<ChannelLoadResult> {
  const { data, remoteData } = result;
  return { ...result, data: await translateLoaded(data), remoteData: await translateLoaded(remoteData) };
}

async function translateLoaded<Save extends PlayerDataPayload | null | undefined>(save: Save) {
  const archive = save && parsePlayerDataArchive(save.serializedData);
  const newIds = archive && (await findNewIds(archive));
  if (!newIds) return save;
  const serializedData = JSON.stringify(translate(archive, newIds));
  const checksum = calculatePlayerDataChecksum(serializedData);
  return { ...save, revision: revisionAfter(save.revision), plays: playsOf(save), serializedData, checksum };
}

/** Null for a save that has them. */
async function findNewIds(archive: PlayerDataArchive): Promise<NewIds | null> {
  const found = toTrimmedTexts(parseSection(archive, 'discovery'));
  const { recentCrafts } = asRecord(asRecord(parseSection(archive, 'other')).barJournal);
  const crafts = asList(recentCrafts).map(asRecord);
  const isUpToDate =
    found.every(findElement) &&
    crafts.every(({ resultId, resultName }) => elementName(toText(resultId)) === resultName);
  if (isUpToDate || !loadedTables()) return null;

  const { OLD_DRINK_IDS } = await loadCode('oldDrinkIds', () => import('../data/oldDrinkIds'));
  const newIds = new Map<string, string>();
  for (const [, old, id] of OLD_DRINK_IDS.matchAll(/(\w+) (\w+)/g)) {
    newIds.set(old!, id!).set(`recipe_${old}`, `recipe_${id}`);
  }
  const today = new Set(newIds.values());
  // A damaged save may have been filled up with a kept one that is older. Then the ids of today stay what they are.
  const isMixed = found.some((id) => today.has(id) && !newIds.has(id));
  if (isMixed) for (const id of today) newIds.delete(id);
  // All drinks of a beginner may have ids that still exist. Then the journal tells, which knows their names as well.
  const isOld =
    found.some((id) => newIds.has(id) && !findElement(id)) ||
    crafts.some(({ resultId, resultName }) => elementName(newIds.get(toText(resultId)) ?? '') === resultName);
  return isOld ? newIds : null;
}

function translate({ commonData, ...others }: PlayerDataArchive, newIds: NewIds): PlayerDataArchive {
  const translateIds = (joined: string) => {
    const ids = joined.split('+').map((id) => newIds.get(id) ?? id);
    return ids.sort().join('+');
  };
  const sections = Object.entries(commonData).map(([name, text]) => [name, text.replace(JOINED_IDS, translateIds)]);
  return { ...others, commonData: Object.fromEntries(sections) };
}
