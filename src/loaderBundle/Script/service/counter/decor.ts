import { GameDataManager } from '../../data/GameDataManager';
import { SAVE_FAILED_MESSAGE } from '../../data/tryChange';
import { COINS } from '../../model/currencyIds';
import { toNonNegativeInteger } from '../../model/records';
import { loadedPlayer } from '../shared/barPlayer';
import type { FeatureActionResult } from '../shared/claims';
import { commitCounterState, loadCounterState, type Phase2BarState } from './counterState';
import {
  BAR_COMFORT_TIERS,
  BAR_DECOR_CATALOG,
  type ComfortTier,
  type DecorItem,
  type DecorSlot,
  findDecor,
} from './decorCatalog';

const NO_SUCH_DECOR = '未找到该吧台摆件';

export interface DecorSummary {
  /** Of all that is owned, on the bar or not. */
  comfortScore: number;
  orderCoinBonusPercent: number;
  nextTier: ComfortTier | null;
  currentCoins: number;
  ownedIds: string[];
  equippedBySlot: Phase2BarState['equippedDecorBySlot'];
}

export function getDecorCatalog(slot?: DecorSlot): DecorItem[] {
  return BAR_DECOR_CATALOG.filter((item) => !slot || item.slot === slot);
}

function getComfortBonusPercent(comfortScore: number): number {
  return BAR_COMFORT_TIERS.filter((tier) => tier.comfort <= comfortScore).at(-1)?.bonusPercent ?? 0;
}

function getNextComfortTier(comfortScore: number): ComfortTier | null {
  return BAR_COMFORT_TIERS.find((tier) => tier.comfort > comfortScore) ?? null;
}

export function getDecorSummary(state = loadCounterState()): DecorSummary {
  const comfortScore = state.ownedDecorIds.reduce((sum, id) => sum + (findDecor(id)?.comfort ?? 0), 0);
  return {
    comfortScore,
    orderCoinBonusPercent: getComfortBonusPercent(comfortScore),
    nextTier: getNextComfortTier(comfortScore),
    currentCoins: toNonNegativeInteger(loadedPlayer()?.getCurrency(COINS)),
    ownedIds: [...state.ownedDecorIds],
    equippedBySlot: { ...state.equippedDecorBySlot },
  };
}

export function getOrderRewardCoinsWithDecor(baseCoins: number, state = loadCounterState()): number {
  return Math.max(1, Math.round((baseCoins * (100 + getDecorSummary(state).orderCoinBonusPercent)) / 100));
}

/** What is bought goes onto the bar at once. */
export function purchaseDecor(decorId: string): FeatureActionResult & { summary: DecorSummary } {
  const item = findDecor(decorId.trim());
  const state = loadCounterState();
  const before = getDecorSummary(state);
  const refuse = (message: string) => ({ ok: false, message, summary: before });
  if (!item) return refuse(NO_SUCH_DECOR);
  const { id, slot, name, price, comfort } = item;
  if (state.ownedDecorIds.includes(id)) return refuse(`已拥有【${name}】，可直接点击摆放`);
  if (before.currentCoins < price) return refuse(`金币不足！需要 ${price} 金币（当前 ${before.currentCoins} 金币）`);
  state.ownedDecorIds.push(id);
  state.equippedDecorBySlot[slot] = id;
  if (!commitCounterState(state, () => takeCoins(price))) return refuse('金币扣除失败，请稍后重试');
  const summary = getDecorSummary(state);
  return { ok: true, message: `购入并摆上【${name}】！舒适度 +${comfort}（现 ${summary.comfortScore}）`, summary };
}

export function toggleEquipDecor(decorId: string): FeatureActionResult & { equipped: boolean } {
  const item = findDecor(decorId.trim());
  const state = loadCounterState();
  if (!item) return { ok: false, equipped: false, message: NO_SUCH_DECOR };
  if (!state.ownedDecorIds.includes(item.id)) return { ok: false, equipped: false, message: '需先购买该摆件后再摆放' };
  const equipped = state.equippedDecorBySlot[item.slot] !== item.id;
  if (equipped) state.equippedDecorBySlot[item.slot] = item.id;
  else delete state.equippedDecorBySlot[item.slot];
  if (!commitCounterState(state)) return { ok: false, equipped: !equipped, message: SAVE_FAILED_MESSAGE };
  return { ok: true, equipped, message: equipped ? `已在吧台摆出【${item.name}】！` : `已收起【${item.name}】` };
}

function takeCoins(price: number): void {
  if (!GameDataManager.instance.consumeCurrency(COINS, price)) throw new Error('insufficient_currency');
  GameDataManager.instance.savePlayerState();
}
