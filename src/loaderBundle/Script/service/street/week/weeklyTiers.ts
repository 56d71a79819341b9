/*
 * Turns the week's task counts into points and the points into rewards that can be claimed. The
 * snapshot is worked out anew from the stored state on each call, and a claim starts from that
 * same snapshot, so what is shown as claimable and what is paid follow one rule. Only a claim
 * writes: it marks the tier and pays it as one change.
 */
import { SAVE_FAILED_MESSAGE, tryChange } from '../../../data/tryChange';
import { getNowMs } from '../../shared/barClock';
import { type FeatureClaimResult, payReward, refuseClaim } from '../../shared/claims';
import {
  FLAVOR_WEEK_TASKS,
  FLAVOR_WEEK_TIERS,
  type FlavorWeekTask,
  type FlavorWeekTheme,
  type FlavorWeekTier,
} from './flavorWeekTables';
import { getDaysLeftInWeek, loadWeekState, saveWeekState } from './weeklyProgress';
import { getThemeForWeek } from './weeklyTheme';

export interface FlavorWeekSnapshot {
  weekKey: string;
  daysLeft: number;
  theme: FlavorWeekTheme;
  points: number;
  maxPoints: number;
  tasks: { spec: FlavorWeekTask; current: number; completed: boolean }[];
  tiers: { spec: FlavorWeekTier; unlocked: boolean; claimed: boolean }[];
  hasClaimableReward: boolean;
}

export interface FlavorWeekClaimResult extends FeatureClaimResult {
  fame: number;
}

export function getWeeklySnapshot(nowMs = getNowMs()): FlavorWeekSnapshot {
  const { weekKey, taskProgress, claimedTierIds } = loadWeekState(nowMs);
  const tasks = FLAVOR_WEEK_TASKS.map((spec) => {
    // A stored count may lie above the target, as loading does not cut it: 9 of 3 shows as 3.
    const current = Math.min(spec.target, taskProgress[spec.id]);
    return { spec, current, completed: current >= spec.target };
  });
  // Part of a task gives nothing: 2 of 3 reports are worth 0 points.
  const points = pointsOf(tasks.filter(({ completed }) => completed));
  const tiers = FLAVOR_WEEK_TIERS.map((spec) => ({
    spec,
    unlocked: points >= spec.pointsRequired,
    claimed: claimedTierIds.includes(spec.tierId),
  }));
  return {
    weekKey,
    daysLeft: getDaysLeftInWeek(nowMs),
    theme: getThemeForWeek(weekKey),
    points,
    maxPoints: pointsOf(tasks),
    tasks,
    tiers,
    hasClaimableReward: tiers.some(({ unlocked, claimed }) => unlocked && !claimed),
  };
}

/** Unlocked tiers can be claimed in any order. */
export function claimWeeklyTierReward(tierId: string, nowMs = getNowMs()): FlavorWeekClaimResult {
  const { tiers, points, theme } = getWeeklySnapshot(nowMs);
  // Compared by exact id, so an unknown text finds no tier.
  const tier = tiers.find(({ spec }) => spec.tierId === tierId);
  if (!tier) return refuse('未找到该周常奖励档位');
  const { pointsRequired, coins, fame, hintTickets } = tier.spec;
  if (!tier.unlocked) return refuse(`周积分达到 ${pointsRequired} 分后可领取（当前 ${points} 分）`);
  if (tier.claimed) return refuse('该档周常奖励已领取');

  // A zero amount leaves a 0 here, which the filter below removes: fw_t3 gives only its 150 coins
  // and 1 card.
  const gains = [coins && `+${coins}金币`, fame && `+${fame}口碑`, hintTickets && `+${hintTickets}配方卡`];
  const message = `领取【${theme.title}】${pointsRequired}分奖励：${gains.filter(Boolean).join(' · ')}！`;
  // Mark and payment belong in the same change. Were they apart, a failed store could leave a tier
  // marked but unpaid, or paid and still open.
  return tryChange(() => {
    const state = loadWeekState(nowMs);
    saveWeekState({ ...state, claimedTierIds: [...state.claimedTierIds, tierId] });
    payReward({ coins, fame, hintTickets });
    return { ok: true, coins, fame, hintTickets, message };
  }, refuse(SAVE_FAILED_MESSAGE));
}

/**
 * Given all tasks it yields the maximum of 100, given the complete ones the points reached.
 */
const pointsOf = (tasks: readonly { spec: FlavorWeekTask }[]) => tasks.reduce((sum, { spec }) => sum + spec.points, 0);

/**
 * Adds the fame that the shared refusal does not promise, so refused and paid claims have the same
 * shape.
 */
const refuse = (message: string): FlavorWeekClaimResult => ({ ...refuseClaim(message), fame: 0 });
