import { engine } from '@engine';
import { asList, isRecord } from '../model/records';
import {
  isChecksum,
  isWholeAmount,
  type PlayerDataPayload,
  tryParseJson,
  validatePlayerDataPayload,
} from './GameDataTypes';
import type { LocalStorageDriver } from './LocalStorageDriver';
import { getProgressTotal } from './saveProgress';
import { warnDataError } from './warnDataError';

export interface SaveHistoryEntry {
  id: string;
  /** Device time. */
  createdAtMs: number;
  /** Label shown to the player. */
  source: string;
  payload: PlayerDataPayload;
  /** The player has chosen another save, and no other device has this one either. */
  isGivenUp?: boolean;
}

interface SaveHistoryRecord {
  version: 1;
  accountKey: string;
  entries: SaveHistoryEntry[];
}

interface OpenedHistory {
  text: string;
  entries: SaveHistoryEntry[];
}

const NEWEST_KEPT = 8;
/** With the one that has the most progress, when that is older. */
const MAX_ENTRIES = NEWEST_KEPT + 1;
const MAX_TEXT_BYTES = 2_500_000;
const BYTES_PER_CODE_UNIT = 2;
const CAPTURE_INTERVAL_MS = 300_000;

/** Whole saves of one account kept on the device, for the player to go back to. */
export class PlayerSaveHistory {
  /** On the monotonic clock: a device clock that is set back must not stop the snapshots. */
  private lastCaptureAtMs: number | null = null;
  private cached: OpenedHistory | null = null;

  constructor(
    private readonly driver: LocalStorageDriver,
    private readonly key: string,
    private readonly accountKey: string,
  ) {}

  /** Newest first. */
  list(): SaveHistoryEntry[] {
    const text = this.driver.getItem(this.key);
    if (text === null) return [];
    if (text !== this.cached?.text) this.cached = this.open(text);
    return [...this.cached.entries];
  }

  /** Adds a save. Unless forced, only one that is not kept yet, and at most every five minutes. */
  capture(
    payload: PlayerDataPayload,
    source: string,
    force = false,
    nowMs = Math.floor(engine.clock.deviceNowMs()),
    isGivenUp = false,
  ): void {
    if (!this.isOwnPayload(payload) || !source || !isWholeAmount(nowMs)) throw invalidHistory();
    const entries = this.list();
    const twin = entries.find((entry) => entry.payload.serializedData === payload.serializedData);
    if (!force && (twin || !this.isCaptureDue(entries[0], nowMs))) return;
    // after a step back of the device clock the new entry must still be the newest
    const createdAtMs = Math.max(nowMs, (entries[0]?.createdAtMs ?? -1) + 1);
    const entry: SaveHistoryEntry = {
      id: twin?.id ?? createId(entries, createdAtMs, payload),
      createdAtMs,
      source,
      payload: copyPayload(payload),
      ...(isGivenUp && { isGivenUp }),
    };
    this.write([entry, ...entries.filter((other) => other !== twin)]);
    this.lastCaptureAtMs = engine.clock.nowMs();
  }

  private isCaptureDue(newest: SaveHistoryEntry | undefined, nowMs: number): boolean {
    if (this.lastCaptureAtMs !== null) return engine.clock.nowMs() - this.lastCaptureAtMs >= CAPTURE_INTERVAL_MS;
    const ageMs = newest ? nowMs - newest.createdAtMs : CAPTURE_INTERVAL_MS;
    return ageMs < 0 || ageMs >= CAPTURE_INTERVAL_MS;
  }

  private write(candidates: readonly SaveHistoryEntry[]): void {
    const best = findBest(candidates);
    const room = candidates.indexOf(best) < NEWEST_KEPT ? NEWEST_KEPT : MAX_ENTRIES;
    const kept = rankByWorth(candidates, best).slice(0, room);
    const toText = () => this.serialize(candidates.filter((entry) => kept.includes(entry)));
    let text = toText();
    while (text.length * BYTES_PER_CODE_UNIT > MAX_TEXT_BYTES) {
      const dropped = kept.pop();
      if (dropped === best || dropped === candidates[0]) throw new Error('player_save_history_capacity');
      text = toText();
    }
    this.driver.setItem(this.key, text);
    if (this.driver.getItem(this.key) !== text) throw new Error('player_save_history_write_failed');
  }

