import { readFeatureRecord, writeFeatureRecord } from '../../../data/ExtensionSectionStore';
import { GameDataManager } from '../../../data/GameDataManager';
import { SAVE_FAILED_MESSAGE, tryChange } from '../../../data/tryChange';
import { FunnelTelemetryService } from '../../../debug/FunnelTelemetryService';
import { normalizeStringList, toTrimmedText } from '../../../model/records';
import { viewToday } from '../../shared/barClock';
import { discoveredIds, isStillKnown } from '../../shared/barPlayer';
import { findDishContext, findElement } from '../../shared/barTables';
import { type FeatureActionResult, payReward } from '../../shared/claims';
import { createChangeListeners } from '../../shared/createChangeListeners';
import { getBlackboardBoostPercent, getBlackboardHotSaleCoins } from '../../shared/EconomyPolicyV11';
import {
  BLACKBOARD_MAX_DISHES,
  type BlackboardFitResult,
  buildDailyTrends,
  evaluateBlackboardFit,
  recommendDishes,
} from './blackboardTrends';

const SECTION = 'streetBlackboard';
const HOT_SALE_ADVERT_ID = 'ad_blackboard_hot_sale';

export interface StreetBlackboardState {
  /** The journal's date text. */
  dayKey: string;
  selectedDishIds: string[];
  /** Empty until today's hot sale is claimed. */
  hotSaleClaimedDayKey: string;
}

export interface StreetBlackboardSnapshot extends BlackboardFitResult {
  dayKey: string;
  selectedDishIds: string[];
  /** What the stars add to the coins of the idle income. */
  boostPercent: number;
  hotSaleCoins: number;
  hotSaleClaimedToday: boolean;
}

export interface HotSaleResult extends FeatureActionResult {
  coins: number;
  fitStars: number;
}

const { onChange, notifyChange } = createChangeListeners();

/** The drinks that the player features for a day, and how well they fit the day's trends. */
export const StreetBlackboardService = {
  onChange,
  notifyChange,
  loadState,
  saveState,
  buildDailyTrends,
  evaluateBlackboardFit,
  getSnapshot,
  getTodayFitStars: () => getSnapshot().fitStars,
  getUnlockedDishIds,
  setSelectedDishes,
  autoRecommendAndSave,
  claimHotSaleAdReward,
};

/** The blackboard starts blank every day. */
function loadState(): StreetBlackboardState {
  const stored = readFeatureRecord(SECTION);
  const { dayKey, today } = viewToday(stored);
  return {
    dayKey,
    selectedDishIds: cleanSelection(today.selectedDishIds),
    hotSaleClaimedDayKey: toTrimmedText(stored.hotSaleClaimedDayKey) === dayKey ? dayKey : '',
  };
}

function saveState(state: StreetBlackboardState): void {
  const isStored = writeFeatureRecord(SECTION, state);
  if (isStored) GameDataManager.instance.afterCommit(notifyChange);
}

function getSnapshot(): StreetBlackboardSnapshot {
  const { dayKey, selectedDishIds, hotSaleClaimedDayKey } = loadState();
  const fit = evaluateBlackboardFit(selectedDishIds);
  return {
    ...fit,
    dayKey,
    selectedDishIds,
    boostPercent: getBlackboardBoostPercent(fit.fitStars),
    hotSaleCoins: getBlackboardHotSaleCoins(fit.fitStars),
    hotSaleClaimedToday: hotSaleClaimedDayKey === dayKey,
  };
}

/** The drinks that may be featured, in the order of their discovery. */
function getUnlockedDishIds(): string[] {
  return discoveredIds().filter((id) => {
    const element = findElement(id);
    return element && !(element.purchasable > 0) && (element.category === 'dish' || findDishContext(id));
  });
}

function setSelectedDishes(dishIds: readonly string[]): StreetBlackboardSnapshot {
  saveState({ ...loadState(), selectedDishIds: cleanSelection(dishIds) });
  return getSnapshot();
}

function autoRecommendAndSave(candidateIds: readonly string[] = getUnlockedDishIds()): StreetBlackboardSnapshot {
  return setSelectedDishes(recommendDishes(candidateIds));
}

/** After the advert, once a day. The coins follow the stars of this moment. */
function claimHotSaleAdReward(): HotSaleResult {
  const refuse = (message: string) => ({ ok: false, coins: 0, fitStars: 0, message });
  const { dayKey, fitStars, hotSaleCoins: coins, hotSaleClaimedToday } = getSnapshot();
  if (hotSaleClaimedToday) return refuse('今天的热卖爆发红利已经领过啦~');
  if (coins === 0) return refuse('请先上架至少 3 款主推饮品并达成 1 星以上契合~');
  const result = tryChange(() => {
    saveState({ ...loadState(), hotSaleClaimedDayKey: dayKey });
    payReward({ coins });
    return { ok: true, coins, fitStars, message: `热卖爆发结算成功！主推 ${fitStars} 星红利 +${coins} 金币` };
  }, refuse(SAVE_FAILED_MESSAGE));
  if (result.ok) FunnelTelemetryService.recordAdView(HOT_SALE_ADVERT_ID);
  return result;
}

function cleanSelection(dishIds: unknown): string[] {
  return normalizeStringList(dishIds).filter(isStillKnown).slice(0, BLACKBOARD_MAX_DISHES);
}
