import { AppRuntime } from '../../app/AppRuntime';
import { firstText } from '../../common/firstText';
import type { CulinaryEffectRow } from '../../config/ConfigTypes';
import { CATEGORY_NAMES } from '../../config/categoryNames';
import type { CulinaryGrade, CulinaryRewardSnapshot } from '../../model/culinaryRecords';
import { COINS, HINT_TICKETS } from '../../model/currencyIds';
import { toNonNegativeInteger } from '../../model/records';
import { culinaryRecord, culinaryTables } from './culinaryRuntime';

/** Paid in place of an unlock when there is nothing left to unlock. */
export const REPLACEMENT_COINS = 160;

export const MENTORSHIP_SOURCE = 'culinary_mentorship';
const DELAYED_AD_SOURCE = 'culinary_encounter_delayed_ad';

/** The categories that an encounter can unlock, in the order of the wheel's slots. */
export const UNLOCK_CATEGORIES = ['ingredient', 'seasoning', 'method', 'flavor'];

/** "method" for "unlock_method"; empty for a type that is no immediate unlock. */
export function unlockedCategoryOf(effectType: string): string {
  return UNLOCK_CATEGORIES.find((category) => effectType === `unlock_${category}`) ?? '';
}

/** The currency that a reward of this type pays; empty when it pays none. */
export function currencyOf(effectType: string): string {
  if (effectType === 'coins') return COINS;
  return effectType === 'hint_ticket' ? HINT_TICKETS : '';
}

export function amountOf({ value, count }: CulinaryRewardSnapshot): number {
  return toNonNegativeInteger(value) || toNonNegativeInteger(count);
}

/** Empty for an element that the tables do not name. */
export function targetNameOf(elementId: string): string {
  return AppRuntime.getConfigRuntime().elementConfigRepo.getById(elementId)?.name.trim() ?? '';
}

/** "金币", "配方卡", or the name of the effect. */
export function rewardNameOf({ effectId, effectType }: CulinaryRewardSnapshot): string {
  if (effectType === 'coins') return '金币';
  if (effectType === 'hint_ticket') return '配方卡';
  return firstText(culinaryTables().getEffectById(effectId)?.effect_name, effectType);
}

export function isUsable(effect: CulinaryEffectRow | undefined): effect is CulinaryEffectRow {
  return effect !== undefined && effect.enabled > 0;
}

export function resolveCulinaryEffectValue({ effect_type, rate_bp, amount }: CulinaryEffectRow): number {
  return toNonNegativeInteger(effect_type === 'purchase_discount' || effect_type === 'task_bonus' ? rate_bp : amount);
}

function resolveCulinaryEffectCount({ duration_count, quantity }: CulinaryEffectRow): number {
  return toNonNegativeInteger(duration_count) || toNonNegativeInteger(quantity);
}

/** A table may cap the uses of its effects in a column of its own; 0 is no limit. */
export function resolveCulinaryEffectStackLimit(effect: CulinaryEffectRow): number {
  return 'max_stack_count' in effect ? toNonNegativeInteger(effect.max_stack_count) : 0;
}

/** The reward that an effect's row describes, with what was worked out for this player. */
export function rewardOfEffect(
  effect: CulinaryEffectRow,
  details: Pick<CulinaryRewardSnapshot, 'targetElementIds' | 'displayText'> & Partial<CulinaryRewardSnapshot>,
): CulinaryRewardSnapshot | undefined {
  const reward: CulinaryRewardSnapshot = {
    effectId: effect.effect_id,
    effectType: effect.effect_type,
    tierId: effect.grade,
    value: resolveCulinaryEffectValue(effect),
    count: resolveCulinaryEffectCount(effect),
    maxStackCount: resolveCulinaryEffectStackLimit(effect),
    ...(effect.unlock_source && { unlockSource: effect.unlock_source }),
    iconKey: `effect_${effect.effect_type}`,
    ...details,
  };
  return reward.targetElementIds.every(targetNameOf) && isCulinaryRewardSnapshotValid(reward) ? reward : undefined;
}

export function unlockReward(effect: CulinaryEffectRow, elementId: string): CulinaryRewardSnapshot | undefined {
  const category = CATEGORY_NAMES.get(unlockedCategoryOf(effect.effect_type));
  if (!category) return undefined;
  return rewardOfEffect(effect, {
    targetElementIds: [elementId],
    displayText: `解锁${category}：${targetNameOf(elementId)}`,
  });
}

export function currencyReward(
  { effectId, tierId }: { effectId: string; tierId: CulinaryGrade },
  effectType: 'coins' | 'hint_ticket',
  value: number,
  displayText: string,
): CulinaryRewardSnapshot {
  const iconKey = `effect_${effectType}`;
  return { effectId, effectType, tierId, value, count: 0, targetElementIds: [], displayText, iconKey };
}

/** Coins in place of an unlock. */
export function coinReward(effectId: string, tierId: CulinaryGrade, coins = REPLACEMENT_COINS): CulinaryRewardSnapshot {
  return currencyReward({ effectId, tierId }, 'coins', coins, `获得${coins}金币`);
}

export function isCulinaryRewardSnapshotValid(reward: CulinaryRewardSnapshot): boolean {
  const { effectId, effectType, tierId, displayText, iconKey, targetElementIds, unlockSource, count } = reward;
  if (![effectId, effectType, tierId, displayText, iconKey].every(Boolean)) return false;
  if (unlockedCategoryOf(effectType)) return targetElementIds.length > 0 && unlockSource === MENTORSHIP_SOURCE;
  if (currencyOf(effectType)) return amountOf(reward) > 0;
  if (promisesElements(effectType)) {
    return [1, 2].includes(targetElementIds.length) && unlockSource === DELAYED_AD_SOURCE && count > 0;
  }
  return count > 0;
}

/** A gift or a promise that still waits will bring this element. */
export function isCulinaryDelayedUnlockTargetReserved(elementId: string): boolean {
  return culinaryRecord()
    .getActiveEffects()
    .some(({ effectType, targetElementIds }) => promisesElements(effectType) && targetElementIds.includes(elementId));
}

function promisesElements(effectType: string): boolean {
  return effectType === 'purchase_gift' || effectType === 'mentorship_promise';
}

/** The uses of such an effect are what it takes to earn it; those of the others each pay. */
export function comesWithLastUse(effectType: string): boolean {
  return promisesElements(effectType) || effectType === 'encounter_acceleration';
}
