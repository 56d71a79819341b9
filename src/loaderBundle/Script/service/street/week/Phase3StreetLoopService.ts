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
 * The combos of the street's shops and its flavour week. It keeps nothing between calls.
 * Their outward face: game code imports the functions themselves.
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
