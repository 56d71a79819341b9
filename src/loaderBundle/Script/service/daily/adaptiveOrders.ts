import { loadCounterState } from '../counter/counterState';
import { loadGuestState } from '../guest/guestState';

/** The counter orders and the regular guests served today: they stand in for the daily discovery when nothing new can be mixed. */
export function getAdaptiveOrderCountToday(): number {
  return loadCounterState().completedOrdersToday + loadGuestState().dailyCompletedCount;
}
