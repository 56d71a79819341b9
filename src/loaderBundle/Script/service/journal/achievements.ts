import { asRecord, toNonNegativeInteger, toTrimmedText } from '../../model/records';
import { maySaveUnasked, saveUnasked } from '../shared/barPlayer';
import { type BarJournalState, loadJournalState, saveJournalStateSilently } from './journalState';
import { PROPRIETOR_MILESTONES, type ProprietorMilestoneSpec } from './milestoneSpecs';
import { type AchievementContext, getMilestoneStatuses, type MilestoneStatus } from './milestones';

/** The platform's achievements. True means that a request was handed over; its outcome reaches the callback later. */
export interface AchievementBridge {
  supportsAchievements(): boolean;
  unlockAchievement(achievementId: string): boolean;
  incrementAchievement(achievementId: string, steps: number): boolean;
  showAchievements(): boolean;
  setAchievementCallback(handler: (result: unknown) => void): void;
}

export interface AchievementSyncResult {
  supported: boolean;
  unlockedDispatched: string[];
  incrementedDispatched: { achievementId: string; delta: number; total: number }[];
}

/** Until the board has said where the guests and the cat stand. */
const NEW_PLAYER: AchievementContext = { completedGuestsCount: 0, catAffinityLevel: 1 };

let bridge: AchievementBridge | null = null;
let provideContext: (() => AchievementContext) | null = null;
/** Steps that were requested and not answered yet, oldest first, by achievement id. */
const pendingSteps = new Map<string, number[]>();
const waitingResults: unknown[] = [];
/** Reading and writing records sends events that start a sync; while this is set they start none. */
let isBusy = false;

export function registerBarJournalAchievementBridge(platform: AchievementBridge): void {
  bridge = platform;
  platform.setAchievementCallback(handleTapAchievementNativeResult);
}

export function registerBarJournalAchievementContextProvider(provider: () => AchievementContext): void {
  provideContext = provider;
}

export function resetRuntimeAchievementState(): void {
  pendingSteps.clear();
}

export function canShowTapAchievementWall(): boolean {
  return bridge?.supportsAchievements() ?? false;
}

export function openTapAchievementWall(): boolean {
  if (!bridge?.supportsAchievements()) return false;
  trySyncTapAchievements();
  return bridge.showAchievements();
}

/** Reports what the milestones have reached since the last time, and remembers it in the journal. */
export function trySyncTapAchievements(context?: AchievementContext): AchievementSyncResult {
  const sent: AchievementSyncResult = { supported: false, unlockedDispatched: [], incrementedDispatched: [] };
  const platform = bridge;
  if (isBusy || !platform?.supportsAchievements()) return sent;
  sent.supported = true;
  // steps that cannot be remembered would be sent again, and counted twice
  if (!maySaveUnasked()) return sent;
  changeJournal((state) => {
    for (const status of getMilestoneStatuses(context ?? provideContext?.() ?? NEW_PLAYER)) {
      const report = status.spec.tapMode === 'normal' ? reportReached : reportSteps;
      report(platform, state, status, sent);
    }
  });
  return sent;
}

/** Takes back a report that failed, so that the next sync sends it again. */
function handleTapAchievementNativeResult(result: unknown): void {
  if (isBusy) {
    waitingResults.push(result);
    return;
  }
  const { achievementId, success, currentSteps } = asRecord(result);
  const id = toTrimmedText(achievementId);
  const spec = PROPRIETOR_MILESTONES.find((milestone) => milestone.tapAchievementId === id);
  // After a full reset the answer is about the old game, and a change would keep the new save from its upload.
  if (!spec || !maySaveUnasked()) return;
  const requestedSteps = pendingSteps.get(id)?.shift() ?? 0;
  const isIncremental = spec.tapMode === 'incremental';
  changeJournal((state) => {
    const reported = state.reportedTapAchievementSteps[id] ?? 0;
    if (success) {
      if (isIncremental) noteSteps(state, spec, Math.max(reported, toNonNegativeInteger(currentSteps)));
    } else if (!isIncremental || requestedSteps > 0) {
      if (isIncremental) state.reportedTapAchievementSteps[id] = Math.max(0, reported - requestedSteps);
      state.unlockedTapAchievementIds = state.unlockedTapAchievementIds.filter((reached) => reached !== id);
    }
  });
}

function changeJournal(change: (state: BarJournalState) => void): void {
  isBusy = true;
  try {
    const state = loadJournalState();
    const before = JSON.stringify(state);
    change(state);
    if (JSON.stringify(state) !== before) saveUnasked(() => saveJournalStateSilently(state));
  } finally {
    isBusy = false;
  }
  for (const result of waitingResults.splice(0)) handleTapAchievementNativeResult(result);
}

function reportReached(
  platform: AchievementBridge,
  state: BarJournalState,
  status: MilestoneStatus,
  sent: AchievementSyncResult,
): void {
  const id = status.spec.tapAchievementId;
  if (!status.unlocked || state.unlockedTapAchievementIds.includes(id) || !platform.unlockAchievement(id)) return;
  state.unlockedTapAchievementIds.push(id);
  sent.unlockedDispatched.push(id);
}

function reportSteps(
  platform: AchievementBridge,
  state: BarJournalState,
  { spec, current }: MilestoneStatus,
  sent: AchievementSyncResult,
): void {
  const achievementId = spec.tapAchievementId;
  const total = Math.min(spec.target, toNonNegativeInteger(current));
  const delta = total - (state.reportedTapAchievementSteps[achievementId] ?? 0);
  if (delta <= 0 || !platform.incrementAchievement(achievementId, delta)) return;
  noteSteps(state, spec, total);
  pendingSteps.set(achievementId, [...(pendingSteps.get(achievementId) ?? []), delta]);
  sent.incrementedDispatched.push({ achievementId, delta, total });
}

function noteSteps(
  state: BarJournalState,
  { tapAchievementId: id, target }: ProprietorMilestoneSpec,
  steps: number,
): void {
  if (steps > 0) state.reportedTapAchievementSteps[id] = Math.min(target, steps);
  if (steps >= target && !state.unlockedTapAchievementIds.includes(id)) state.unlockedTapAchievementIds.push(id);
}
