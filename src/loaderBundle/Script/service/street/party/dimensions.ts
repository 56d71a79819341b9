import { BP_PER_PERCENT } from '../../../common/basisPoints';
import type { DishContextTagsRow, FoodStreetBanquetDimensionRow } from '../../../config/ConfigTypes';
import { isRowEnabled } from '../../../config/cleanRows';
import { splitIds } from '../../../config/splitIds';
import { toTrimmedText } from '../../../model/records';
import { findDishContext } from '../../shared/barTables';

/** One thing that a party's guests wish for, such as two iced drinks or three different ingredients. */
export type Dimension = FoodStreetBanquetDimensionRow;

const SCORABLE_FIELDS = [
  'cuisine_domain',
  'cuisine_tag',
  'primary_ingredient_tag',
  'cooking_tag',
  'flavor_tag',
  'dining_scene_tag',
] as const;

/** The tags of a drink that may be served at a party. */
export function findUsableContext(dishId: string): DishContextTagsRow | undefined {
  const context = findDishContext(dishId);
  return context && isRowEnabled(context) ? context : undefined;
}

/** Empty for a field that cannot be scored. */
export function getContextValue(context: DishContextTagsRow, fieldName: string): string {
  const field = SCORABLE_FIELDS.find((name) => name === fieldName);
  return field ? toTrimmedText(context[field]) : '';
}

/** Such a dimension counts different values; any other counts the drinks that it accepts. */
export function countsDistinct(dimension: Dimension): boolean {
  return dimension.score_type === 'distinct_count';
}

/** The test whether a drink has one of the dimension's accepted values. */
export function acceptedBy(dimension: Dimension): (context: DishContextTagsRow) => boolean {
  const accepted = new Set(splitIds(dimension.accepted_values));
  return (context) => accepted.has(getContextValue(context, dimension.source_field));
}

export function getDimensionCount(contexts: readonly DishContextTagsRow[], dimension: Dimension): number {
  if (!countsDistinct(dimension)) return contexts.filter(acceptedBy(dimension)).length;
  return new Set(contexts.map((context) => getContextValue(context, dimension.source_field)).filter(Boolean)).size;
}

/** A weight of 10000 is worth 100 points. */
export function getDimensionScore({ weight_bp, target_count }: Dimension, count: number): number {
  return target_count > 0 ? Math.floor((weight_bp * Math.min(1, count / target_count)) / BP_PER_PERCENT) : 0;
}
