import { loadCounterState } from '../counter/counterState';

/** The orders served today: they stand in for the daily discovery when nothing new can be mixed. */
export function getAdaptiveOrderCountToday(): number {
  return loadCounterState().completedOrdersToday;
}
