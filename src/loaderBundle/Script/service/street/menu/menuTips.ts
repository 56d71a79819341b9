/*
 * Words the messages that the menu shows: why a drink cannot be placed, what an edit changes in
 * fame per hour, and what a pair brings. The functions only build text from the rows, ids and
 * numbers given to them, with shared helpers for quoting drinks and naming pairs, so the decision
 * which message fits stays with the caller.
 */
import { BP_PER_PERCENT } from '../../../common/basisPoints';
import type { FoodStreetSynergyRow } from '../../../config/ConfigTypes';
import type { MenuSlotType } from '../../../model/FoodStreetMenuValidator';
import { elementName } from '../../shared/barTables';
import type { OpenShop } from '../openShops';

export const ALREADY_SERVED_TIP = '该饮品已在本店或其他店铺上架，请先点击下架再调整';
export const MENU_FULL_TIP = '招牌位和配套位都已放满，点击上方已上架饮品可先下架';

const nameOfShop = ({ row }: OpenShop) => row.shop_name || '本店';
const quote = (dishIds: readonly string[], between = '、') =>
  dishIds.map((id) => `【${elementName(id)}】`).join(between);

/**
 * A pair without a name in the table is shown by its id.
 */
export const synergyName = (synergy: FoodStreetSynergyRow) => synergy.synergy_name || synergy.synergy_id;

export function emptySlotTip(shop: OpenShop, slotType: MenuSlotType): string {
  return slotType === 'signature'
    ? `【招牌位】点击下方「${nameOfShop(shop)}」专属饮品即可上架（其他饮品只能放配套位）`
    : '【配套位】点击下方任意已解锁且未在其他店上架的饮品即可放入';
}

export function supportFullTip(shop: OpenShop): string {
  return `配套位已放满！剩余「招牌」位只能放${nameOfShop(shop)}专属风格饮品`;
}

export function incomeChangeTip(change: number): string {
  // A negative number brings its own minus, so only the plus is added: -14 stays "-14", and 0
  // reads "+0".
  return `每小时口碑${change >= 0 ? '+' : ''}${change}`;
}

/** Empty for a pair that is incomplete in the table, or worth nothing. */
export function activeSynergyTip(synergy: FoodStreetSynergyRow): string {
  const { dish_a_id, dish_b_id, bonus_bp } = synergy;
  if (!dish_a_id || !dish_b_id || bonus_bp === 0) return '';
  // The bonus is stored in basis points, so 1550 reads as 15.5%.
  return `同时上架${quote([dish_a_id, dish_b_id], '和')}，激活“${synergyName(synergy)}”，本店每小时口碑+${bonus_bp / BP_PER_PERCENT}%。`;
}

export function cannotPlaceTip(undiscovered: readonly string[], servedElsewhere: readonly string[]): string {
  // Both reasons can hold at once, one for each half of a pair. An empty list yields `false`,
  // which is filtered out before joining.
  const reasons = [
    undiscovered.length > 0 && `${quote(undiscovered)}尚未解锁`,
    servedElsewhere.length > 0 && `${quote(servedElsewhere)}已在其他店铺上架`,
  ];
  return `无法快捷放置：${reasons.filter(Boolean).join('；')}`;
}

export function noRoomTip(dishIds: readonly string[]): string {
  return `空槽不足，可先点击上方已上架饮品下架，再点羁绊快捷放入${quote(dishIds)}`;
}

export function placedTip(
  synergy: FoodStreetSynergyRow,
  placed: readonly string[],
  isComplete: boolean,
  change: number,
): string {
  const [names, name, income] = [quote(placed, ''), synergyName(synergy), incomeChangeTip(change)];
  return isComplete
    ? `★ 已快捷放置${names}，激活「${name}」（${income}）`
    : `已快捷放置${names}（${income}），待补齐另一半激活「${name}」`;
}
