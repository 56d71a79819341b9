/*
 * Holds one mutable player state and turns events of the game into edits of it: balances, badges,
 * reveal marks, tracked tasks, claims and counters. hydrate replaces the state with a cleaned
 * record, the mutators then edit it in place or swap single lists, and getSnapshot gives out a
 * detached copy. Helpers such as addOnce and addTo trim an id and ignore an empty one. Energy
 * lives twice, as a field and as a currency entry; after a hydrate the two may differ until
 * applyConfiguredEconomyDefaults brings them together.
 */
import { normalizeSettings, type PlayerSettings } from './PlayerSettings';
import { copyPlayerState, type PlayerStateFields, readPlayerState } from './playerStateFields';
import { REWARD_CLAIM_STATE_CLAIMED, REWARD_CLAIM_STATE_UNCLAIMED } from './RewardClaimTypes';
import {
  asRecord,
  copyMap,
  emptyMap,
  type NumberMap,
  normalizeStringList,
  toFiniteNumber,
  toNonNegativeInteger,
  toText,
  toTrimmedText,
} from './records';

export interface PlayerStateSnapshot extends PlayerStateFields {
  /** Only saves that came from the game server's old login record carry it; it is never written. */
  userId?: string;
}

const ENERGY_ID = 'energy';

/** Each one more makes every change of the save a little slower. */
const MOST_FAILED_MERGES = 300;

/**
 * What the game remembers of the signed-in player besides discoveries, tutorial, collection, encounters and street.
 * Memory only: whoever changes it asks the game data manager to save.
 */
export class PlayerStateModel {
  /**
   * Starts as an empty record brought into form, so the methods work before the first hydrate.
   */
  private state: PlayerStateSnapshot = readPlayerState({});
  /** The use counts, as long as no snapshot has them. */
  private unsharedUseCounts: NumberMap | null = null;

  /**
   * Replaces the whole state. The use counts have to be let go as well: recordElementUsed would
   * otherwise go on with the old map and bring the former record's counts back.
   */
  hydrate(record?: unknown): void {
    this.unsharedUseCounts = null;
    const stored = asRecord(record);
    // The currency entry stands in when the record has no energy member of its own; as stored is
    // spread after it, an own member wins.
    const energy = asRecord(stored.currencies)[ENERGY_ID];
    this.state = {
      ...(Object.hasOwn(stored, 'userId') ? { userId: toText(stored.userId) } : {}),
      ...readPlayerState({ energy, ...stored }),
    };
  }

  /** Nothing that the model does afterwards reaches it. */
  getSnapshot(): PlayerStateSnapshot {
    // From here on the snapshot may share the use counts with the state, so the next
    // recordElementUsed must copy them before it counts.
    this.unsharedUseCounts = null;
    return copyPlayerState(this.state);
  }

  /** What the tasks read, asked for at every refresh; a whole snapshot copies the long records too. */
  getTaskSnapshot() {
    const { newElementIds, claimedTaskIds, precompletedGoalIds, counters, dailyCounters } = this.state;
    return {
      newElementIds: [...newElementIds],
      claimedTaskIds: [...claimedTaskIds],
      precompletedGoalIds: [...precompletedGoalIds],
      counters: copyMap(counters),
      dailyCounters: copyMap(dailyCounters),
      manualTrackedTaskId: this.state.manualTrackedTaskId,
      lastAutoTrackedTaskId: this.state.lastAutoTrackedTaskId,
    };
  }

  toProfileData(): PlayerStateSnapshot {
    return this.getSnapshot();
  }

  setNickname(nickname: string): void {
    this.state.nickname = nickname;
  }

  setAvatarUrl(avatarUrl: string): void {
    this.state.avatarUrl = avatarUrl;
  }

  // ---------- currencies and energy ----------

  /** The balance, whole and at least 0. */
  getCurrency(currencyId: string): number {
    return toNonNegativeInteger(this.state.currencies[toTrimmedText(currencyId)]);
  }

  /**
   * addCurrency, setEnergy and the consume methods end here, so this is where a balance is cut to
   * a whole number and held at 0 or more, and where the energy field follows its currency entry.
   * An empty id is ignored.
   */
  setCurrency(currencyId: string, amount: number): void {
    const id = toTrimmedText(currencyId);
    if (!id) return;
    const whole = toNonNegativeInteger(amount);
    this.state.currencies[id] = whole;
    if (id === ENERGY_ID) this.state.energy = whole;
  }

