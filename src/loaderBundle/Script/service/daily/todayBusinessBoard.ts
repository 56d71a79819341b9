/*
 * Works out how far today's board is filled and pays the chest tiers and the bonus for a full
 * board. A snapshot joins the stored marks and claims with what the features' own records tell,
 * and both claims judge by such a snapshot before anything is granted. The claim is recorded in
 * the callback handed to grantClaim, and telemetry is queued there for after the commit.
 */
import { GameDataManager } from '../../data/GameDataManager';
import { FunnelTelemetryService } from '../../debug/FunnelTelemetryService';
import { describeReward, type FeatureClaimResult, grantClaim, refuseClaim } from '../shared/claims';
import { isDoneByItsFeature } from './businessActivities';
import {
  type BusinessActivitySpec,
  type ChestTierSpec,
  TODAY_BOARD_BONUS_AD,
  TODAY_BOARD_FULL_AD_BONUS_COINS,
  TODAY_BUSINESS_ACTIVITIES,
  TODAY_BUSINESS_CHEST_TIERS,
} from './todayBusinessSpecs';
import { loadBusinessState, saveBusinessState } from './todayBusinessState';

export interface BusinessActivity {
  spec: BusinessActivitySpec;
  completed: boolean;
}

/**
 * A tier that was paid is unlocked and claimed at once, so only unlocked without claimed means
 * there is something to take.
 */
export interface ChestTier {
  spec: ChestTierSpec;
  unlocked: boolean;
  claimed: boolean;
}

export interface TodayBusinessSnapshot {
  dayKey: string;
  completedCount: number;
  totalCount: number;
  activities: BusinessActivity[];
  tiers: ChestTier[];
  /**
   * Speaks of the activities alone and stays true once the bonus is taken.
   */
  fullAdBonusEligible: boolean;
  fullAdBonusClaimed: boolean;
  /** Also when the only thing left is the bonus and no advert can be played. */
  hasClaimableReward: boolean;
}

export function getBusinessSnapshot(): TodayBusinessSnapshot {
  const { dayKey, markedActivities, claimedTierIds, fullAdBonusClaimedDayKey } = loadBusinessState();
  // Either source is enough: a mark in the board's record, or the record of the feature itself.
  const activities = TODAY_BUSINESS_ACTIVITIES.map((spec) => ({
    spec,
    completed: markedActivities.includes(spec.id) || isDoneByItsFeature(spec.id),
  }));
  const completedCount = activities.filter(({ completed }) => completed).length;
  // The tiers share one count. With 4 activities done, chest_3 is unlocked and chest_5 is not.
  const tiers = TODAY_BUSINESS_CHEST_TIERS.map((spec) => ({
    spec,
    unlocked: completedCount >= spec.requiredCount,
    claimed: claimedTierIds.includes(spec.tierId),
  }));
  // Follows the length of the activity list, so another activity raises the bar for the bonus but
  // not for the tiers.
  const fullAdBonusEligible = completedCount === activities.length;
  const fullAdBonusClaimed = fullAdBonusClaimedDayKey === dayKey;
  return {
    dayKey,
    completedCount,
    totalCount: activities.length,
    activities,
    tiers,
    fullAdBonusEligible,
    fullAdBonusClaimed,
    hasClaimableReward:
      tiers.some(({ unlocked, claimed }) => unlocked && !claimed) || (fullAdBonusEligible && !fullAdBonusClaimed),
  };
}

export function claimChestTier(tierId: string): FeatureClaimResult {
  const state = loadBusinessState();
  if (state.claimedTierIds.includes(tierId)) return refuseClaim('今天这档营业奖励已经领过啦~');
  const { tiers, completedCount } = getBusinessSnapshot();
  const tier = tiers.find(({ spec }) => spec.tierId === tierId);
  if (!tier) return refuseClaim('未找到对应营业奖励档位');
  const { requiredCount, coins, hintTickets } = tier.spec;
  // The difference is above 0 here, because the tier is locked: with 3 done, the tier for 5 asks
  // for 2 more.
  if (!tier.unlocked) return refuseClaim(`今天再完成 ${requiredCount - completedCount} 项营业待办即可领取！`);
  const message = `今日营业看板达标！获得 ${describeReward(tier.spec)}`;
  return grantClaim({ coins, hintTickets, message }, () => {
    // The spread carries the marks, the other claims and the bonus day over, because a whole state
    // is saved.
    saveBusinessState({ ...state, claimedTierIds: [...state.claimedTierIds, tierId] });
    GameDataManager.instance.afterCommit(() => FunnelTelemetryService.recordBoardChestClaim());
  });
}

/** After the advert, which the caller plays and counts. */
export function claimFullAdBonus(): FeatureClaimResult {
  const { dayKey, totalCount, fullAdBonusClaimed, fullAdBonusEligible } = getBusinessSnapshot();
  if (fullAdBonusClaimed) return refuseClaim('今天的满档加领奖金已经领过啦~');
  if (!fullAdBonusEligible) return refuseClaim(`需完成今日全部 ${totalCount} 项营业待办后才能领取满档加领哦~`);
  const coins = TODAY_BOARD_FULL_AD_BONUS_COINS;
  return grantClaim({ coins, hintTickets: 0, message: `营业满档加领成功！获得金币 x${coins}` }, () => {
    // Stores the day instead of a flag, so the claim lapses by itself when the day changes.
    saveBusinessState({ ...loadBusinessState(), fullAdBonusClaimedDayKey: dayKey });
    GameDataManager.instance.afterCommit(() => FunnelTelemetryService.recordAdView(TODAY_BOARD_BONUS_AD));
  });
}
