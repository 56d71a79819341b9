import { SAVE_FAILED_MESSAGE } from '../../data/tryChange';
import { getAdRuleInfo, recordDailyAdWatched } from '../shared/adQuota';
import { saveUnasked } from '../shared/barPlayer';
import type { FeatureActionResult } from '../shared/claims';
import {
  type CounterOrder,
  commitCounterState,
  loadCounterState,
  type Phase2BarState,
  saveCounterState,
} from './counterState';
import { criteriaSignature, generateCraftableOrder } from './orderGeneration';
import { hasCraftableMatchForOrder } from './orderMatching';

const COUNTER_ORDER_BASE_DAILY_LIMIT = 5;
const COUNTER_ORDER_AD_EXTRA_LIMIT = 2;
const COUNTER_ORDER_FREE_REROLL_LIMIT = 1;
export const EXTRA_ORDER_AD = 'ad_counter_order_extra';

/** The order is the one on the counter afterwards. */
type OrderResult = FeatureActionResult & { order: CounterOrder | null };

export function getTotalDailyOrderLimit(state = loadCounterState()): number {
  return COUNTER_ORDER_BASE_DAILY_LIMIT + Math.min(COUNTER_ORDER_AD_EXTRA_LIMIT, state.dailyExtraOrderAds);
}

export function getRemainingOrdersToday(state = loadCounterState()): number {
  return Math.max(0, getTotalDailyOrderLimit(state) - state.completedOrdersToday);
}

export function getRemainingOrderRerolls(state = loadCounterState()): number {
  return Math.max(0, COUNTER_ORDER_FREE_REROLL_LIMIT - state.dailyRerollCount);
}

export function getRemainingExtraOrderAds(state = loadCounterState()): number {
  const { remainingToday } = getAdRuleInfo(EXTRA_ORDER_AD);
  return Math.max(0, Math.min(remainingToday, COUNTER_ORDER_AD_EXTRA_LIMIT - state.dailyExtraOrderAds));
}

/** The next guest, who asks for something else than the one on the counter. */
export function nextOrder({
  dayKey,
  completedOrdersToday,
  dailyRerollCount,
  activeOrder,
}: Phase2BarState): CounterOrder | null {
  return generateCraftableOrder(
    dayKey,
    completedOrdersToday,
    dailyRerollCount,
    criteriaSignature(activeOrder?.criteria),
  );
}

/** The order on the counter; a new one when there is none that the player can make. Views ask while they draw, so it saves silently. */
export function ensureActiveOrder(): CounterOrder | null {
  const state = loadCounterState();
  const keep = (activeOrder: CounterOrder | null) => {
    saveUnasked(() => saveCounterState({ ...state, activeOrder }, true));
    return activeOrder;
  };
  if (getRemainingOrdersToday(state) === 0) return state.activeOrder && keep(null);
  if (state.activeOrder && hasCraftableMatchForOrder(state.activeOrder)) return state.activeOrder;
  const order = nextOrder(state);
  return order && keep(order);
}

export function rerollActiveOrder(): OrderResult {
  const state = loadCounterState();
  const refuse = (message: string) => ({ ok: false, order: state.activeOrder, message });
  if (getRemainingOrdersToday(state) === 0) {
    return { ok: false, order: null, message: '今日暗号接单额度已用完，看广告加单或明天再来~' };
  }
  if (getRemainingOrderRerolls(state) === 0) return refuse('今日免费换单次数已用完');
  const rerolled = { ...state, dailyRerollCount: state.dailyRerollCount + 1 };
  const order = nextOrder(rerolled);
  if (!order) return refuse('暂无更多可接暗号单');
  if (!commitCounterState({ ...rerolled, activeOrder: order })) return refuse(SAVE_FAILED_MESSAGE);
  return { ok: true, order, message: '已为你请来下一位客人点单！' };
}

/** After an advert was watched to its end: one more order today. */
export function grantExtraOrderAd(): OrderResult {
  const state = loadCounterState();
  const refuse = (message: string) => ({ ok: false, order: state.activeOrder, message });
  if (getRemainingExtraOrderAds(state) === 0) return refuse('今日加急接单次数已用完~');
  const order = state.activeOrder ?? nextOrder(state);
  const extended = { ...state, dailyExtraOrderAds: state.dailyExtraOrderAds + 1, activeOrder: order };
  if (!commitCounterState(extended, () => recordDailyAdWatched(EXTRA_ORDER_AD))) return refuse(SAVE_FAILED_MESSAGE);
  return { ok: true, order, message: '加急灯亮起！今日暗号接单上限 +1！' };
}
