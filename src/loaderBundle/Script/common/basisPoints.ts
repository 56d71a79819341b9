/** Rates are whole basis points; this one changes nothing. */
export const FULL_RATE_BP = 10_000;
export const BP_PER_PERCENT = 100;

/** Rounded down: 8500 of 99 is 84. */
export function applyRate(amount: number, rateBp: number): number {
  return Math.floor((amount * rateBp) / FULL_RATE_BP);
}

/** What is left of a price after so many percent off. */
export function rateAfterDiscount(percent: number): number {
  return FULL_RATE_BP - BP_PER_PERCENT * percent;
}
