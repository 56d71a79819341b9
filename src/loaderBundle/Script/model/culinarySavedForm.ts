import {
  CULINARY_GRADES,
  type CulinaryDailyState,
  type CulinaryEffectInstance,
  type CulinaryEncounterOption,
  type CulinaryGrade,
  type CulinaryPendingEncounter,
  type CulinaryPendingWheel,
  type CulinaryTaskBonusBinding,
} from './culinaryRecords';
import {
  asList,
  asRecord,
  normalizeStringList,
  type PlainRecord,
  toNonNegativeInteger,
  toTrimmedText,
  toTrimmedTexts,
} from './records';

export interface SavedOption {
  /** effect id */
  id: string;
  /** coins paid in place of an unlock */
  c: number | undefined;
  /** target element ids */
  tg: readonly string[];
}

export interface SavedEncounter {
  t: 'e';
  /** encounter id */
  e: string;
  g: CulinaryGrade;
  /** instance id */
  i: string;
  f: SavedOption[];
  a: SavedOption;
}

/** Of a wheel only the fact is saved; the launch builds a new one. */
export type SavedFlow = SavedEncounter | { t: 'w' };

interface SavedEffect {
  /** instance id */
  i: string;
  /** effect id */
  id: string;
  /** uses left */
  n: number;
  /** what they are worth together */
  v: number | undefined;
  /** target element ids */
  tg: readonly string[];
}

interface SavedBinding {
  /** task id */
  tk: string;
  /** effect instance id */
  ei: string;
}

/** The save's section. What is read must stand here, and what stands here must be written. */
export interface SavedCulinary {
  ae: SavedEffect[];
  p: SavedFlow | null;
  tb: SavedBinding[];
  day: CulinaryDailyState;
  progress: number;
  baseline: number;
  streak: number;
  recent: readonly string[];
  lastPremium: string;
}

/** The same members as a save may hold them: anything, or nothing. */
type Stored<Saved> = { [Name in keyof Saved]?: unknown };

/** Everything that the encounters remember. Never changed in place, so that keeping one is a snapshot. */
export interface CulinaryState {
  /** In the order in which they were gained. */
  readonly effects: readonly CulinaryEffectInstance[];
  /** Of kinds that only a later version knows: they wait for it in the save. */
  readonly laterEffects: readonly CulinaryEffectInstance[];
  readonly day: CulinaryDailyState;
  readonly unifiedProgress: number;
  /** Elements that an older save had made before there were encounters. */
  readonly baselineCount: number;
  readonly encounter: CulinaryPendingEncounter | null;
  readonly wheel: CulinaryPendingWheel | null;
  /** The flow as it was loaded, until the launch has rebuilt it. */
  readonly savedFlow: SavedFlow | null;
  /** Encounters of grade I in a row. */
  readonly smokeStreak: number;
  /** Oldest first. */
  readonly recentEncounterIds: readonly string[];
  readonly lastPremiumEffectType: string;
  /** For this run only: a wheel rebuilt at two launches of one day has the same id both times. */
  readonly settlementKeys: readonly string[];
  readonly bindings: readonly CulinaryTaskBonusBinding[];
}

/** Whatever cannot be read takes its empty value. */
export function readCulinaryState(section: unknown): CulinaryState {
  const saved: Stored<SavedCulinary> = asRecord(section);
  const day: Stored<CulinaryDailyState> = asRecord(saved.day);
  return {
    effects: readRecords(saved.ae).map(readEffect),
    laterEffects: [],
    day: {
      date: toTrimmedText(day.date),
      encounterCount: toNonNegativeInteger(day.encounterCount),
      adCount: toNonNegativeInteger(day.adCount),
      wheelAdCount: toNonNegativeInteger(day.wheelAdCount),
    },
    unifiedProgress: toNonNegativeInteger(saved.progress),
    baselineCount: toNonNegativeInteger(saved.baseline),
    encounter: null,
    wheel: null,
    savedFlow: readFlow(asRecord(saved.p)),
    smokeStreak: toNonNegativeInteger(saved.streak),
    recentEncounterIds: toTrimmedTexts(saved.recent),
    lastPremiumEffectType: toTrimmedText(saved.lastPremium),
    settlementKeys: [],
    bindings: readBindings(saved.tb),
  };
}

export function writeCulinaryState(state: CulinaryState): SavedCulinary {
  return {
    ae: [...state.effects, ...state.laterEffects].map(writeEffect),
    p: writeFlow(state),
    tb: state.bindings.map(({ taskId, effectInstanceId }) => ({ tk: taskId, ei: effectInstanceId })),
    day: state.day,
    progress: state.unifiedProgress,
    baseline: state.baselineCount,
    streak: state.smokeStreak,
    recent: state.recentEncounterIds,
    lastPremium: state.lastPremiumEffectType,
  };
}

function readRecords(list: unknown): PlainRecord[] {
  return asList(list).map(asRecord);
}

function readEffect({ i, id, n, v, tg }: Stored<SavedEffect>): CulinaryEffectInstance {
  return {
    effectInstanceId: toTrimmedText(i),
    effectId: toTrimmedText(id),
    effectType: '',
    tierId: 'I',
    value: 0,
    remainingCount: toNonNegativeInteger(n),
    ...(v != null && { remainingValue: toNonNegativeInteger(v) }),
    targetElementIds: normalizeStringList(tg),
    sourceInstanceId: '',
    sourceOptionId: '',
  };
}

function writeEffect(effect: CulinaryEffectInstance): SavedEffect {
  const { effectInstanceId, effectId, remainingCount, remainingValue, targetElementIds } = effect;
  return { i: effectInstanceId, id: effectId, n: remainingCount, v: remainingValue, tg: targetElementIds };
}

function readBindings(list: unknown): CulinaryTaskBonusBinding[] {
  return readRecords(list)
    .map(({ tk, ei }: Stored<SavedBinding>) => ({ taskId: toTrimmedText(tk), effectInstanceId: toTrimmedText(ei) }))
    .filter(({ taskId, effectInstanceId }) => taskId && effectInstanceId)
    .filter(({ taskId }, index, all) => all.findIndex((other) => other.taskId === taskId) === index);
}

function readFlow({ t, e, g, i, f, a }: Stored<SavedEncounter>): SavedFlow | null {
  if (t === 'w') return { t };
  const grade = CULINARY_GRADES.find((known) => known === g);
  const instanceId = toTrimmedText(i);
  if (t !== 'e' || !grade || !instanceId) return null;
  return {
    t,
    e: toTrimmedText(e),
    g: grade,
    i: instanceId,
    f: readRecords(f).map(readOption),
    a: readOption(asRecord(a)),
  };
}

function readOption({ id, c, tg }: Stored<SavedOption>): SavedOption {
  return { id: toTrimmedText(id), c: toNonNegativeInteger(c) || undefined, tg: normalizeStringList(tg) };
}

function writeFlow({ wheel, encounter, savedFlow }: CulinaryState): SavedFlow | null {
  if (wheel) return { t: 'w' };
  if (!encounter) return savedFlow;
  const { encounterId, tierId, instanceId, freeOptions, premiumOption } = encounter;
  return {
    t: 'e',
    e: encounterId,
    g: tierId,
    i: instanceId,
    f: freeOptions.map(writeOption),
    a: writeOption(premiumOption),
  };
}

function writeOption({ reward }: CulinaryEncounterOption): SavedOption {
  return {
    id: reward.effectId,
    c: reward.effectType === 'coins' ? reward.value : undefined,
    tg: reward.targetElementIds,
  };
}
