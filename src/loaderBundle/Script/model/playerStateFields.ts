import { normalizeSettings } from './PlayerSettings';
import { REWARD_CLAIM_STATE_CLAIMED, REWARD_CLAIM_STATE_COUNT, REWARD_CLAIM_STATE_UNCLAIMED } from './RewardClaimTypes';
import {
  asList,
  asRecord,
  copyMap,
  emptyMap,
  type NumberMap,
  normalizeStringList,
  type PlainRecord,
  toFiniteNumber,
  toNonNegativeInteger,
  toText,
  toTrimmedText,
} from './records';

/** The sections of the save that hold the player's state, besides its profile. */
export const STATE_SECTIONS = ['economy', 'progress', 'task', 'rewardClaims', 'uiState'] as const;
export type StateSection = (typeof STATE_SECTIONS)[number];
type FieldPlace = StateSection | 'playerProfile';

export function isStateSection(section: string): section is StateSection {
  return (STATE_SECTIONS as readonly string[]).includes(section);
}

interface Field<T> {
  readonly place: FieldPlace;
  /** Makes the best of whatever is stored; of nothing, the value of a new player. */
  read(stored: unknown): T;
  /** For snapshots: what later happens to the one must not reach the other. */
  copy(value: T): T;
}

function kind<T>(read: (stored: unknown) => T, copy: (value: T) => T): (place: FieldPlace) => Field<T> {
  return (place) => ({ place, read, copy });
}

function plain<T extends string | number | boolean>(read: (stored: unknown) => T) {
  return kind(read, (value) => value);
}

const text = plain(toText);
const trimmedText = plain(toTrimmedText);
const wholeAmount = plain(toNonNegativeInteger);
const ids = kind(normalizeStringList, (list) => [...list]);
const amounts = kind(normalizeNumberMap, copyMap);
/** Copying a long one costs more than all the rest: the model replaces it instead of changing it. */
const sharedAmounts = kind<Readonly<NumberMap>>(normalizeNumberMap, (shared) => shared);
const claimStates = kind(normalizeRewardClaimStates, (states) => [...states]);
const switches = kind(normalizeSettings, (settings) => ({ ...settings }));

/**
 * Every field of the player's state, with the section in which the save holds it. Reading, saving, snapshots and a new
 * player's values follow from its line. A section's fields are written in this order, so a new one goes to its end.
 */
const FIELDS = {
  nickname: text('playerProfile'),
  avatarUrl: text('playerProfile'),

  currencies: amounts('economy'),
  energy: wholeAmount('economy'),

  discoveredRecipeIds: ids('progress'),
  failedMergeAttempts: amounts('progress'),
  counters: amounts('progress'),

  claimedTaskIds: ids('task'),
  manualTrackedTaskId: trimmedText('task'),
  lastAutoTrackedTaskId: trimmedText('task'),
  dailyTaskDate: text('task'),
  dailyCounters: amounts('task'),
  activeTargetGoalIds: ids('task'),
  precompletedGoalIds: ids('task'),

  rewardClaimStates: claimStates('rewardClaims'),

  /** Newest first. */
  recentElementIds: ids('uiState'),
  elementUseCounts: sharedAmounts('uiState'),
  favoriteElementIds: ids('uiState'),
  /** Newest first. */
  newElementIds: ids('uiState'),
  newElementBadgeRemainCounts: amounts('uiState'),
  revealedLockedElementIds: ids('uiState'),
  revealedRecipeHintKeys: ids('uiState'),
  exhaustedElementIds: ids('uiState'),
  sortingModeId: trimmedText('uiState'),
  settings: switches('uiState'),
};

export type PlayerStateFields = { [Name in keyof typeof FIELDS]: ReturnType<(typeof FIELDS)[Name]['read']> };

const FIELD_LIST = Object.entries(FIELDS) as [keyof PlayerStateFields, Field<unknown>][];

export function readPlayerState(stored: PlainRecord): PlayerStateFields {
  return Object.fromEntries(FIELD_LIST.map(([name, field]) => [name, field.read(stored[name])])) as PlayerStateFields;
}

export function copyPlayerState<State extends PlayerStateFields>(state: State): State {
  const copy: PlainRecord = { ...state };
  for (const [name, field] of FIELD_LIST) copy[name] = field.copy(state[name]);
  return copy as State;
}

/** The part of the state that the save holds in this place. */
export function pickPlayerState(state: PlayerStateFields, place: FieldPlace): PlainRecord {
  const fields = FIELD_LIST.filter(([, field]) => field.place === place);
  return Object.fromEntries(fields.map(([name]) => [name, state[name]]));
}

function normalizeNumberMap(value: unknown): NumberMap {
  const map = emptyMap<number>();
  for (const [key, amount] of Object.entries(asRecord(value))) map[key] = toFiniteNumber(amount);
  return map;
}

function normalizeRewardClaimStates(value: unknown): number[] {
  const stored = asList(value);
  const length = Math.max(REWARD_CLAIM_STATE_COUNT, stored.length);
  return Array.from({ length }, (_, index) =>
    toFiniteNumber(stored[index]) === REWARD_CLAIM_STATE_CLAIMED
      ? REWARD_CLAIM_STATE_CLAIMED
      : REWARD_CLAIM_STATE_UNCLAIMED,
  );
}
