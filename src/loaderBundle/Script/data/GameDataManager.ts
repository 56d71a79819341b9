import { AppRuntime } from '../app/AppRuntime';
import type { EventBus } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';
import { consumeTaskBonus } from '../features/culinaryEncounters';
import { findFoodStreetMenuErrors, sanitizeFoodStreetMenus } from '../features/foodStreet';
import type { CollectionData } from '../model/CollectionData';
import type { CulinaryEncounterData } from '../model/CulinaryEncounterData';
import type { DiscoveryModel } from '../model/DiscoveryModel';
import type {
  FoodStreetCurrencyChange,
  FoodStreetData,
  FoodStreetIdleState,
  FoodStreetRecord,
} from '../model/FoodStreetData';
import { normalizeStringList, type PlayerStateModel } from '../model/PlayerStateModel';
import { asRecord, type NumberMap, type PlainRecord, toNonNegativeInteger } from '../model/records';
import type { TutorialStateModel } from '../model/TutorialStateModel';
import type { DayChange } from '../time/SystemTimeManager';
import { arePlayerDataArchivesEqual } from './archiveEquality';
import { applyCurrencyChanges, mergeCurrencyChanges } from './currencyChanges';
import {
  type BarJournalBridge,
  clearExtensionLocalFallbackCaches,
  registerBarJournalBridge,
} from './ExtensionSectionStore';
import { type PlayerDataArchive, type PlayerDataPayload, tryParseJson } from './GameDataTypes';
import { isStreetAsExpected } from './isStreetAsExpected';
import { LocalDataStorage } from './LocalDataStorage';
import { createDefaultLocalDriver, type LocalStorageDriver } from './LocalStorageDriver';
import {
  createInitialPlayerDataArchive,
  createNewPlayerModels,
  loadPlayerModels,
  type PlayerModels,
  toEconomyData,
  toTaskData,
  type WrittenSection,
  writeModels,
} from './PlayerModels';
import { type InitialDataSources, resolveInitialPlayerData } from './resolveInitialPlayerData';
import { SaveProtection, type SaveReviewAccess } from './SaveProtection';
import { type SaveManagementView, SaveReview } from './SaveReview';
import { createPlayerDataSyncPayload } from './syncPayload';
import { WriteFailureNotice } from './WriteFailureNotice';
import { warnDataError } from './warnDataError';

export interface GameDataInitOptions extends InitialDataSources {
  channelId: string;
  sdkId: string;
  localDriver?: LocalStorageDriver;
  /** Only channels that let the player choose between saves give it. */
  saveReview?: SaveReviewAccess;
}

export interface TaskReward {
  currencyId: string;
  amount: number;
  /** The part that is no bonus; the whole amount when absent. */
  baseAmount?: number;
}

/** What an initialised manager serves. */
interface Session {
  storage: LocalDataStorage;
  review: SaveReview | null;
  models: PlayerModels | null;
}

const STATE_SECTIONS: readonly WrittenSection[] = ['economy', 'progress', 'task', 'rewardClaims', 'uiState'];
const DISCOVERY_SECTIONS: readonly WrittenSection[] = ['discovery', 'discoverySources'];

/**
 * The one owner of the signed-in player's progress. Everybody reads the models here and saves through it:
 * a save builds the next archive and commits it once, and only when something changed.
 */
export class GameDataManager implements BarJournalBridge {
  static readonly instance = new GameDataManager();

  private session: Session | null = null;
  private events: EventBus | undefined;
  private accountIdentity = '';
  private initializing: { identity: string; done: Promise<void> } | null = null;
  /** Raised by every initialisation and every reset, so that a late result of an earlier one is noticed. */
  private lifecycleVersion = 0;
  /** No player data may be written: during a full reset, and after a save was replaced until the game restarts. */
  private isFrozen = false;
  private isRestartDue = false;

  // ---------- lifecycle ----------

