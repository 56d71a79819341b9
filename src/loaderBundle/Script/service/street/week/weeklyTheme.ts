/*
 * Chooses the theme of a week and decides which crafts count towards it. The week key seeds the
 * choice, so no theme needs to be stored.
 */
import { getNowMs } from '../../shared/barClock';
import { pickBySeed } from '../../shared/hashString';
import { isOfThemeCategory, isOfThemeCraft, readDishFacts } from './dishFacts';
import { FLAVOR_WEEK_THEMES, type FlavorWeekTheme } from './flavorWeekTables';
import { getWeekKey, recordWeeklyTaskProgress } from './weeklyProgress';

/** The same on every device. */
export function getThemeForWeek(weekKey = getWeekKey()): FlavorWeekTheme {
  return pickBySeed(FLAVOR_WEEK_THEMES, weekKey)!;
}

/** Any element can match, not only a drink. */
export function matchesWeeklyThemeDish(dishId: string, theme = getThemeForWeek()): boolean {
  // A padded id finds the same drink. An unknown one yields empty facts, which fit no theme.
  const facts = readDishFacts(dishId.trim());
  return isOfThemeCategory(facts, theme) || isOfThemeCraft(facts, theme);
}

/** Answers whether the craft counted. */
export function recordCraftForWeeklyTheme(dishId: string, nowMs = getNowMs()): boolean {
  // Theme and count use the same moment, so a craft around Monday's midnight cannot be judged by
  // one week and counted in another.
  const isOfTheme = matchesWeeklyThemeDish(dishId, getThemeForWeek(getWeekKey(nowMs)));
  return isOfTheme && recordWeeklyTaskProgress('theme_crafts', 1, nowMs);
}