  private serialize(entries: SaveHistoryEntry[]): string {
    return JSON.stringify({ version: 1, accountKey: this.accountKey, entries } satisfies SaveHistoryRecord);
  }

  /** Of a damaged record the sound entries stay: without a history no review can be settled. */
  private open(text: string): OpenedHistory {
    const stored = this.parse(text);
    const entries = stored
      .filter((entry) => this.isEntry(entry))
      .filter(({ id }, index, all) => all.findIndex((other) => other.id === id) === index)
      .slice(0, MAX_ENTRIES)
      .sort((a, b) => b.createdAtMs - a.createdAtMs);
    if (entries.length > 0 && entries.length === stored.length) return { text, entries };
    const mended = this.serialize(entries);
    this.setAside(text, entries.length > 0 ? mended : null);
    return { text: mended, entries };
  }

  /** What the record holds, if it is one of this account in this form. */
  private parse(text: string): unknown[] {
    const record = text.length * BYTES_PER_CODE_UNIT > MAX_TEXT_BYTES ? undefined : tryParseJson(text);
    return isRecord(record) && record.version === 1 && record.accountKey === this.accountKey
      ? asList(record.entries)
      : [];
  }

  private setAside(damaged: string, mended: string | null): void {
    try {
      if (mended === null) this.driver.removeItem(this.key);
      else this.driver.setItem(this.key, mended);
      this.driver.setItem(`${this.key}:invalid_backup`, damaged);
    } catch (error) {
      warnDataError('damaged save history could not be kept', error);
    }
  }

  private isEntry(entry: unknown): entry is SaveHistoryEntry {
    return (
      isRecord(entry) &&
      isText(entry.id) &&
      isWholeAmount(entry.createdAtMs) &&
      isText(entry.source) &&
      isRecord(entry.payload) &&
      !('archive' in entry.payload) &&
      this.isOwnPayload(entry.payload as unknown as PlayerDataPayload)
    );
  }

  private isOwnPayload(payload: PlayerDataPayload): boolean {
    const { lastSyncedChecksum } = payload;
    return (
      validatePlayerDataPayload(payload) &&
      payload.accountKey === this.accountKey &&
      (lastSyncedChecksum === undefined ||
        (isChecksum(lastSyncedChecksum) &&
          (payload.lastSyncedRevision !== payload.revision || lastSyncedChecksum === payload.checksum)))
    );
  }
}

function findBest(candidates: readonly SaveHistoryEntry[]): SaveHistoryEntry {
  const totals = candidates.map((entry) => getProgressTotal(entry.payload));
  return candidates[totals.indexOf(Math.max(...totals))]!;
}

/** The new entry, the one with the most progress, the one that the player gave up last, and then the newest. */
function rankByWorth(candidates: readonly SaveHistoryEntry[], best: SaveHistoryEntry): SaveHistoryEntry[] {
  const givenUp = candidates.filter((entry) => entry.isGivenUp).slice(0, 1);
  return [...new Set([candidates[0]!, best, ...givenUp, ...candidates])];
}

function createId(entries: SaveHistoryEntry[], createdAtMs: number, payload: PlayerDataPayload): string {
  const base = `${createdAtMs.toString(36)}-${payload.revision.toString(36)}-${payload.checksum}`;
  const isTaken = (id: string) => entries.some((entry) => entry.id === id);
  let id = base;
  for (let copy = 1; isTaken(id); copy++) id = `${base}-${copy}`;
  return id;
}

/** Without the upload record that a channel's payload carries. */
function copyPayload(payload: PlayerDataPayload): PlayerDataPayload {
  const { accountKey, schemaVersion, revision, lastSyncedRevision, lastSyncedChecksum } = payload;
  const { updatedAtSec, checksum, serializedData } = payload;
  return {
    accountKey,
    schemaVersion,
    revision,
    lastSyncedRevision,
    lastSyncedChecksum, // JSON leaves it out when there is none
    updatedAtSec,
    checksum,
    serializedData,
  };
}

function isText(value: unknown): boolean {
  return typeof value === 'string' && value !== '';
}

function invalidHistory(): Error {
  return new Error('player_save_history_invalid');
}
