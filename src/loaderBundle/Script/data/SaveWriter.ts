import type { EventBus } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';
import { isStateSection } from '../model/playerStateFields';
import { asRecord, isRecord } from '../model/records';
import { commitIfChanged } from './commitPlayerDataChange';
import { copyJson, ExtensionSections } from './ExtensionSections';
import type { LocalDataStorage } from './LocalDataStorage';
import { joinSaves, NOTHING_PENDING, type PendingSave } from './PendingSave';
import {
  findChangedSections,
  type ModelsSnapshot,
  type PlayerModels,
  restoreModels,
  snapshotModels,
  toServerProfileData,
  writeSections,
} from './PlayerModels';
import { warnDataError } from './warnDataError';

interface OpenChange {
  pending: PendingSave;
  /** Events and other news, in their order. */
  readonly afterCommit: (() => void)[];
}

/** Brings one account's models into its save: each request by itself, or all requests of a change as one revision. */
export class SaveWriter {
  private readonly extensions: ExtensionSections;
  private open: OpenChange | null = null;

  constructor(
    private readonly storage: LocalDataStorage,
    private readonly getModels: () => PlayerModels,
    private readonly events: EventBus | undefined,
  ) {
    this.extensions = new ExtensionSections(storage);
  }

  save(request: Partial<PendingSave>): void {
    if (this.open) this.open.pending = joinSaves(this.open.pending, request);
    else this.commit(joinSaves(NOTHING_PENDING, request), snapshotModels(this.getModels()))();
  }

  transact<T>(change: () => T): T {
    if (this.open) return this.runInside(this.open, change);
    const before = snapshotModels(this.getModels());
    const open: OpenChange = { pending: NOTHING_PENDING, afterCommit: [] };
    let result: T;
    try {
      result = this.runOpen(open, change);
      const now = snapshotModels(this.getModels());
      open.afterCommit.unshift(this.commit(withUnsavedChanges(open.pending, before, now), now));
    } catch (error) {
      restoreModels(this.getModels(), before);
      throw error;
    }
    for (const tell of open.afterCommit) tellSafely(tell);
    return result;
  }

  afterCommit(tell: () => void): void {
    if (this.open) this.open.afterCommit.push(tell);
    else tellSafely(tell);
  }

  /** A copy of a feature's record as the open change, or else the save, has it. */
  readExtension(name: string): unknown {
    const records = this.open?.pending.extensions ?? this.extensions.read();
    return Object.hasOwn(records, name) ? copyJson(records[name]) : null;
  }

  /** Features write all members that they know; the others are of a later version and stay. */
  saveExtension(name: string, value: unknown): void {
    const records = this.open?.pending.extensions ?? this.extensions.read();
    const record: unknown = JSON.parse(JSON.stringify(value ?? null));
    const stored = Object.hasOwn(records, name) ? asRecord(records[name]) : {};
    this.save({ extensions: { ...records, [name]: isRecord(record) ? { ...stored, ...record } : record } });
  }

  private runOpen<T>(open: OpenChange, change: () => T): T {
    this.open = open;
    try {
      return this.events ? this.events.withhold((deliver) => open.afterCommit.push(deliver), change) : change();
    } finally {
      this.open = null;
    }
  }

  /** A change inside a change takes back only its own share. */
  private runInside<T>(open: OpenChange, change: () => T): T {
    const before = snapshotModels(this.getModels());
    const { pending } = open;
    const newsCount = open.afterCommit.length;
    try {
      return change();
    } catch (error) {
      restoreModels(this.getModels(), before);
      open.pending = pending;
      open.afterCommit.length = newsCount;
      throw error;
    }
  }

  /** Answers what announces the save. */
  private commit({ sections, texts, extensions, isPlayerState }: PendingSave, models: ModelsSnapshot): () => void {
    const next = this.storage.peekPlayerDataShallow();
    const storedDiscoveries = next.commonData.discovery;
    const written = writeSections(models, sections);
    if (extensions) written.other = this.extensions.prepareText(extensions);
    // A section that the archive already holds keeps its place.
    Object.assign(next.commonData, texts, written);
    if (isPlayerState) next.playerProfile = { ...next.playerProfile, ...toServerProfileData(models.state) };
    const hasChanged = commitIfChanged(this.storage, next, written);
    return () => {
      if (isPlayerState && !hasChanged) return;
      const { state, held } = models;
      if (isPlayerState) {
        this.events?.emit(GameEvent.STORAGE_PLAYER_STATE_SAVED, { profile: { nickname: state.nickname } });
      }
      if (!written.discovery) return;
      const elementIds = findAddedIds(storedDiscoveries || '[]', written.discovery);
      if (elementIds.length > 0) this.events?.emit(GameEvent.DISCOVERY_ELEMENT_ADDED, { elementIds });
      this.events?.emit(GameEvent.DISCOVERY_UPDATED, { discoveredIds: held.discovery });
    };
  }
}

/** Compares two JSON lists of ids, of which the later holds none twice. */
function findAddedIds(earlier: string, later: string): string[] {
  if (later === earlier) return [];
  // Nearly always the list has only grown at its end, and its thousands of ids need not be read.
  const start = `${earlier.slice(0, -1)},`;
  if (later.startsWith(start)) return JSON.parse(`[${later.slice(start.length)}`);
  const known = new Set<unknown>(JSON.parse(earlier));
  return (JSON.parse(later) as string[]).filter((id) => !known.has(id));
}

/** A change stores all that it did, also where nobody asked for the save. */
function withUnsavedChanges(pending: PendingSave, before: ModelsSnapshot, now: ModelsSnapshot): PendingSave {
  const sections = findChangedSections(before, now, pending.sections);
  return joinSaves(pending, { sections, isPlayerState: sections.some(isStateSection) });
}

/** What is stored stays stored, whatever happens to those who hear of it. */
function tellSafely(tell: () => void): void {
  try {
    tell();
  } catch (error) {
    warnDataError('follow-up of a save failed', error);
  }
}
