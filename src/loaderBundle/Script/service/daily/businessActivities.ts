import { readFeatureRecord } from '../../data/ExtensionSectionStore';
import { toFiniteNumber } from '../../model/records';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { loadCounterState } from '../counter/counterState';
import { loadFortuneRecord } from '../fortune/fortuneRecord';
import { viewToday } from '../shared/barClock';
import { loadedPlayer } from '../shared/barPlayer';
import { type BusinessActivityId, DAILY_TRY_ATTEMPTS } from './todayBusinessSpecs';

/** What the features' own records tell, so that they need not report to the board. The street reports itself. */
const SIGNS: Partial<Record<BusinessActivityId, () => boolean>> = {
  daily_try: () => countAttemptsToday() >= DAILY_TRY_ATTEMPTS,
  cat_pet: hasPettedCatToday,
  daily_fortune: () => loadFortuneRecord().claimed,
  counter_order: () => loadCounterState().completedOrdersToday > 0,
  flavor_school: () => loadCounterState().dailyFlavorBuffCount > 0,
};

/** A record that cannot be read tells nothing, and leaves the rest of the board in use. */
export function isDoneByItsFeature(activityId: BusinessActivityId): boolean {
  try {
    return SIGNS[activityId]?.() ?? false;
  } catch {
    return false;
  }
}

/** The counters are yesterday's until the tasks have started their day. */
function countAttemptsToday(): number {
  return (
    loadedPlayer()?.playerStateModel.getDailyCounterOn(SystemTimeManager.getTodayKey(), 'attempt_recipe_count') ?? 0
  );
}

/** The bare record: asking the cat's service may bring her home, which is a write. */
function hasPettedCatToday(): boolean {
  return toFiniteNumber(viewToday(readFeatureRecord('shopCatNaigai')).today.dailyPetCount) > 0;
}
