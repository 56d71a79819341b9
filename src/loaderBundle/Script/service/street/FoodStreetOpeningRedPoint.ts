import { getCollectionBook } from '../collection/CollectionBook';
import { countDiscoveries } from '../shared/barPlayer';
import { isIdleCapFull, previewIdleIncome } from './currentIncome';
import { findFreeSlot, getServedDishIds, isServableDish } from './menu/menuSlots';
import { findOpenShop, getOpenShopIds, getStreetConfig } from './openShops';
import { getProjectStates } from './projects';
import { countCompleteVolumes, type FoodStreetOpeningProgress, getShopOpeningProgress } from './shopOpening';
import { getShopUpgradeState } from './shopUpgrade';

/** Discovered elements from which the bar shows the way to the street, before any shop can open. */
export const FOOD_STREET_ENTRANCE_DISCOVERY_THRESHOLD = 5;

/** The three tabs of a shop. */
export interface FoodStreetShopActionRedPointState {
  operation: boolean;
  construction: boolean;
  upgrade: boolean;
}

const NO_ACTIONS: FoodStreetShopActionRedPointState = { operation: false, construction: false, upgrade: false };

/** Where on the street there is something to do. Screens poll it, also before a save is loaded: it never throws. */
export class FoodStreetOpeningRedPoint {
  getDiscoveryCount(): number {
    return countDiscoveries();
  }

  hasOpenedAnyShop(): boolean {
    return orElse(false, () => getOpenShopIds().length > 0);
  }

  getShopOpeningProgress(shopId: string): FoodStreetOpeningProgress | null {
    return orElse(null, () => getShopOpeningProgress(shopId));
  }

  /** The shop can be opened now. */
  hasShopRedPoint(shopId: string): boolean {
    return this.getShopOpeningProgress(shopId)?.isComplete ?? false;
  }

  hasEntranceRedPoint(): boolean {
    return someShop((shopId) => this.hasShopRedPoint(shopId));
  }

  /** The idle time has reached its cap, whether or not anything was earned. */
  hasIncomeRedPoint(nowMs: number): boolean {
    return orElse(false, () => this.hasOpenedAnyShop() && isIdleCapFull(previewIdleIncome(nowMs)));
  }

  getShopActionRedPointState(shopId: string): FoodStreetShopActionRedPointState {
    return orElse(NO_ACTIONS, () => {
      if (!getStreetConfig().isEnabled()) return NO_ACTIONS;
      return {
        operation: this.hasConfigurableDishSlot(shopId),
        construction: this.hasConstructionUpgrade(shopId),
        upgrade: this.hasShopUpgrade(shopId),
      };
    });
  }

  hasShopEntryRedPoint(shopId: string): boolean {
    return this.hasShopRedPoint(shopId) || this.hasShopAction(shopId);
  }

  hasAnyShopActionRedPoint(): boolean {
    return someShop((shopId) => this.hasShopAction(shopId));
  }

  hasAnyRedPoint(nowMs: number): boolean {
    return this.hasEntranceRedPoint() || this.hasIncomeRedPoint(nowMs) || this.hasAnyShopActionRedPoint();
  }

  /** Only drinks of the shop's own theme count, although its support slots take any. */
  hasConfigurableDishSlot(shopId: string): boolean {
    const shop = findOpenShop(shopId);
    if (!shop) return false;
    const served = getServedDishIds();
    return getCollectionBook()
      .getDishesOf(shop.row.theme_id)
      .some((dishId) => findFreeSlot(shop, dishId) && !served.has(dishId) && isServableDish(dishId));
  }

  hasConstructionUpgrade(shopId: string): boolean {
    const shop = findOpenShop(shopId);
    return shop !== null && getProjectStates(shop).some(({ canUpgrade }) => canUpgrade);
  }

  hasShopUpgrade(shopId: string): boolean {
    return getShopUpgradeState(shopId, countCompleteVolumes)?.canUpgrade ?? false;
  }

  private hasShopAction(shopId: string): boolean {
    return Object.values(this.getShopActionRedPointState(shopId)).includes(true);
  }
}

function someShop(isWanted: (shopId: string) => boolean): boolean {
  return orElse(false, () => getStreetConfig().getShopIds().some(isWanted));
}

function orElse<T>(negative: T, ask: () => T): T {
  try {
    return ask();
  } catch {
    return negative;
  }
}
