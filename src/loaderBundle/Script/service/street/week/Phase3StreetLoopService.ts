import { evaluateStreetCombos } from './streetCombos';
import {
  createEmptyState,
  getDaysLeftInWeek,
  getWeekKey,
  loadWeekState,
  recordWeeklyTaskProgress,
  saveWeekState,
} from './weeklyProgress';
import { getThemeForWeek, matchesWeeklyThemeDish, recordCraftForWeeklyTheme } from './weeklyTheme';
import { claimWeeklyTierReward, getWeeklySnapshot } from './weeklyTiers';

/**
 * The combos of the street's shops and its flavour week, as screens use them. It keeps nothing between calls.
 * Rules that only report to the week import `weeklyProgress`, which needs nothing of the street.
 */
export const Phase3StreetLoopService = {
  evaluateStreetCombos,
  getWeekKey,
  getDaysLeftInWeek,
  getThemeForWeek,
  createEmptyState,
  loadState: loadWeekState,
  saveState: saveWeekState,
  matchesWeeklyThemeDish,
  recordWeeklyTaskProgress,
  recordCraftForWeeklyTheme,
  getWeeklySnapshot,
  claimWeeklyTierReward,
};