  /** A delta that is no number changes nothing: one bad table cell must not empty a balance. */
  addCurrency(currencyId: string, delta: number): void {
    const id = toTrimmedText(currencyId);
    // The sum is clamped by setCurrency: 30 with -50 gives 0, and the missing 20 is not reported.
    // Where a price must be paid in full, consumeCurrency is the method to call.
    if (id) this.setCurrency(id, (this.state.currencies[id] ?? 0) + toFiniteNumber(delta));
  }

  /**
   * A cost without a currency id, or with an amount that comes down to 0, counts as payable. A
   * negative amount becomes 0 as well.
   */
  hasCurrency(currencyId: string, amount: number): boolean {
    const id = toTrimmedText(currencyId);
    const required = toNonNegativeInteger(amount);
    return !id || required === 0 || (this.state.currencies[id] ?? 0) >= required;
  }

  /**
   * Checks first and takes afterwards, so a balance that is too small stays whole. Since a
   * negative amount becomes 0, paying cannot raise a balance.
   */
  consumeCurrency(currencyId: string, amount: number): boolean {
    if (!this.hasCurrency(currencyId, amount)) return false;
    const required = toNonNegativeInteger(amount);
    if (required > 0) this.addCurrency(currencyId, -required);
    return true;
  }

  setEnergy(amount: number): void {
    this.setCurrency(ENERGY_ID, amount);
  }

  addEnergy(delta: number): number {
    this.setEnergy(this.state.energy + toFiniteNumber(delta));
    return this.state.energy;
  }

  hasEnergy(amount: number): boolean {
    return this.state.energy >= toNonNegativeInteger(amount);
  }

  consumeEnergy(amount: number): boolean {
    if (!this.hasEnergy(amount)) return false;
    const required = toNonNegativeInteger(amount);
    if (required > 0) this.setEnergy(this.state.energy - required);
    return true;
  }

  /** Adds the currencies the player does not hold yet; amounts already held never change. */
  applyConfiguredEconomyDefaults(initialCurrencies: Readonly<NumberMap>, initialEnergy?: number): boolean {
    const { currencies } = this.state;
    let changed = false;
    // The presence of the entry decides, not its amount: a currency held at 0 is not filled up
    // again.
    for (const [key, amount] of Object.entries(initialCurrencies)) {
      const id = key.trim();
      if (!id || Object.hasOwn(currencies, id)) continue;
      currencies[id] = toNonNegativeInteger(amount);
      changed = true;
    }
    // Comes after the loop, which may just have added a configured energy. The currency entry wins
    // over initialEnergy, and the loaded energy field is not asked: a record with energy 7 and no
    // entry ends at 20 when the initial energy is 20.
    const energy = toNonNegativeInteger(currencies[ENERGY_ID] ?? initialEnergy);
    if (energy !== this.state.energy || !Object.hasOwn(currencies, ENERGY_ID)) changed = true;
    this.state.energy = energy;
    currencies[ENERGY_ID] ??= energy;
    return changed;
  }

  // ---------- lists and badges ----------

  markRecipeDiscovered(recipeId: string): boolean {
    return addOnce(this.state.discoveredRecipeIds, recipeId);
  }

  recordElementUsed(elementId: string, keep = 20): void {
    const id = toTrimmedText(elementId);
    if (!id) return;
    // The first use after a snapshot or a hydrate works on a copy, and later ones count on in that
    // same copy. This spares a copy of the map at each use, while an earlier snapshot keeps its
    // numbers.
    const counts = this.unsharedUseCounts ?? copyMap(this.state.elementUseCounts);
    counts[id] = (counts[id] ?? 0) + 1;
    this.state.elementUseCounts = counts;
    this.unsharedUseCounts = counts;
    this.state.recentElementIds = moveToFront(this.state.recentElementIds, id, keep);
  }

  addFavoriteElement(elementId: string): boolean {
    return addOnce(this.state.favoriteElementIds, elementId);
  }

  removeFavoriteElement(elementId: string): void {
    this.state.favoriteElementIds = without(this.state.favoriteElementIds, elementId);
  }

  toggleFavoriteElement(elementId: string): boolean {
    if (!this.state.favoriteElementIds.includes(elementId)) return this.addFavoriteElement(elementId);
    this.removeFavoriteElement(elementId);
    return false;
  }