  async initialize(options: GameDataInitOptions, events?: EventBus): Promise<this> {
    const channelId = options.channelId.trim();
    const sdkId = options.sdkId.trim();
    if (!channelId || !sdkId) throw new Error('game data initialization requires channel login result');
    const identity = `${channelId}:${sdkId}`;
    if (this.isInitialized()) {
      if (identity !== this.accountIdentity) {
        throw new Error('game data account changed; call reset before initialize');
      }
      return this;
    }
    if (this.initializing) {
      if (identity !== this.initializing.identity) throw new Error('game data is initializing for another account');
      await this.initializing.done;
      return this;
    }
    const version = ++this.lifecycleVersion;
    const initializing = { identity, done: this.load({ ...options, channelId, sdkId }, events, version) };
    this.initializing = initializing;
    try {
      await initializing.done;
    } catch (error) {
      if (version === this.lifecycleVersion) this.reset();
      throw error;
    } finally {
      if (this.initializing === initializing) this.initializing = null;
    }
    return this;
  }

  isInitialized(): boolean {
    return this.session?.models != null;
  }

  /** Forgets the account. */
  reset(): void {
    this.lifecycleVersion++;
    this.events?.targetOff(this);
    this.events = undefined;
    this.session = null;
    this.accountIdentity = '';
    this.initializing = null;
    this.isFrozen = false;
    this.isRestartDue = false;
  }

  private async load(options: GameDataInitOptions, events: EventBus | undefined, version: number): Promise<void> {
    const { channelId, sdkId, saveReview } = options;
    const assertNotReset = () => {
      if (version !== this.lifecycleVersion) throw new Error('game data initialization was reset');
    };
    const driver = options.localDriver ?? createDefaultLocalDriver();
    const writeFailure = new WriteFailureNotice(events);
    const storage = new LocalDataStorage(driver, () => writeFailure.noteFailure());
    storage.initialize(channelId, sdkId);
    const protection = saveReview ? new SaveProtection(driver, saveReview, channelId, storage.getAccountKey()) : null;
    await resolveInitialPlayerData(storage, options, protection, assertNotReset);

    const models = loadPlayerModels(storage);
    const isStreetChanged =
      sanitizeFoodStreetMenus(models.foodStreetData, models.discoveryModel) ||
      storage.loadCommonData('foodStreet') === null;
    assertNotReset();

    const review = protection && this.createReview(storage, protection, [version, `${channelId}:${sdkId}`]);
    const session: Session = { storage, review, models: null };
    this.session = session;
    this.events = events;
    registerBarJournalBridge(this, events);
    session.models = models;
    this.accountIdentity = `${channelId}:${sdkId}`;
    this.listen();
    writeFailure.listen(this);
    this.emitPlayerState(GameEvent.STORAGE_PLAYER_STATE_LOADED);
    events?.emit(GameEvent.DISCOVERY_UPDATED, { discoveredIds: models.discoveryModel.getSnapshot() });
    this.emitCurrencyChanged();
    if (isStreetChanged) this.saveFoodStreet();
  }

  private createReview(storage: LocalDataStorage, protection: SaveProtection, sessionKey: unknown[]): SaveReview {
    return new SaveReview(storage, protection, {
      sessionKey,
      isActive: () => this.session?.storage === storage,
      assertWritable: () => this.assertPlayerDataWritable(),
      freeze: () => {
        this.isFrozen = true;
        registerBarJournalBridge(this, this.events);
      },
      markSynced: ({ revision, checksum, accountKey }) => this.markPlayerDataSynced(revision, checksum, accountKey),
      announceReview: () => {
        const accountKey = storage.getAccountKey();
        this.events?.emit(GameEvent.PLAYER_DATA_SYNC_REVIEW_REQUIRED, { accountKey });
      },
    });
  }

  private listen(): void {
    this.events?.on(GameEvent.TIME_DAILY_REFRESHED, this.handleDailyRefresh, this);
    this.events?.on(
      GameEvent.PLAYER_DATA_SYNCED,
      ({ revision, checksum, accountKey, archive }) => {
        this.markPlayerDataSynced(revision, checksum, accountKey);
        if (archive?.accountKey === this.session?.storage.getAccountKey()) this.session?.review?.noteSynced(archive);
      },
      this,
    );
  }

