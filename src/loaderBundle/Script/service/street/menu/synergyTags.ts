import { GameDataManager } from '../../../data/GameDataManager';
import { getShopIncome } from '../currentIncome';
import { getStreetConfig, type OpenShop } from '../openShops';
import { getServedDishIds } from './menuSlots';

/** "ready": both halves of a pair can be placed here. "partner_locked": one is undiscovered or served elsewhere. */
export type SynergyStatus = 'ready' | 'active' | 'partner_locked';

/** A drink of several pairs shows the first of these that it has. */
const STRONGEST_FIRST: readonly SynergyStatus[] = ['ready', 'active', 'partner_locked'];

/** The status of every drink at hand that belongs to one of the shop's pairs, in the order of the pairs. */
export function getSynergyStatuses(shop: OpenShop): Map<string, SynergyStatus> {
  const { discoveryModel } = GameDataManager.instance;
  const servedElsewhere = getServedDishIds(shop.id);
  const { activeSynergyIds } = getShopIncome(shop.id);
  const statuses = new Map<string, SynergyStatus>();
  for (const { synergy_id, dish_a_id, dish_b_id } of getStreetConfig().getShopSynergies(shop.id)) {
    const atHand = [dish_a_id, dish_b_id].filter((id) => discoveryModel.has(id) && !servedElsewhere.has(id));
    const waiting = atHand.length === 2 ? 'ready' : 'partner_locked';
    const status = activeSynergyIds.includes(synergy_id) ? 'active' : waiting;
    for (const dishId of atHand) {
      statuses.set(dishId, STRONGEST_FIRST.find((known) => known === status || known === statuses.get(dishId))!);
    }
  }
  return statuses;
}
