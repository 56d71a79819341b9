import type { FoodStreetRecord } from '../../../model/FoodStreetData';

/** The day whose score the party button shows: one whose reward still waits, or today's. Empty: a new party is due. */
export function getScoredPartyDay({ banquet }: FoodStreetRecord, today: string): string {
  const day = banquet.day.trim();
  return !banquet.claimed || day === today ? day : '';
}