  // ---------- models ----------

  get playerStateModel(): PlayerStateModel {
    return this.requireModel('playerStateModel');
  }

  get discoveryModel(): DiscoveryModel {
    return this.requireModel('discoveryModel');
  }

  get tutorialStateModel(): TutorialStateModel {
    return this.requireModel('tutorialStateModel');
  }

  get collectionData(): CollectionData {
    return this.requireModel('collectionData');
  }

  get culinaryEncounterData(): CulinaryEncounterData {
    return this.requireModel('culinaryEncounterData');
  }

  get foodStreetData(): FoodStreetData {
    return this.requireModel('foodStreetData');
  }

  private requireModel<K extends keyof PlayerModels>(name: K): PlayerModels[K] {
    const model = this.session?.models?.[name];
    if (!model) throw new Error(`game data manager is not initialized: ${name} unavailable`);
    return model;
  }

  // ---------- saving ----------

  /** Raises when player data cannot be written now. */
  assertPlayerDataWritable(): void {
    this.requireLocalStorage();
  }

  savePlayerState(): void {
    if (this.saveSections([...STATE_SECTIONS, 'tutorial', 'culinaryEncounter'], true)) {
      this.emitPlayerState(GameEvent.STORAGE_PLAYER_STATE_SAVED);
    }
  }

  savePlayerStateAndDiscovery(): void {
    const announceDiscoveries = this.prepareDiscoveryAnnouncement();
    if (!this.saveSections([...STATE_SECTIONS, ...DISCOVERY_SECTIONS, 'culinaryEncounter'], true)) return;
    this.emitPlayerState(GameEvent.STORAGE_PLAYER_STATE_SAVED);
    announceDiscoveries();
  }

  saveDiscovery(): void {
    const announceDiscoveries = this.prepareDiscoveryAnnouncement();
    this.saveSections(DISCOVERY_SECTIONS, false);
    announceDiscoveries();
  }

  saveTutorial(): void {
    this.saveSections(['tutorial'], false);
  }

  saveCollection(): void {
    this.saveSections(['collection'], false);
  }

  saveCulinaryEncounter(): void {
    this.saveSections(['culinaryEncounter'], false);
  }

  /** Answers whether anything changed. */
  private saveSections(sections: readonly WrittenSection[], withProfile: boolean): boolean {
    const storage = this.requireLocalStorage();
    const next = storage.peekPlayerDataShallow();
    writeModels(next, this.session!.models!, sections, withProfile);
    return this.commitIfChanged(storage, next);
  }

  /** Commits the archive unless it holds nothing new; answers whether it did. */
  private commitIfChanged(storage: LocalDataStorage, next: PlayerDataArchive): boolean {
    if (arePlayerDataArchivesEqual(next, storage.peekPlayerDataShallow())) return false;
    this.commitPlayerDataChange(storage, next);
    return true;
  }

  private commitPlayerDataChange(storage: LocalDataStorage, next: PlayerDataArchive): void {
    const state = storage.loadSyncState();
    storage.commitPlayerData(next, { ...state, revision: state.revision + 1 });
  }

  private requireLocalStorage(): LocalDataStorage {
    if (this.isFrozen) throw new Error('game data reset is in progress');
    if (!this.session) throw new Error('game data manager is not initialized: local storage unavailable');
    this.session.storage.assertWritable();
    return this.session.storage;
  }

  /** Compares with the discoveries as they are stored now; the answer announces the difference after the save. */
  private prepareDiscoveryAnnouncement(): () => void {
    const text = this.requireLocalStorage().loadCommonData('discovery');
    const stored = text === null ? [] : tryParseJson(text);
    const discoveredIds = this.discoveryModel.getSnapshot();
    const known = new Set(Array.isArray(stored) ? stored : discoveredIds);
    const elementIds = discoveredIds.filter((id) => !known.has(id));
    return () => {
      if (elementIds.length > 0) this.events?.emit(GameEvent.DISCOVERY_ELEMENT_ADDED, { elementIds });
      this.events?.emit(GameEvent.DISCOVERY_UPDATED, { discoveredIds });
    };
  }

