import { GameDataManager } from '../../data/GameDataManager';
import { warnDataError } from '../../data/warnDataError';
import type { CulinaryPendingWheel, CulinaryRewardSnapshot } from '../../model/culinaryRecords';
import { getCulinaryWheelAdAvailability, type WheelAdLimits } from './adAvailability';
import { culinaryRecord } from './culinaryRuntime';
import { freshDraw, pickWeighted } from './draws';
import { applyCulinaryEncounterReward, isPayable, payEffectInForce, trySettlement } from './payments';

export type SpinRefusal =
  | 'not_initialized'
  | 'pending_missing'
  | 'instance_mismatch'
  | 'spin_unavailable'
  | 'ad_unavailable'
  | 'invalid_reward'
  | 'storage_failed';

export interface PaidSpin {
  ok: true;
  alreadySettled: false;
  reward: CulinaryRewardSnapshot;
  bonusRewards: CulinaryRewardSnapshot[];
  /** Where the plate stops; 0 for a wheel without a plate. */
  slotIndex: number;
  pendingWheel: CulinaryPendingWheel;
}

/** After a refusal nothing has changed, and the spin can be tried again. */
export type CulinaryWheelSpinResult =
  PaidSpin | { ok: true; alreadySettled: true } | { ok: false; reason: SpinRefusal };

interface Prize {
  /** The slot or option that pays it. */
  id: string;
  slotIndex: number;
  weight: number;
  reward: CulinaryRewardSnapshot;
}

/**
 * Draws and pays the free spin (1) or, once its advert was watched, the second spin (2). The wheel stays pending
 * until the player leaves it.
 */
export function settleCulinaryWheelSpin(
  instanceId: string,
  spin: 1 | 2,
  adLimits: WheelAdLimits = { sharedLimit: 0, wheelLimit: 0 },
  roll = freshDraw(),
): CulinaryWheelSpinResult {
  const data = GameDataManager.instance;
  data.assertPlayerDataWritable();
  if (!data.isInitialized()) return { ok: false, reason: 'not_initialized' };
  const record = culinaryRecord();
  const key = `${instanceId}|spin_index_${spin}`;
  if (record.hasSettlementKey(key)) return { ok: true, alreadySettled: true };

  const wheel = record.getPendingWheel();
  if (!wheel) return { ok: false, reason: 'pending_missing' };
  if (wheel.instanceId !== instanceId) return { ok: false, reason: 'instance_mismatch' };
  if (spin !== wheel.spinCount + 1) return { ok: false, reason: 'spin_unavailable' };
  if (spin === 2 && !getCulinaryWheelAdAvailability(adLimits).canWatch) return { ok: false, reason: 'ad_unavailable' };
  const prize = pickWeighted(
    spin === 1 ? firstSpinPrizes(wheel) : secondSpinPrizes(wheel),
    ({ weight }) => weight,
    roll,
  );
  if (!prize || !isPayable(prize.reward)) {
    warnDataError(`settle culinary wheel failed: invalid reward instance=${instanceId}`);
    return { ok: false, reason: 'invalid_reward' };
  }

  const paid = trySettlement<PaidSpin>('settle culinary wheel', () => {
    const { slotIndex } = prize;
    const reward = applyCulinaryEncounterReward(instanceId, prize.id, prize.reward);
    const bonusRewards = spin === 1 ? payEffectInForce('encounter_coin_bonus') : [];
    if (spin === 2) record.recordWheelSecondAdWatched();
    const firstSpinSlotIndex = spin === 1 ? slotIndex : wheel.firstSpinSlotIndex;
    const pendingWheel = { ...wheel, spinCount: spin, firstSpinStarted: true, firstSpinSlotIndex };
    record.setPendingWheel(pendingWheel);
    record.addSettlementKey(key);
    return { ok: true, alreadySettled: false, reward, bonusRewards, slotIndex, pendingWheel };
  });
  return paid ?? { ok: false, reason: 'storage_failed' };
}

/** A wheel has either slots or fallback options. */
function firstSpinPrizes({ slots, fallbackFreeOptions }: CulinaryPendingWheel): Prize[] {
  return [
    ...slots.map(({ wheelRewardId, slotIndex, weight, reward }) => ({ id: wheelRewardId, slotIndex, weight, reward })),
    ...fallbackFreeOptions.map(({ optionId, reward }) => ({ id: optionId, slotIndex: 0, weight: 1, reward })),
  ];
}

/** Every slot that has one is as likely as the others, wherever the first spin landed. */
function secondSpinPrizes({ slots, fallbackPremiumOption: option }: CulinaryPendingWheel): Prize[] {
  if (option) return [{ id: option.optionId, slotIndex: 0, weight: 1, reward: option.reward }];
  return slots.flatMap(({ wheelRewardId, slotIndex, secondSpinReward: reward }) =>
    reward ? { id: wheelRewardId, slotIndex, weight: 1, reward } : [],
  );
}
