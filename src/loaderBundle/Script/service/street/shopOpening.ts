import { GameDataManager } from '../../data/GameDataManager';
import { getCollectionBook } from '../collection/CollectionBook';
import { CollectionRewardService } from '../collection/CollectionRewardService';
import { changeStreet, type StreetResult, settleAtOldRate } from './changeStreet';
import { getOpenShopIds, getStreetConfig, getStreetRecord } from './openShops';

/** Discovered elements with which any one shop can be the first. */
const FOOD_STREET_FIRST_SHOP_DISCOVERY_THRESHOLD = 12;

export interface FoodStreetOpeningProgress {
  /** No shop is open yet: discovered elements count, not the completed volumes of the shop's theme. */
  isFirstShopBonus: boolean;
  completedCount: number;
  requiredCount: number;
  isComplete: boolean;
}

/** Null for a shop that is open already, or that nothing could open. */
export function getShopOpeningProgress(shopId: string): FoodStreetOpeningProgress | null {
  const shop = getStreetConfig().getShopById(shopId);
  if (!shop?.theme_id || getStreetRecord().shops[shop.shop_id]) return null;
  const isFirstShopBonus = getOpenShopIds().length === 0;
  if (!isFirstShopBonus && getCollectionBook().getVolumesOf(shop.theme_id).length === 0) return null;
  const [completedCount, requiredCount] = isFirstShopBonus
    ? [GameDataManager.instance.discoveryModel.count, FOOD_STREET_FIRST_SHOP_DISCOVERY_THRESHOLD]
    : [countCompleteVolumes(shop.theme_id), Math.max(1, shop.unlock_completed_groups)];
  return { isFirstShopBonus, completedCount, requiredCount, isComplete: completedCount >= requiredCount };
}

/** As the collection book counts them. */
export function countCompleteVolumes(themeId: string): number {
  const rewards = new CollectionRewardService();
  const volumes = getCollectionBook().getVolumesOf(themeId);
  return volumes.filter(({ id, isSupplement }) => !isSupplement && rewards.getGroupState(themeId, id)?.isComplete)
    .length;
}

/** Opening is free: the condition is the whole price. */
export function openShop(shopId: string): StreetResult {
  return changeStreet((record) => {
    if (!getShopOpeningProgress(shopId)?.isComplete) return null;
    const shops = { ...record.shops, [shopId.trim()]: { level: 1, projects: {} } };
    return { record: { ...record, shops, idle: settleAtOldRate() }, answer: {} };
  });
}