  private emitPlayerState(
    event: typeof GameEvent.STORAGE_PLAYER_STATE_LOADED | typeof GameEvent.STORAGE_PLAYER_STATE_SAVED,
  ): void {
    this.events?.emit(event, { profile: { nickname: this.playerStateModel.getSnapshot().nickname } });
  }

  // ---------- currencies: memory only, the caller saves ----------

  getCurrency(currencyId: string): number {
    return this.playerStateModel.getCurrency(currencyId);
  }

  setCurrency(currencyId: string, amount: number): boolean {
    return this.changeCurrency(currencyId, (player) => player.setCurrency(currencyId, amount)).hasChanged;
  }

  addCurrency(currencyId: string, amount: number): boolean {
    return this.changeCurrency(currencyId, (player) => player.addCurrency(currencyId, amount)).hasChanged;
  }

  consumeCurrency(currencyId: string, amount: number): boolean {
    return this.changeCurrency(currencyId, (player) => player.consumeCurrency(currencyId, amount)).answer;
  }

  applyConfiguredEconomyDefaults(initialCurrencies: Readonly<NumberMap>, initialEnergy?: number): void {
    if (this.playerStateModel.applyConfiguredEconomyDefaults(initialCurrencies, initialEnergy)) {
      this.emitCurrencyChanged();
    }
  }

  /** Without ids: every currency may have changed. */
  emitCurrencyChanged(currencyIds: readonly string[] = []): void {
    const ids = normalizeStringList(currencyIds);
    this.events?.emit(GameEvent.PLAYER_CURRENCY_CHANGED, ids.length > 0 ? { currencyIds: ids } : {});
  }

  private changeCurrency<T>(currencyId: string, change: (player: PlayerStateModel) => T) {
    this.assertPlayerDataWritable();
    const before = this.getCurrency(currencyId);
    const answer = change(this.playerStateModel);
    const hasChanged = this.getCurrency(currencyId) !== before;
    if (hasChanged) this.emitCurrencyChanged([currencyId]);
    return { answer, hasChanged };
  }

  // ---------- changes of several things in one commit ----------

  /** Writes balances and one section together; the models follow only after the commit. */
  commitCurrencyAndCommonData(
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
    const storage = this.requireLocalStorage();
    const state = this.playerStateModel.getSnapshot();
    applyCurrencyChanges(state, merged, 'currency common data commit has insufficient currency: ');
    const next = storage.peekPlayerDataShallow();
    next.commonData.economy = JSON.stringify(toEconomyData(state));
    next.commonData[section] = sectionText;
    this.commitIfChanged(storage, next);
    this.installBalances(merged, state.currencies);
  }

  /** Pays a task's rewards and marks it claimed, or changes nothing. */
  settleTaskClaim(taskId: string, rewards: readonly TaskReward[], culinaryEffectId = ''): void {
    this.assertPlayerDataWritable();
    const id = taskId.trim();
    const player = this.playerStateModel;
    if (!id || player.isTaskClaimed(id)) throw new Error(`task_claim_invalid:${id}`);
    const stateBefore = player.getSnapshot();
    const culinaryBefore = this.culinaryEncounterData.getRuntimeSnapshot();
    const changedIds = new Set<string>();
    try {
      for (const { currencyId, amount } of rewards) {
        const before = this.getCurrency(currencyId);
        player.addCurrency(currencyId, toNonNegativeInteger(amount));
        if (this.getCurrency(currencyId) !== before) changedIds.add(currencyId);
      }
      player.markTaskClaimed(id);
      if (!consumeTaskBonus(this.culinaryEncounterData, id, culinaryEffectId.trim(), sumBonuses(rewards))) {
        throw new Error(`task_bonus_binding_invalid:${id}`);
      }
      this.savePlayerState();
    } catch (error) {
      player.hydrate(stateBefore);
      this.culinaryEncounterData.restoreRuntimeSnapshot(culinaryBefore);
      throw error;
    } finally {
      if (changedIds.size > 0) this.emitCurrencyChanged([...changedIds]);
    }
  }

