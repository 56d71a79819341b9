import { clamp } from '../../common/clamp';
import { HOUR_MS } from '../../common/timeUnits';
import type { FoodStreetConfigRepo } from '../../config/FoodStreetConfigRepo';
import type { FoodStreetIdleState, FoodStreetRecord } from '../../model/FoodStreetData';
import { copyMap, emptyMap, toNonNegativeInteger } from '../../model/records';
import { getActiveAdvisorSpecs, getCombinedStreetIncomeBonusPercent } from '../journal/advisors';
import {
  calculateShopIncome,
  type DishFilter,
  type FoodStreetShopIncomeBreakdown,
  type IncomeElementLookup,
  type IncomeSources,
  NO_SHOP_INCOME,
} from './shopIncome';
import { evaluateStreetCombos } from './week/streetCombos';

export interface FoodStreetIncomeSummary {
  /** An entry for every open shop that is enabled. */
  shopResults: Readonly<Record<string, FoodStreetShopIncomeBreakdown>>;
  /** The street's fame per hour, with the advisors and the combos. */
  totalIncome: number;
}

export interface FoodStreetIdlePreview {
  hourlyIncome: number;
  capMs: number;
  elapsedMs: number;
  /** Settled up to the time that was asked for. */
  idle: FoodStreetIdleState;
}

/** The last summary. Screens ask every second; each save gives a new record, so its identity says when to count again. */
let cached: { keys: readonly unknown[]; summary: FoodStreetIncomeSummary } | null = null;

/**
 * What a street earns by the hour, and what has come together while the player was away. Nothing here saves. For the
 * player's own street `currentIncome.ts` names the record and the tables; only the party brings another lookup.
 */
export class FoodStreetIncome {
  /** With a dish filter the cache is left alone. */
  static getIncomeSummary(
    record: FoodStreetRecord,
    config: FoodStreetConfigRepo,
    elements: IncomeElementLookup,
    dishFilter?: DishFilter,
  ): FoodStreetIncomeSummary {
    const summarize = () => summarizeStreet(record, { config, elements, dishFilter });
    if (dishFilter) return summarize();

    const advisorIds = getActiveAdvisorSpecs().map(({ guestId }) => guestId);
    const keys = [record, config, elements, advisorIds.join('+'), evaluateStreetCombos(record).signature];
    if (!cached?.keys.every((key, index) => key === keys[index])) cached = { keys, summary: summarize() };
    return cached.summary;
  }

  static getHourlyIncome(
    record: FoodStreetRecord,
    config: FoodStreetConfigRepo,
    elements: IncomeElementLookup,
    dishFilter?: DishFilter,
  ): number {
    return FoodStreetIncome.getIncomeSummary(record, config, elements, dishFilter).totalIncome;
  }

  static getShopHourlyIncomeBreakdown(
    record: FoodStreetRecord,
    shopId: string,
    config: FoodStreetConfigRepo,
    elements: IncomeElementLookup,
    dishFilter?: DishFilter,
  ): FoodStreetShopIncomeBreakdown {
    const { shopResults } = FoodStreetIncome.getIncomeSummary(record, config, elements, dishFilter);
    return shopResults[shopId.trim()] ?? NO_SHOP_INCOME;
  }

  /** The summary after a change to one shop. */
  static calculateMenuChangeSummary(
    record: FoodStreetRecord,
    changed: FoodStreetRecord,
    shopId: string,
    config: FoodStreetConfigRepo,
    elements: IncomeElementLookup,
  ): FoodStreetIncomeSummary {
    const { shopResults } = FoodStreetIncome.getIncomeSummary(record, config, elements);
    const after = calculateShopIncome(changed, shopId, { config, elements });
    return withStreetBonus(changed, Object.assign(copyMap(shopResults), { [shopId]: after }));
  }

  /** Charges the present rate to all the time since the last settlement: whoever changes the rate settles first. */
  static preview(
    record: FoodStreetRecord,
    nowMs: number,
    config: FoodStreetConfigRepo,
    elements: IncomeElementLookup,
    dishFilter?: DishFilter,
  ): FoodStreetIdlePreview {
    const hourlyIncome = FoodStreetIncome.getHourlyIncome(record, config, elements, dishFilter);
    const capMs = config.getIdleCapMs(record.idle.cap);
    const idle = FoodStreetIncome.settleIdle(record.idle, hourlyIncome, nowMs, capMs);
    return { hourlyIncome, capMs, elapsedMs: idle.elapsed, idle };
  }

  /** The first settlement only stamps the time. Time fills the cap also while nothing is earned. */
  static settleIdle(
    idle: FoodStreetIdleState,
    hourlyIncome: number,
    nowMs: number,
    capMs: number,
  ): FoodStreetIdleState {
    const time = toNonNegativeInteger(nowMs);
    const elapsed = Math.min(capMs, idle.elapsed);
    if (idle.time === 0) return { ...idle, elapsed, time };
    const countedMs = clamp(time - idle.time, 0, capMs - elapsed);
    const settled = { ...idle, elapsed: elapsed + countedMs, time };
    if (hourlyIncome === 0) return settled;
    const earned = hourlyIncome * countedMs + idle.remainder;
    return { ...settled, amount: idle.amount + Math.floor(earned / HOUR_MS), remainder: earned % HOUR_MS };
  }
}

/** Shops in the order of their ids: a drink on two menus counts for the first. */
function summarizeStreet(record: FoodStreetRecord, sources: IncomeSources): FoodStreetIncomeSummary {
  const shopResults = emptyMap<FoodStreetShopIncomeBreakdown>();
  const counted = new Set<string>();
  for (const shopId of Object.keys(record.shops).sort()) {
    if (!sources.config.isShopEnabled(shopId)) continue;
    shopResults[shopId] = calculateShopIncome(record, shopId, sources, counted);
  }
  return withStreetBonus(record, shopResults);
}

function withStreetBonus(
  record: FoodStreetRecord,
  shopResults: FoodStreetIncomeSummary['shopResults'],
): FoodStreetIncomeSummary {
  const total = Object.values(shopResults).reduce((sum, shop) => sum + shop.totalIncome, 0);
  const bonusPercent = getCombinedStreetIncomeBonusPercent() + evaluateStreetCombos(record).cappedBonusPercent;
  const hasBonus = bonusPercent > 0 && total > 0;
  // Any bonus is worth at least one fame an hour.
  const totalIncome = hasBonus ? Math.max(total + 1, Math.floor((total * (100 + bonusPercent)) / 100)) : total;
  return { shopResults, totalIncome };
}
