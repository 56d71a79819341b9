import { toNonNegativeInteger } from '../model/records';
import type { ElementRow } from './ConfigTypes';
/** What an element costs before any discount; 0 when it is not for sale. */
export function listPriceOf(element: ElementRow | undefined): number {
  return element && element.purchasable > 0 ? toNonNegativeInteger(element.purchase_price) : 0;
}

/** A discount as the cards show it: however small, it reads at least 1. */
export function percentOff(listPrice: number, price: number): number {
  return price < listPrice ? Math.max(1, Math.round((100 * (listPrice - price)) / listPrice)) : 0;
}
