import { tryToStore } from '../../data/tryChange';
import { countDiscoveries, loadedPlayer } from '../shared/barPlayer';
import { type FeatureClaimResult, grantClaim, refuseClaim } from '../shared/claims';
import { loadJournalState, saveJournalState } from './journalState';
import { type MilestoneMetric, PROPRIETOR_MILESTONES, type ProprietorMilestoneSpec } from './milestoneSpecs';

const DEFAULT_TITLE_LABEL = '见习吧台主理人';
const TOP_PARTY_RANKS = ['甲', 'S', 'SS'];

/** What the milestones need to know of the guests and the cat, whose rules stand above the journal's. */
export interface AchievementContext {
  completedGuestsCount: number;
  catAffinityLevel: number;
}

export interface MilestoneStatus {
  spec: ProprietorMilestoneSpec;
  /** May lie above the target. */
  current: number;
  unlocked: boolean;
  claimed: boolean;
}

/** Where the owner stands in everything that milestones count. */
export function measureCareer(context: AchievementContext): Record<MilestoneMetric, number> {
  const player = loadedPlayer()?.playerStateModel;
  return {
    attempt_count: player?.getCounter('attempt_recipe_count') ?? 0,
    discovery_count: countDiscoveries(),
    known_craft_count: player?.getCounter('cook_known_dish_count') ?? 0,
    guest_complete_count: context.completedGuestsCount,
    cat_level: context.catAffinityLevel,
    banquet_high_rank: loadJournalState().banquetHighRankCount,
  };
}

export function getMilestoneStatuses(context: AchievementContext): MilestoneStatus[] {
  const { claimedMilestones } = loadJournalState();
  const metrics = measureCareer(context);
  return PROPRIETOR_MILESTONES.map((spec) => {
    const current = metrics[spec.metric];
    return { spec, current, unlocked: current >= spec.target, claimed: claimedMilestones.includes(spec.id) };
  });
}

export function claimMilestoneReward(milestoneId: string, context: AchievementContext): FeatureClaimResult {
  const status = getMilestoneStatuses(context).find(({ spec }) => spec.id === milestoneId);
  if (!status) return refuseClaim('未找到该履历成就');
  if (!status.unlocked) return refuseClaim('尚未达成目标条件');
  if (status.claimed) return refuseClaim('该履历奖励已领取');
  const { title, rewardCoins: coins, rewardHintTickets: hintTickets } = status.spec;
  return grantClaim({ coins, hintTickets, message: `达成【${title}】！` }, () => {
    const state = loadJournalState();
    state.claimedMilestones.push(milestoneId);
    saveJournalState(state);
  });
}

/** Counts a street party of the highest rank. */
export function recordBanquetResult(rank: string): void {
  if (!TOP_PARTY_RANKS.includes(rank.trim().toUpperCase())) return;
  const state = loadJournalState();
  state.banquetHighRankCount++;
  saveJournalState(state);
}

/** An empty id takes the title off. Answers whether it is stored. */
export function equipTitle(titleId: string): boolean {
  return tryToStore(() => saveJournalState({ ...loadJournalState(), equippedTitleId: titleId.trim() }));
}

export function getEquippedTitleLabel(titles: readonly { id: string; label: string; unlocked: boolean }[]): string {
  const { equippedTitleId } = loadJournalState();
  return titles.find(({ id, unlocked }) => unlocked && id === equippedTitleId)?.label ?? DEFAULT_TITLE_LABEL;
}
