import { GameDataManager } from '../../data/GameDataManager';
import type { CulinaryEncounterOption, CulinaryRewardSnapshot } from '../../model/culinaryRecords';
import { getCulinaryEncounterAdAvailability } from './adAvailability';
import { culinaryRecord } from './culinaryRuntime';
import { applyCulinaryEncounterReward, isPayable, payEffectInForce, trySettlement } from './payments';
import { coinReward, unlockedCategoryOf } from './rewards';

export type EncounterRefusal =
  | 'not_initialized'
  | 'pending_missing'
  | 'instance_mismatch'
  | 'option_missing'
  | 'ad_unavailable'
  | 'invalid_reward'
  | 'storage_failed';

/** After a refusal nothing has changed, and the player may choose again. */
export type CulinaryEncounterSettlementResult =
  | { ok: true; alreadySettled: false; reward: CulinaryRewardSnapshot; bonusRewards: CulinaryRewardSnapshot[] }
  | { ok: true; alreadySettled: true }
  | { ok: false; reason: EncounterRefusal };

/** Pays the chosen option and ends the encounter. The fourth option is asked for only after its advert was watched. */
export function settleCulinaryEncounterOption(
  instanceId: string,
  optionId: string,
  access: CulinaryEncounterOption['optionType'],
  adLimit = 0,
): CulinaryEncounterSettlementResult {
  const data = GameDataManager.instance;
  data.assertPlayerDataWritable();
  if (!data.isInitialized()) return { ok: false, reason: 'not_initialized' };
  const record = culinaryRecord();
  const key = `${instanceId}|${optionId}`;
  if (record.hasSettlementKey(key)) return { ok: true, alreadySettled: true };

  const encounter = record.getPendingEncounter();
  if (!encounter) return { ok: false, reason: 'pending_missing' };
  if (encounter.instanceId !== instanceId) return { ok: false, reason: 'instance_mismatch' };
  const isPremium = access === 'premium';
  const options = isPremium ? [encounter.premiumOption] : encounter.freeOptions;
  const option = options.find((candidate) => candidate.optionId === optionId);
  if (!option) return { ok: false, reason: 'option_missing' };
  if (isPremium && !getCulinaryEncounterAdAvailability(adLimit).canWatch)
    return { ok: false, reason: 'ad_unavailable' };
  const reward = resolveRewardToPay(option);
  if (!isPayable(reward)) return { ok: false, reason: 'invalid_reward' };

  const settled = trySettlement<CulinaryEncounterSettlementResult>('settle culinary encounter', () => {
    // Before the reward, so that a coin bonus does not pay for the encounter that brings it.
    const bonusRewards = payEffectInForce('encounter_coin_bonus');
    const paid = applyCulinaryEncounterReward(instanceId, optionId, reward);
    if (isPremium) {
      record.recordEncounterAdWatched();
      record.setLastPremiumEffectType(reward.effectType);
    }
    record.addSettlementKey(key);
    record.setPendingEncounter(null);
    return { ok: true, alreadySettled: false, reward: paid, bonusRewards };
  });
  return settled ?? { ok: false, reason: 'storage_failed' };
}

/** An unlock that the player has come by in another way meanwhile becomes coins. */
export function resolveRewardToPay({ reward }: CulinaryEncounterOption): CulinaryRewardSnapshot {
  const { discoveryModel } = GameDataManager.instance;
  const isOwned =
    unlockedCategoryOf(reward.effectType) && reward.targetElementIds.every((id) => discoveryModel.has(id));
  return isOwned ? coinReward(reward.effectId, reward.tierId) : reward;
}