  /**
   * Stores a street record, with balances and the day's counters in the same commit. Answers false when the record
   * breaks the menu rules, or when the stored idle block or party is not the one the caller started from.
   */
  saveFoodStreet(
    record: FoodStreetRecord = this.foodStreetData.getData(),
    dailyCounterIds: readonly string[] = [],
    expectedIdle?: FoodStreetIdleState,
    expectedBanquet?: PlainRecord,
    currencyChanges: readonly FoodStreetCurrencyChange[] = [],
    eventPayload: object = {},
  ): boolean {
    const menuErrors = findFoodStreetMenuErrors(record, this.discoveryModel);
    if (menuErrors.length > 0) {
      warnDataError('拒绝保存非法美食街菜单', menuErrors);
      return false;
    }
    const merged = mergeCurrencyChanges(
      currencyChanges,
      'food street currency commit contains invalid currency change',
    );
    const counterIds = normalizeStringList(dailyCounterIds);
    const storage = this.requireLocalStorage();
    if (!isStreetAsExpected(storage.loadCommonData('foodStreet'), expectedIdle, expectedBanquet)) return false;

    const player = this.playerStateModel;
    const state = player.getSnapshot();
    applyCurrencyChanges(state, merged, 'food street currency commit has insufficient currency: ');
    for (const id of counterIds) state.dailyCounters[id] = toNonNegativeInteger(state.dailyCounters[id]) + 1;
    const next = storage.peekPlayerDataShallow();
    if (merged.size > 0) next.commonData.economy = JSON.stringify(toEconomyData(state));
    next.commonData.foodStreet = JSON.stringify(record);
    if (counterIds.length > 0) next.commonData.task = JSON.stringify(toTaskData(state));
    this.commitIfChanged(storage, next);

    this.foodStreetData.load(record);
    for (const id of counterIds) player.incrementDailyCounter(id);
    if (merged.size > 0) this.installBalances(merged, state.currencies);
    this.events?.emit(GameEvent.FOOD_STREET_DATA_CHANGED, eventPayload);
    return true;
  }

  private installBalances(changes: ReadonlyMap<string, number>, balances: Readonly<NumberMap>): void {
    for (const id of changes.keys()) this.playerStateModel.setCurrency(id, balances[id]);
    this.emitCurrencyChanged([...changes.keys()]);
  }

  // ---------- records of the bar's and the street's features ----------

  getOtherExtensionData(section: string): unknown {
    const name = section.trim();
    if (!name || !this.isInitialized()) return null;
    try {
      const sections = this.loadExtensions(this.requireLocalStorage());
      return Object.hasOwn(sections, name) ? sections[name] : null;
    } catch {
      return null;
    }
  }

  saveOtherExtensionData(section: string, value: unknown): boolean {
    const name = section.trim();
    if (!name || !this.isInitialized()) return false;
    try {
      const storage = this.requireLocalStorage();
      const next = storage.peekPlayerDataShallow();
      next.commonData.other = JSON.stringify({ ...this.loadExtensions(storage), [name]: value });
      this.commitIfChanged(storage, next);
      return true;
    } catch {
      return false;
    }
  }

  /** Unreadable content counts as empty, and the next write replaces it. */
  private loadExtensions(storage: LocalDataStorage): PlainRecord {
    return asRecord(tryParseJson(storage.loadCommonData('other') ?? ''));
  }

  // ---------- uploads and the day ----------

  /** The save to upload, or null when there is nothing new or a review is held. */
  readPlayerDataForSync(): PlayerDataPayload | null {
    if (!this.session?.models || this.isFrozen) return null;
    const payload = createPlayerDataSyncPayload(this.session.storage);
    if (this.session.review?.allowsUpload(payload) === false) return null;
    const isSynced = payload.revision === payload.lastSyncedRevision && payload.checksum === payload.lastSyncedChecksum;
    return isSynced ? null : payload;
  }

