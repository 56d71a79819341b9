import { AppRuntime } from '../../app/AppRuntime';
import { GameDataManager } from '../../data/GameDataManager';
import { EventManager } from '../../event/EventManager';
import { GameEvent } from '../../event/GameEvent';
import type { CollectionRecord } from '../../model/CollectionData';
import { COINS } from '../../model/currencyIds';
import { toNonNegativeInteger } from '../../model/records';
import { type CollectionType, type CollectionVolume, getCollectionBook } from './CollectionBook';

export interface CollectionCategoryState {
  /** What the reward is, in a sentence. */
  displayText: string;
  isClaimed: boolean;
  isClaimable: boolean;
}

export interface CollectionGroupState extends CollectionCategoryState {
  /** Drinks found, and drinks there are. */
  unlockedCount: number;
  totalCount: number;
  isComplete: boolean;
}

export type CollectionClaimRefusal =
  'incomplete' | 'already_claimed' | 'claiming' | 'storage_failed' | 'reward_not_configured';

export type CollectionClaimResult =
  /** `amount`: the coins paid. */
  { ok: true; amount: number } | { ok: false; reason: CollectionClaimRefusal };

/** One reward of the book, of a volume or of a theme type. */
interface BookReward {
  list: keyof CollectionRecord;
  id: string;
  rewardId: string;
  isComplete: boolean;
}

/**
 * Rewards being paid, by list and id. Paying announces new balances before the record is there; whoever claims again on
 * hearing that must not be paid twice.
 */
const claiming = new Set<string>();

/** What the collection book pays, and what of it the player has received: each reward once. */
export class CollectionRewardService {
  /** Null for what is no volume of the theme. */
  getGroupState(themeId: string, groupId: string): CollectionGroupState | null {
    const volume = getCollectionBook().getVolume(themeId, groupId);
    if (!volume) return null;
    const reward = rewardOfVolume(volume);
    return {
      unlockedCount: countDiscovered(volume.dishIds),
      totalCount: volume.dishIds.length,
      isComplete: reward.isComplete,
      ...stateOf(reward),
    };
  }

  getCategoryState(themeTypeId: string): CollectionCategoryState | null {
    const type = getCollectionBook().getType(themeTypeId);
    return type ? stateOf(rewardOfType(type)) : null;
  }

  async claim(themeId: string, groupId: string): Promise<CollectionClaimResult> {
    const volume = getCollectionBook().getVolume(themeId, groupId);
    return pay(volume && rewardOfVolume(volume));
  }

  async claimCategory(themeTypeId: string): Promise<CollectionClaimResult> {
    const type = getCollectionBook().getType(themeTypeId);
    return pay(type && rewardOfType(type));
  }
}

export function countDiscovered(dishIds: readonly string[]): number {
  const { discoveryModel } = GameDataManager.instance;
  return dishIds.reduce((count, id) => (discoveryModel.has(id) ? count + 1 : count), 0);
}

export function isThemeComplete(themeId: string): boolean {
  const volumes = getCollectionBook().getVolumesOf(themeId);
  return isComplete(volumes.flatMap(({ isSupplement, dishIds }) => (isSupplement ? [] : dishIds)));
}

const isComplete = (dishIds: readonly string[]) => dishIds.length > 0 && countDiscovered(dishIds) === dishIds.length;

const rewardOfVolume = ({ id, rewardId, dishIds }: CollectionVolume): BookReward => ({
  list: 'claimed_collection_group_ids',
  id,
  rewardId,
  isComplete: isComplete(dishIds),
});

function rewardOfType({ id, categoryId, rewardId }: CollectionType): BookReward {
  const themes = getCollectionBook().getThemesOf(id);
  return {
    list: 'claimed_collection_category_ids',
    id: categoryId,
    rewardId,
    isComplete: themes.length > 0 && themes.every((theme) => isThemeComplete(theme.id)),
  };
}

const isClaimed = ({ list, id }: BookReward) => GameDataManager.instance.collectionData.getData()[list].includes(id);

const rowOf = ({ rewardId }: BookReward) => AppRuntime.getConfigRuntime().gameplayConfigRepo.getRewardById(rewardId);

function stateOf(reward: BookReward): CollectionCategoryState {
  const claimed = isClaimed(reward);
  return {
    displayText: rowOf(reward)?.display_text ?? '',
    isClaimed: claimed,
    isClaimable: reward.isComplete && !claimed,
  };
}

/** The coins and the note of the claim are saved together or not at all. */
function pay(reward: BookReward | undefined): CollectionClaimResult {
  const refuse = (reason: CollectionClaimRefusal) => ({ ok: false, reason }) as const;
  const amount = reward ? toNonNegativeInteger(rowOf(reward)?.soft_currency) : 0;
  if (!reward || amount < 1) return refuse('reward_not_configured');
  const { list, id } = reward;
  const key = `${list}:${id}`;
  if (claiming.has(key)) return refuse('claiming');
  if (isClaimed(reward)) return refuse('already_claimed');
  if (!reward.isComplete) return refuse('incomplete');

  const data = GameDataManager.instance;
  const record = data.collectionData.getData();
  const next: CollectionRecord = { ...record, [list]: [...record[list], id] };
  claiming.add(key);
  try {
    const coins = { currencyId: COINS, delta: amount };
    data.commitCurrencyAndCommonData([coins], 'collection', JSON.stringify(next));
    data.collectionData.load(next);
  } catch (error) {
    AppRuntime.getDebugRuntime().logger.child('Collection').warn('reward not saved', { id, error });
    return refuse('storage_failed');
  } finally {
    claiming.delete(key);
  }
  EventManager.emit(GameEvent.COLLECTION_REWARD_CLAIMED, {});
  return { ok: true, amount };
}
