import type { ElementPurchaseQuote } from '../drawer/MainSceneRuntimeState';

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

/** The plain price. The discounts of the food street, the advisors and the culinary effects join here, in this order. */
export function getCulinaryPurchaseQuote(basePrice: number, _elementId = ''): CulinaryPurchaseQuote {
  return {
    costAmount: Math.max(0, Math.floor(basePrice) || 0),
    effectId: '',
    effectInstanceId: '',
    effectText: '',
    culinarySavedAmount: 0,
    foodStreetDiscountPercent: 0,
    foodStreetTotalStars: 0,
  };
}

const NO_DISCOUNTS: Readonly<Record<string, ElementPurchaseQuote>> = {};

/** The locked elements sold below their list price: none before the discounts join. The same record while none change. */
export function discountedPurchaseQuotes(): Readonly<Record<string, ElementPurchaseQuote>> {
  return NO_DISCOUNTS;
}
