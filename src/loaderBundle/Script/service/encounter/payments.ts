import { GameDataManager } from '../../data/GameDataManager';
import { warnDataError } from '../../data/warnDataError';
import { capUses } from '../../model/CulinaryEncounterData';
import {
  type CulinaryEffectInstance,
  type CulinaryRewardSnapshot,
  type DelayedEffectType,
  isDelayedEffectType,
} from '../../model/culinaryRecords';
import { HINT_TICKETS } from '../../model/currencyIds';
import { culinaryRecord } from './culinaryRuntime';
import { buildCulinaryEffectRewardDisplayText } from './effectTexts';
import {
  amountOf,
  currencyOf,
  currencyReward,
  isCulinaryRewardSnapshotValid,
  targetNameOf,
  unlockedCategoryOf,
} from './rewards';

/** Effects that pay a currency at each use. */
const PAYOUTS = {
  new_dish_bounty: { pays: 'coins', describe: (value: number) => `新品悬赏：获得${value}金币` },
  exploration_ticket: { pays: HINT_TICKETS, describe: (value: number) => `探索赠卡：获得${value}张配方卡` },
  encounter_coin_bonus: { pays: 'coins', describe: (value: number) => `奇遇赏钱：获得${value}金币` },
} as const satisfies Partial<Record<DelayedEffectType, unknown>>;

/** Effects that unlock their targets at the last use, and the notice that they have. */
const PROMISES = { purchase_gift: '采购回礼已生效', mentorship_promise: '师承约定已生效' } as const;

/** Runs the payments of `change` as one commit. When it fails nothing has changed, and the error is passed on. */
export function saveCulinaryEncounterSettlement<T>(change: () => T): T {
  const data = GameDataManager.instance;
  return data.transact(() => {
    const discoveredBefore = data.discoveryModel.count;
    const result = change();
    if (data.discoveryModel.count > discoveredBefore) data.savePlayerStateAndDiscovery();
    else data.savePlayerState();
    return result;
  });
}

/** For an operation that answers its failure: undefined means that nothing has changed, and is logged. */
export function trySettlement<T extends object | true>(operation: string, change: () => T): T | undefined {
  try {
    return saveCulinaryEncounterSettlement(change);
  } catch (error) {
    warnDataError(`${operation} failed: storage commit failed`, error);
    return undefined;
  }
}

export function isPayable(reward: CulinaryRewardSnapshot): boolean {
  const { effectType } = reward;
  const isKnown = isDelayedEffectType(effectType) || currencyOf(effectType) || unlockedCategoryOf(effectType);
  return Boolean(isKnown) && isCulinaryRewardSnapshotValid(reward);
}

/** Pays a reward that `isPayable`, or queues it, and answers it as the reward dialog tells it. */
export function applyCulinaryEncounterReward(
  sourceInstanceId: string,
  sourceOptionId: string,
  reward: CulinaryRewardSnapshot,
): CulinaryRewardSnapshot {
  const data = GameDataManager.instance;
  const { effectId, effectType, tierId, value, count, remainingValue, maxStackCount, targetElementIds } = reward;
  if (currencyOf(effectType)) {
    data.addCurrency(currencyOf(effectType), amountOf(reward));
    return reward;
  }
  if (unlockedCategoryOf(effectType)) {
    unlockElements(targetElementIds, (id) => data.discoveryModel.markDiscoveredByMentorship(id));
    return reward;
  }
  const effect: CulinaryEffectInstance = {
    effectInstanceId: `${sourceInstanceId}:${sourceOptionId}`,
    effectId,
    effectType,
    tierId,
    value,
    remainingCount: count,
    remainingValue,
    targetElementIds,
    sourceInstanceId,
    sourceOptionId,
  };
  culinaryRecord().addEffect(effect, maxStackCount);
  const queued = { ...reward, count: capUses(count, maxStackCount) };
  return { ...queued, displayText: buildCulinaryEffectRewardDisplayText(queued, targetElementIds.map(targetNameOf)) };
}

/** Takes a use of the effect in force and pays its coins or cards; answers what was paid, nothing without one. */
export function payEffectInForce(effectType: keyof typeof PAYOUTS): CulinaryRewardSnapshot[] {
  const effect = culinaryRecord().getCurrentEffect(effectType);
  if (!effect || effect.value <= 0) return [];
  const { pays, describe } = PAYOUTS[effectType];
  culinaryRecord().consumeCurrentEffect(effectType, effect.effectInstanceId);
  GameDataManager.instance.addCurrency(currencyOf(pays), effect.value);
  return [currencyReward(effect, pays, effect.value, describe(effect.value))];
}

/** Takes a use of the promise in force. The last one unlocks those targets that the player still lacks, with a notice. */
export function advancePromise(effectType: keyof typeof PROMISES): CulinaryRewardSnapshot[] {
  const effect = culinaryRecord().getCurrentEffect(effectType);
  if (!effect) return [];
  culinaryRecord().consumeCurrentEffect(effectType, effect.effectInstanceId);
  if (effect.remainingCount > 1) return [];
  const { discoveryModel } = GameDataManager.instance;
  const unlockedIds = unlockElements(effect.targetElementIds, (id) => discoveryModel.markDiscoveredByDelayedAd(id));
  if (unlockedIds.length === 0) return [];
  return [
    {
      effectId: effect.effectId,
      effectType: 'delayed_unlock',
      tierId: effect.tierId,
      value: 0,
      count: unlockedIds.length,
      targetElementIds: unlockedIds,
      displayText: PROMISES[effectType],
      iconKey: '',
    },
  ];
}

/** Answers the elements that were new. */
function unlockElements(elementIds: readonly string[], discover: (elementId: string) => boolean): string[] {
  const player = GameDataManager.instance.playerStateModel;
  const newIds = elementIds.filter(discover);
  for (const id of newIds) {
    player.markNewElement(id);
    player.countAction('first_unlock_count');
    player.clearRevealedLockedElement(id);
    player.clearRevealedRecipeHintKeysByElement(id);
  }
  return newIds;
}