  markPlayerDataSynced(revision: number, checksum: string, accountKey: string): void {
    const storage = this.session?.storage;
    if (!storage || accountKey !== storage.getAccountKey() || !checksum) return;
    try {
      const state = storage.loadSyncState();
      if (revision > state.revision) return;
      storage.saveSyncState({ ...state, lastSyncedRevision: revision, lastSyncedChecksum: checksum });
    } catch (error) {
      warnDataError('save sync confirmation failed', error);
    }
  }

  noteSaveSyncFailure(errorCode: string | undefined): void {
    this.session?.review?.noteSyncFailure(errorCode);
  }

  private handleDailyRefresh({ dayKey }: DayChange): void {
    if (this.isRestartDue || !this.culinaryEncounterData.resetDailyState(dayKey.trim())) return;
    try {
      this.saveCulinaryEncounter();
      this.emitPlayerState(GameEvent.STORAGE_PLAYER_STATE_SAVED);
    } catch (error) {
      warnDataError('refresh culinary daily state failed: storage commit failed', error);
    }
  }

  // ---------- save review, history and full reset ----------

  hasPendingSaveReview(): boolean {
    return this.session?.review?.isHeld ?? false;
  }

  /** Null where saves cannot be reviewed. */
  getSaveManagement(): SaveManagementView | null {
    return (this.isInitialized() && this.session?.review?.getView()) || null;
  }

  /** Answers whether the choice took effect; after "remote" the caller restarts the game. */
  async resolveSaveReview(choice: 'local' | 'remote', comparisonKey: string): Promise<boolean> {
    return (await this.session?.review?.resolve(choice, comparisonKey)) ?? false;
  }

  /** Afterwards the caller restarts the game. */
  restoreSaveHistory(entryId: string, comparisonKey: string): void {
    if (!this.session?.review) throw new Error('save_review_changed');
    this.session.review.restoreHistory(entryId, comparisonKey);
  }

  /** Replaces all progress by a new player's; the game restarts once the answered save is uploaded. */
  resetAllGameData(): PlayerDataPayload {
    if (this.isFrozen) throw new Error('game data reset is already in progress');
    const storage = this.requireLocalStorage();
    this.isFrozen = true;
    try {
      registerBarJournalBridge(this, this.events);
      const models = createNewPlayerModels();
      const { review } = this.session!;
      review?.prepareReset();
      this.commitPlayerDataChange(storage, createInitialPlayerDataArchive(models));
      const payload = createPlayerDataSyncPayload(storage);
      review?.noteReset(payload);
      this.session!.models = models;
      this.isRestartDue = true;
      clearExtensionLocalFallbackCaches();
      this.events?.emit(GameEvent.GAME_DATA_RESET, {});
      this.emitPlayerState(GameEvent.STORAGE_PLAYER_STATE_SAVED);
      this.events?.emit(GameEvent.DISCOVERY_UPDATED, { discoveredIds: [] });
      this.emitCurrencyChanged();
      return payload;
    } finally {
      this.isFrozen = false;
    }
  }

  /**
   * True from a full reset until the game restarts. What saves by itself must stay quiet meanwhile: any change gives
   * the save another identity, and the upload that the restart waits for never comes.
   */
  isWaitingForRestart(): boolean {
    return this.isRestartDue;
  }

  /** The game goes on without the restart; everybody who stayed quiet refreshes. */
  resumeAfterReset(): void {
    this.isRestartDue = false;
    this.emitPlayerState(GameEvent.STORAGE_PLAYER_STATE_SAVED);
  }
}

AppRuntime.onResetGameData(() => GameDataManager.instance.reset());

function sumBonuses(rewards: readonly TaskReward[]): number {
  return rewards.reduce((total, { amount, baseAmount = amount }) => {
    return total + Math.max(0, toNonNegativeInteger(amount) - toNonNegativeInteger(baseAmount));
  }, 0);
}
