import { normalizeStringList } from '../../../model/records';
import { getActiveWeather } from '../../ambience/weather';
import { getTodayKey } from '../../shared/barClock';
import { elementName } from '../../shared/barTables';
import { isHotDrinkElement } from '../../shared/hotDrinks';
import { isOfThemeCategory, isOfThemeCraft, readDishFacts } from '../week/dishFacts';
import { getThemeForWeek } from '../week/weeklyTheme';

/** Featured drinks that it takes before any star counts. */
export const BLACKBOARD_MIN_DISHES = 3;
export const BLACKBOARD_MAX_DISHES = 6;

const RECOMMENDED_DISHES = 4;
const WARM_COOKING_TAGS = ['boil', 'brew', 'steam', 'stew', 'warm'];
const COOL_COOKING_TAGS = ['iced', 'cold_brew', 'sparkle', 'blend'];
const COOL_NAME = /冰(?!糖)|冷萃|气泡|苏打|冻/;

export interface BlackboardTrend {
  id: string;
  label: string;
  desc: string;
  matches(dishId: string): boolean;
}

export interface BlackboardTrendFit extends Omit<BlackboardTrend, 'matches'> {
  /** Every featured drink that matches, also one that covers another trend. */
  matchedDishIds: string[];
  matchedDishNames: string[];
  hit: boolean;
}

export interface BlackboardFitResult {
  fitStars: number;
  trends: BlackboardTrendFit[];
}

const WARM_TREND: BlackboardTrend = {
  id: 'weather_warm',
  label: '🌦 细雨暖饮热销',
  desc: '建议搭配煮/冲泡/热萃风味热饮',
  matches: (dishId) => WARM_COOKING_TAGS.includes(readDishFacts(dishId).cooking) || isHotDrinkElement(dishId),
};

const COOL_TREND: BlackboardTrend = {
  id: 'weather_cool',
  label: '☀ 晴朗清爽风尚',
  desc: '建议搭配冰镇/冷萃/气泡/沙冰饮品',
  matches(dishId) {
    const { cooking, name } = readDishFacts(dishId);
    return COOL_COOKING_TAGS.includes(cooking) || COOL_NAME.test(name);
  },
};

/** The first follows the weather of the hour, so it can change within a day, and the stars with it. */
export function buildDailyTrends(
  dayKey = getTodayKey(),
  weather = getActiveWeather(dayKey),
  theme = getThemeForWeek(),
): BlackboardTrend[] {
  return [
    weather === 'drizzle' ? WARM_TREND : COOL_TREND,
    {
      id: `week_domain_${theme.id}`,
      label: `🏷 本周品类：${theme.drinkHint}`,
      desc: `契合「${theme.title}」主力饮品分类`,
      matches: (dishId) => isOfThemeCategory(readDishFacts(dishId), theme),
    },
    {
      id: `week_craft_${theme.id}`,
      label: '✨ 本周风味工艺/场景',
      desc: '契合本周街区偏好的调制工艺与场景标签',
      matches: (dishId) => isOfThemeCraft(readDishFacts(dishId), theme),
    },
  ];
}

/** A star for each trend that has a drink of its own. */
export function evaluateBlackboardFit(dishIds: readonly string[], trends = buildDailyTrends()): BlackboardFitResult {
  const featured = normalizeStringList(dishIds).slice(0, BLACKBOARD_MAX_DISHES);
  const matches = trends.map((trend) => featured.filter(trend.matches));
  const picks = pickOneForEach(matches);
  return {
    fitStars: featured.length >= BLACKBOARD_MIN_DISHES ? picks.size : 0,
    trends: trends.map(({ id, label, desc }, index) => ({
      id,
      label,
      desc,
      matchedDishIds: matches[index]!,
      matchedDishNames: matches[index]!.map((dishId) => elementName(dishId)),
      hit: picks.has(index),
    })),
  };
}

/** A drink for each trend that has one, then the first of the other candidates, in the order that earns the most stars. */
export function recommendDishes(candidateIds: readonly string[], trends = buildDailyTrends()): string[] {
  const picks = pickOneForEach(trends.map((trend) => candidateIds.filter(trend.matches)));
  const dishIds = [...new Set([...picks.values(), ...candidateIds])].slice(0, RECOMMENDED_DISHES);
  const starsOf = (order: readonly string[]) => evaluateBlackboardFit(order, trends).fitStars;
  return ordersOf(dishIds).reduce((best, order) => (starsOf(order) > starsOf(best) ? order : best));
}

/** Every order of the different ids, the given one first. */
function ordersOf(list: readonly string[]): string[][] {
  if (list.length === 0) return [[]];
  return list.flatMap((first) => ordersOf(list.filter((item) => item !== first)).map((others) => [first, ...others]));
}

/** A different drink out of each list, by the list's index. The shortest list chooses first: it has the least choice. */
function pickOneForEach(lists: readonly string[][]): Map<number, string> {
  const picks = new Map<number, string>();
  for (const [index, list] of [...lists.entries()].sort(([, a], [, b]) => a.length - b.length)) {
    const taken = [...picks.values()];
    const pick = list.find((dishId) => !taken.includes(dishId));
    if (pick !== undefined) picks.set(index, pick);
  }
  return picks;
}