  markNewElement(elementId: string, listLimit = 5, badgeCount = 5): void {
    const id = toTrimmedText(elementId);
    if (!id) return;
    const { state } = this;
    state.newElementIds = moveToFront(state.newElementIds, id, listLimit);
    state.newElementBadgeRemainCounts[id] = Math.max(1, toNonNegativeInteger(badgeCount));
    // The counts of elements that the limit pushed off the list go too, otherwise the map would
    // keep growing. With a limit of 5, a sixth new element removes the count of the oldest.
    keepKeys(state.newElementBadgeRemainCounts, state.newElementIds);
  }

  clearNewElement(elementId: string): void {
    const id = toTrimmedText(elementId);
    this.state.newElementIds = without(this.state.newElementIds, id);
    delete this.state.newElementBadgeRemainCounts[id];
  }

  /** Counts one display of the element's badge; answers the displays left. */
  consumeNewElementBadgeDisplay(elementId: string, defaultCount = 5): number {
    const id = toTrimmedText(elementId);
    if (!id || !this.state.newElementIds.includes(id)) return 0;
    const counts = this.state.newElementBadgeRemainCounts;
    // A listed element without a count starts from defaultCount. At 5 this display leaves 4; at 1
    // it leaves 0 and the element is no longer new.
    const left = Math.max(0, toNonNegativeInteger(counts[id] ?? defaultCount) - 1);
    if (left === 0) this.clearNewElement(id);
    else counts[id] = left;
    return left;
  }

  isLockedElementRevealed(elementId: string): boolean {
    return this.state.revealedLockedElementIds.includes(toTrimmedText(elementId));
  }

  markLockedElementRevealed(elementId: string): boolean {
    return addOnce(this.state.revealedLockedElementIds, elementId);
  }

  clearRevealedLockedElement(elementId: string): void {
    this.clearRevealedLockedElements([elementId]);
  }

  clearRevealedLockedElements(elementIds: readonly string[]): boolean {
    const ids = normalizeStringList(elementIds);
    return this.keepOnly('revealedLockedElementIds', (id) => !ids.includes(id));
  }

  isRecipeInputRevealed(recipeId: string, elementId: string): boolean {
    return this.state.revealedRecipeHintKeys.includes(buildRecipeHintKey(recipeId, elementId));
  }

  markRecipeInputRevealed(recipeId: string, elementId: string): boolean {
    return addOnce(this.state.revealedRecipeHintKeys, buildRecipeHintKey(recipeId, elementId));
  }

  clearRevealedRecipeHintKeysByElement(elementId: string): boolean {
    const id = toTrimmedText(elementId);
    // The empty id must be turned away: a key without a colon yields an empty element and would
    // match it.
    return id !== '' && this.keepOnly('revealedRecipeHintKeys', (key) => extractRecipeHintElementId(key) !== id);
  }

  clearRevealedRecipeHintKeysByRecipeIds(recipeIds: readonly string[]): boolean {
    const ids = normalizeStringList(recipeIds);
    return this.keepOnly('revealedRecipeHintKeys', (key) => !ids.includes(extractRecipeHintRecipeId(key)));
  }

  /** Answers whether the list has changed. */
  setActiveTargetGoalIds(taskIds: readonly string[]): boolean {
    const ids = normalizeStringList(taskIds);
    const current = this.state.activeTargetGoalIds;
    // The same length and the same id at each place mean no change. The order counts, so b, a
    // after a, b is a new list.
    if (ids.length === current.length && ids.every((id, index) => id === current[index])) return false;
    this.state.activeTargetGoalIds = ids;
    return true;
  }

  isActiveTargetGoal(taskId: string): boolean {
    return this.state.activeTargetGoalIds.includes(toTrimmedText(taskId));
  }

  markPrecompletedGoal(taskId: string): boolean {
    return addOnce(this.state.precompletedGoalIds, taskId);
  }

  isGoalPrecompleted(taskId: string): boolean {
    return this.state.precompletedGoalIds.includes(toTrimmedText(taskId));
  }

  clearPrecompletedGoal(taskId: string): void {
    this.state.precompletedGoalIds = without(this.state.precompletedGoalIds, toTrimmedText(taskId));
  }

  markExhaustedElement(elementId: string): boolean {
    return addOnce(this.state.exhaustedElementIds, elementId);
  }

