import { applyRate, FULL_RATE_BP, rateAfterDiscount } from '../../common/basisPoints';
import type { ElementConfigRepo } from '../../config/ElementConfigRepo';
import { listPriceOf, percentOff } from '../../config/listPrice';
import { GameDataManager } from '../../data/GameDataManager';
import type { CulinaryEffectInstance } from '../../model/culinaryRecords';
import { toNonNegativeInteger } from '../../model/records';
import type { ElementPurchaseQuote } from '../drawer/MainSceneRuntimeState';
import { buildCulinaryEffectDisplayText } from '../encounter/effectTexts';
import type { GuestAdvisorSpec } from '../journal/advisorSpecs';
import {
  getActiveAdvisorSpecs,
  getActiveAdvisorSummaryText,
  getAdvisorPurchaseDiscountPercent,
  matchesAdvisorDiscount,
} from '../journal/advisors';
import { type FoodStreetPerkSummary, getFoodStreetMainPerkSummary } from '../street/streetPerks';

/** The price of a locked element and what the confirmation says about it. */
export interface CulinaryPurchaseQuote {
  /** whole, 0 for something that is not for sale */
  costAmount: number;
  /** The culinary discount in force, empty texts without one. */
  effectId: string;
  effectInstanceId: string;
  effectText: string;
  culinarySavedAmount: number;
  foodStreetDiscountPercent: number;
  foodStreetTotalStars: number;
  /** Present only when an advisor discount applies. */
  advisorDiscountPercent?: number;
  advisorName?: string;
}

/** Everything that lowers prices at this moment. */
interface Discounts {
  street: FoodStreetPerkSummary;
  advisors: GuestAdvisorSpec[];
  effect: CulinaryEffectInstance | undefined;
}

/** Without an element no advisor helps. */
export function getCulinaryPurchaseQuote(basePrice: number, elementId = ''): CulinaryPurchaseQuote {
  const discounts = readDiscounts();
  const { street, advisors, effect } = discounts;
  const { costAmount, culinarySavedAmount, advisorDiscountPercent } = applyDiscounts(basePrice, elementId, discounts);
  const helping = advisors.filter((advisor) => matchesAdvisorDiscount(advisor, elementId));
  return {
    costAmount,
    effectId: effect?.effectId ?? '',
    effectInstanceId: effect?.effectInstanceId ?? '',
    effectText: effect ? buildCulinaryEffectDisplayText(effect) : '',
    culinarySavedAmount,
    foodStreetDiscountPercent: street.purchaseDiscountPercent,
    foodStreetTotalStars: street.totalStars,
    ...(advisorDiscountPercent > 0 && { advisorDiscountPercent, advisorName: getActiveAdvisorSummaryText(helping) }),
  };
}

/** The prices on the drawer's cards: those of the locked elements that are sold below their list price. */
export class DiscountedPurchaseQuotes {
  private key = '';
  private quotes: Readonly<Record<string, ElementPurchaseQuote>> = {};

  constructor(private readonly elements: ElementConfigRepo) {}

  /** The same record for as long as no price changes. */
  get(discoveredIds: readonly string[]): Readonly<Record<string, ElementPurchaseQuote>> {
    const discounts = readDiscounts();
    const { street, advisors, effect } = discounts;
    const key = [
      discoveredIds.length,
      street.purchaseRateBp,
      advisors.map(({ guestId }) => guestId),
      effect?.value,
    ].join('|');
    if (key !== this.key) {
      this.key = key;
      this.quotes = this.build(discounts);
    }
    return this.quotes;
  }

  private build(discounts: Discounts): Record<string, ElementPurchaseQuote> {
    const { discoveryModel } = GameDataManager.instance;
    const quotes: Record<string, ElementPurchaseQuote> = {};
    for (const element of this.elements.getAll()) {
      const { id } = element;
      const listPrice = listPriceOf(element);
      if (listPrice === 0 || discoveryModel.has(id)) continue;
      const { costAmount } = applyDiscounts(listPrice, id, discounts);
      if (costAmount >= listPrice) continue;
      quotes[id] = { costAmount, discountPercent: percentOff(listPrice, costAmount) };
    }
    return quotes;
  }
}

function readDiscounts(): Discounts {
  return {
    street: getFoodStreetMainPerkSummary(),
    advisors: getActiveAdvisorSpecs(),
    effect: GameDataManager.instance.culinaryEncounterData.getCurrentEffect('purchase_discount'),
  };
}

/** The street's stars, then the advisors, then the encounter's discount, each from what the last has left. */
function applyDiscounts(basePrice: number, elementId: string, { street, advisors, effect }: Discounts) {
  const advisorDiscountPercent = elementId ? getAdvisorPurchaseDiscountPercent(elementId, advisors) : 0;
  const streetPrice = lower(toNonNegativeInteger(basePrice), street.purchaseRateBp);
  const advisorPrice = lower(streetPrice, rateAfterDiscount(advisorDiscountPercent));
  const costAmount = lower(advisorPrice, Math.min(FULL_RATE_BP, effect?.value ?? FULL_RATE_BP));
  return { costAmount, culinarySavedAmount: advisorPrice - costAmount, advisorDiscountPercent };
}

/** What has a price never becomes free. */
function lower(price: number, rateBp: number): number {
  return price === 0 ? 0 : Math.max(1, applyRate(price, rateBp));
}
