import { type PlayerDataPayload, validatePlayerDataPayload } from '../../../data/GameDataTypes';
import { getPlayerUploadArchive, playerPayloadFromArchive } from '../../../data/PlayerArchiveCodec';
import { asRecord, type PlainRecord } from '../../../model/records';

/** Each account has one archive of this name. */
const ARCHIVE_NAME = 'synthesis_main';

export const CLOUD_CONFLICT = 'tap_cloud_conflict';

export interface CloudArchiveInfo {
  uuid: string;
  /** Changes with every write. */
  fileId: string;
  name: string;
}

export interface CloudCopy {
  archive: CloudArchiveInfo;
  data: PlayerDataPayload;
}

/** The cloud at one moment: its newest copy, or null where it has none. */
export type CloudSnapshot = CloudCopy | null;

export function findNewest(copies: readonly CloudCopy[]): CloudSnapshot {
  const isNewer = (a: CloudCopy, b: CloudCopy) =>
    a.data.revision === b.data.revision ? a.archive.uuid > b.archive.uuid : a.data.revision > b.data.revision;
  return copies.reduce<CloudSnapshot>((newest, copy) => (newest && isNewer(newest, copy) ? newest : copy), null);
}

/**
 * Raises for a list that cannot be trusted to be whole. Two phones that begin at the same time can each have created an
 * archive.
 */
export function findArchives(list: unknown): CloudArchiveInfo[] {
  if (!Array.isArray(list)) throw new Error('tap_cloud_archive_list_invalid');
  return list.map(parseArchive).filter(({ name }) => name === ARCHIVE_NAME);
}

function parseArchive(entry: unknown): CloudArchiveInfo {
  const { uuid, fileId, name } = asRecord(entry);
  const id = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '');
  const archive = { uuid: id(uuid), fileId: id(fileId), name: typeof name === 'string' ? name : '' };
  if (Object.values(archive).some((text) => !text.trim())) throw new Error('tap_cloud_archive_metadata_invalid');
  return archive;
}

export function toCloudFile(payload: PlayerDataPayload): string {
  return JSON.stringify({ accountKey: payload.accountKey, archive: getPlayerUploadArchive(payload) });
}

/** Raises unless the file holds a save of this account. */
export function fromCloudFile(text: string, accountKey: string): PlayerDataPayload {
  const payload = parsePlayerData(text);
  if (payload?.accountKey !== accountKey) throw new Error('tap_cloud_archive_invalid');
  return payload;
}

/** Older files hold the payload itself instead of its upload record. */
function parsePlayerData(text: string): PlayerDataPayload | null {
  try {
    const file = JSON.parse(text);
    if (Object.hasOwn(file, 'archive')) return playerPayloadFromArchive(file.archive, file.accountKey);
    return validatePlayerDataPayload(file) ? file : null;
  } catch {
    return null;
  }
}

/** Members of the request that writes the file over what the cloud held `before`. */
export function describeWrite(payload: PlayerDataPayload, before: CloudSnapshot, filePath: string): PlainRecord {
  const { revision, checksum } = payload;
  return {
    archiveUuid: before?.archive.uuid ?? '',
    archiveName: ARCHIVE_NAME,
    archiveSummary: `synthesis save revision ${revision}`,
    archiveExtra: JSON.stringify({ revision, checksum }),
    archiveFilePath: filePath,
  };
}

/** Whether the cloud has exactly this save, in the form that uploads give it. */
export function holdsUpload(cloud: CloudSnapshot, payload: PlayerDataPayload): boolean {
  return cloud !== null && cloud.data.archive !== undefined && isSameData(cloud.data, payload);
}

export function isSameSnapshot(a: CloudSnapshot, b: CloudSnapshot): boolean {
  if (!a || !b) return a === b;
  return a.archive.uuid === b.archive.uuid && a.archive.fileId === b.archive.fileId && isSameData(a.data, b.data);
}

function isSameData(a: PlayerDataPayload, b: PlayerDataPayload): boolean {
  return (
    a.accountKey === b.accountKey &&
    a.revision === b.revision &&
    a.checksum === b.checksum &&
    a.serializedData === b.serializedData
  );
}