  clearExhaustedElement(elementId: string): void {
    this.state.exhaustedElementIds = without(this.state.exhaustedElementIds, toTrimmedText(elementId));
  }

  setSortingModeId(sortingModeId: string): void {
    this.state.sortingModeId = toTrimmedText(sortingModeId);
  }

  // ---------- tasks and one-time rewards ----------

  isTaskClaimed(taskId: string): boolean {
    return this.state.claimedTaskIds.includes(toTrimmedText(taskId));
  }

  /** A claimed task is no longer tracked. */
  markTaskClaimed(taskId: string): boolean {
    const id = toTrimmedText(taskId);
    if (!addOnce(this.state.claimedTaskIds, id)) return false;
    if (this.state.manualTrackedTaskId === id) this.state.manualTrackedTaskId = '';
    if (this.state.lastAutoTrackedTaskId === id) this.state.lastAutoTrackedTaskId = '';
    return true;
  }

  setManualTrackedTaskId(taskId: string): boolean {
    const id = toTrimmedText(taskId);
    if (this.state.manualTrackedTaskId === id) return false;
    this.state.manualTrackedTaskId = id;
    return true;
  }

  clearManualTrackedTaskId(): boolean {
    return this.setManualTrackedTaskId('');
  }

  setLastAutoTrackedTaskId(taskId: string): boolean {
    const id = toTrimmedText(taskId);
    if (this.state.lastAutoTrackedTaskId === id) return false;
    this.state.lastAutoTrackedTaskId = id;
    return true;
  }

  /** The one place where the day's counters (every advert quota included) start again. */
  resetDailyTaskState(dayKey: string, dailyTaskIds: readonly string[]): boolean {
    const day = toTrimmedText(dayKey);
    // A different day key starts a day, even an earlier one, as the keys are compared for equality
    // alone.
    if (!day || day === this.state.dailyTaskDate) return false;
    const ids = normalizeStringList(dailyTaskIds);
    // Just the named claims go, so a daily task that is missing from dailyTaskIds stays claimed
    // into the new day.
    this.state.claimedTaskIds = this.state.claimedTaskIds.filter((id) => !ids.includes(id));
    if (ids.includes(this.state.manualTrackedTaskId)) this.state.manualTrackedTaskId = '';
    this.state.dailyTaskDate = day;
    this.state.dailyCounters = emptyMap();
    this.state.activeTargetGoalIds = [];
    this.state.lastAutoTrackedTaskId = '';
    return true;
  }

  isRewardClaimed(claimId: number): boolean {
    const index = normalizeRewardClaimId(claimId);
    return index >= 0 && this.state.rewardClaimStates[index] === REWARD_CLAIM_STATE_CLAIMED;
  }

  markRewardClaimed(claimId: number): boolean {
    const index = normalizeRewardClaimId(claimId);
    if (index < 0 || this.isRewardClaimed(index)) return false;
    const states = this.state.rewardClaimStates;
    // The list may be shorter than the index. For index 5 a list of three gets the places 3, 4 and
    // 5 as unclaimed, and the last of them is then set; writing to it directly would leave holes.
    while (states.length <= index) states.push(REWARD_CLAIM_STATE_UNCLAIMED);
    states[index] = REWARD_CLAIM_STATE_CLAIMED;
    return true;
  }

  // ---------- merges, counters and settings ----------

  recordFailedMerge(inputIds: readonly string[]): number {
    const key = buildMergeAttemptKey(inputIds);
    if (!key) return 0;
    const attempts = this.state.failedMergeAttempts;
    const count = (attempts[key] ?? 0) + 1;
    // The newest stands last.
    delete attempts[key];
    // Setting a key that exists would leave it at its old place, so it is the delete that makes
    // this one the newest. The order rests on JavaScript keeping insertion order, which it does
    // for keys that do not look like array indexes.
    attempts[key] = count;
    keepKeys(attempts, Object.keys(attempts).slice(-MOST_FAILED_MERGES));
    return count;
  }

  clearFailedMerge(inputIds: readonly string[]): void {
    delete this.state.failedMergeAttempts[buildMergeAttemptKey(inputIds)];
  }

  getFailedMergeCount(inputIds: readonly string[]): number {
    return this.state.failedMergeAttempts[buildMergeAttemptKey(inputIds)] ?? 0;
  }

