import { isFoundBy } from '../../shared/barTables';
import type { StreetBlackboardSnapshot } from './StreetBlackboardService';

/**
 * The drinks that the blackboard offers for a keyword in lower case: the featured ones first, and without a keyword
 * those among them that match a trend before the others.
 */
export function listPickerDishes(
  unlockedIds: readonly string[],
  { selectedDishIds, trends }: StreetBlackboardSnapshot,
  keyword: string,
): string[] {
  const trendy = keyword ? [] : trends.flatMap(({ matchedDishIds }) => matchedDishIds);
  const rank = (dishId: string) => Number(selectedDishIds.includes(dishId)) + Number(trendy.includes(dishId));
  return unlockedIds.filter((dishId) => isFoundBy(keyword, dishId)).sort((a, b) => rank(b) - rank(a));
}
