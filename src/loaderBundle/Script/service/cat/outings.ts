import { formatWait } from '../../common/formatTime';
import { MINUTE_MS } from '../../common/timeUnits';
import { SAVE_FAILED_MESSAGE, tryChange } from '../../data/tryChange';
import { recordDailyAdWatched } from '../shared/adQuota';
import { getNowMs } from '../shared/barClock';
import type { FeatureActionResult } from '../shared/claims';
import { perksOf } from './catPerks';
import { comeHome, loadCatState, type ShopCatState, saveCatState, trySaveCatState } from './catState';
import { generateClueScrap } from './generateClueScrap';

/** So many outings of a day are energetic and short. */
const SHOP_CAT_DAILY_OUTING_LIMIT = 3;

export const TREAT_AD = 'ad_shop_cat_treat';
export const INSTANT_RETURN_AD = 'ad_shop_cat_instant_return';

export interface CatOutingResult extends FeatureActionResult {
  state: ShopCatState;
}

export function getTotalEnergeticQuota(cat = loadCatState()): number {
  return SHOP_CAT_DAILY_OUTING_LIMIT + cat.bonusOutingQuota;
}

export function getRemainingEnergeticOutings(cat = loadCatState()): number {
  return Math.max(0, getTotalEnergeticQuota(cat) - cat.dailyOutingCount);
}

/** A treat brings the bounty back, but not the speed. */
export function isNextOutingShort(cat: ShopCatState): boolean {
  return cat.dailyOutingCount < SHOP_CAT_DAILY_OUTING_LIMIT;
}

/** She sniffs the drink and leaves. A clue that she had brought before is given up. */
export function startOuting(drink: { id: string; name: string }): CatOutingResult {
  const before = loadCatState();
  const refuse = (message: string) => ({ ok: false, message, state: before });
  if (before.status === 'outing') return refuse('奶盖正在街角寻宝中，稍等它回来哦~');
  const perks = perksOf(before);
  const isEnergetic = getRemainingEnergeticOutings(before) > 0;
  const clue = generateClueScrap(drink.id, isEnergetic, perks, before.dailyOutingCount === 0);
  if (!clue) return refuse('太厉害啦！图鉴里的饮品已经全部集齐，奶盖甘拜下风~');

  const state: ShopCatState = {
    ...before,
    dailyOutingCount: before.dailyOutingCount + 1,
    status: 'outing',
    outingStartedAt: getNowMs(),
    outingDurationMs: isNextOutingShort(before) ? perks.energeticDurationMs : perks.strollDurationMs,
    sniffedDrinkId: drink.id,
    sniffedDrinkName: drink.name || drink.id,
    clue,
  };
  if (!trySaveCatState(state)) return refuse(SAVE_FAILED_MESSAGE);
  const time = formatMinutes(state.outingDurationMs);
  const way = isEnergetic
    ? `元气满满地溜出门寻宝啦（约${time}带回爪印配方）！`
    : `慢悠悠出门自由溜达啦（约${time}带回灵感纸条）~`;
  return { ok: true, message: `奶盖闻了闻【${state.sniffedDrinkName}】，${way}`, state };
}

/** After a watched advert: one more energetic outing, however many strolls went before. null when not stored. */
export function grantAdEnergeticOuting(): ShopCatState | null {
  const cat = loadCatState();
  cat.bonusOutingQuota = Math.max(getTotalEnergeticQuota(cat), cat.dailyOutingCount) - SHOP_CAT_DAILY_OUTING_LIMIT + 1;
  return saveWithAdvert(cat, TREAT_AD);
}

/** After a watched advert: she is back at once, unless she already is. null when not stored. */
export function instantReturnOuting(): ShopCatState | null {
  const cat = loadCatState();
  if (cat.status !== 'outing') return cat;
  // The record reads as if her time had run out a second ago; a start of 0 would count as lost.
  cat.outingStartedAt = Math.max(1, getNowMs() - cat.outingDurationMs - 1_000);
  comeHome(cat);
  return saveWithAdvert(cat, INSTANT_RETURN_AD);
}

/** "02:41"; a second that has begun counts. */
export function formatCountdown(ms: number): string {
  return formatWait(Math.max(0, Math.ceil(ms / 1_000)));
}

export function formatMinutes(ms: number): string {
  return `${Math.max(1, Math.round(ms / MINUTE_MS))}分钟`;
}

function saveWithAdvert(cat: ShopCatState, ruleId: typeof TREAT_AD | typeof INSTANT_RETURN_AD): ShopCatState | null {
  return tryChange(() => {
    recordDailyAdWatched(ruleId);
    saveCatState(cat);
    return cat;
  }, null);
}