  /**
   * Answers the new total. The step may be negative, and unlike a balance a counter is not held at
   * 0 or above.
   */
  incrementCounter(key: string, by = 1): number {
    return addTo(this.state.counters, key, by);
  }

  getCounter(key: string): number {
    return this.state.counters[toTrimmedText(key)] ?? 0;
  }

  setCounter(key: string, value: number): void {
    const id = toTrimmedText(key);
    if (id) this.state.counters[id] = toFiniteNumber(value);
  }

  /**
   * Does not look at the date: on a new day resetDailyTaskState has to run first, or the count
   * goes to the day before and is wiped with it.
   */
  incrementDailyCounter(key: string, by = 1): number {
    return addTo(this.state.dailyCounters, key, by);
  }

  /** Counts something that the player did, for all time and for today. */
  countAction(key: string): void {
    this.incrementCounter(key);
    this.incrementDailyCounter(key);
  }

  /** 0 while the counters belong to another day. */
  getDailyCounterOn(dayKey: string, key: string): number {
    return this.state.dailyTaskDate === dayKey ? (this.state.dailyCounters[key] ?? 0) : 0;
  }

  setSetting(key: keyof PlayerSettings, value: boolean): void {
    this.state.settings[key] = Boolean(value);
  }

  /** The switches that are not named stay as they are. */
  setSettings(settings: Partial<PlayerSettings>): void {
    this.state.settings = normalizeSettings({ ...this.state.settings, ...settings });
  }

  private keepOnly(
    list: 'revealedLockedElementIds' | 'revealedRecipeHintKeys',
    keep: (entry: string) => boolean,
  ): boolean {
    const current = this.state[list];
    this.state[list] = current.filter(keep);
    return this.state[list].length !== current.length;
  }
}

/** Names one input of one recipe; empty when either part is. */
function buildRecipeHintKey(recipeId: string, elementId: string): string {
  const recipe = toTrimmedText(recipeId);
  const element = toTrimmedText(elementId);
  return recipe && element ? `${recipe}:${element}` : '';
}

/**
 * Splits at the last colon because a recipe id may hold one itself: 'r:x:y' gives y. A key without
 * a colon gives an empty text.
 */
function extractRecipeHintElementId(key: string): string {
  const split = key.lastIndexOf(':');
  return split < 0 ? '' : key.slice(split + 1).trim();
}

function extractRecipeHintRecipeId(key: string): string {
  return key.slice(0, Math.max(0, key.indexOf(':'))).trim();
}

/** The same for every order of the inputs. */
function buildMergeAttemptKey(inputIds: readonly string[]): string {
  // map has made a new array, so the sort leaves the caller's inputs in their order. ' a' with 'b'
  // and '' gives a+b, and equal inputs both stay, as in a+a.
  return inputIds.map(toTrimmedText).filter(Boolean).sort().join('+');
}

/** -1 for an id that names no reward. */
function normalizeRewardClaimId(claimId: unknown): number {
  // 2.9 becomes 2. Infinity has to be refused here, as the filling loop in markRewardClaimed would
  // not come to its end.
  const index = Math.floor(Number(claimId));
  return Number.isFinite(index) && index >= 0 ? index : -1;
}

function addOnce(list: string[], value: string): boolean {
  const id = toTrimmedText(value);
  if (!id || list.includes(id)) return false;
  list.push(id);
  return true;
}

function without(list: readonly string[], value: string): string[] {
  return list.filter((id) => id !== value);
}

/**
 * Takes the id out before putting it first, so it stands there once: c, b, a with the id a and a
 * limit of 2 becomes a, c. Even a limit of 0 keeps the id itself.
 */
function moveToFront(list: readonly string[], id: string, keep: number): string[] {
  return [id, ...without(list, id)].slice(0, Math.max(1, keep));
}

function keepKeys(map: NumberMap, keys: readonly string[]): void {
  const kept = new Set(keys);
  for (const key of Object.keys(map)) if (!kept.has(key)) delete map[key];
}

/**
 * An empty key answers 0 and stores nothing; a step that is no finite number adds 0 but still
 * creates the entry.
 */
function addTo(map: NumberMap, key: string, by: number): number {
  const id = toTrimmedText(key);
  if (!id) return 0;
  map[id] = (map[id] ?? 0) + toFiniteNumber(by);
  return map[id];
}
