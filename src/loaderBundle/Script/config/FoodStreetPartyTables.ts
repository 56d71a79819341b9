/*
 * Prepares the party's templates, dimensions, categories and ratings once, then picks rows from
 * them by template, day or score. The constructor's order matters: categories are checked against
 * the dimensions, which must be in place by then. The picking methods rely on the sorting done
 * there and change nothing. Ids are compared exactly, so callers pass them trimmed.
 */
import { engine } from '@engine';
import { DAY_MS, HOUR_MS } from '../common/timeUnits';
import { toNonNegativeInteger } from '../model/records';
import type { ConfigManager } from './ConfigManager';
import type {
  FoodStreetBanquetCategoryRow,
  FoodStreetBanquetDimensionRow,
  FoodStreetBanquetRatingRow,
  FoodStreetBanquetTemplateRow,
} from './ConfigTypes';
import { cleanRows, isRowEnabled } from './cleanRows';

/** All players have the same party on a date, which is counted in UTC+8. */
const PARTY_ZONE_MS = 8 * HOUR_MS;

const bySortOrder = (a: { sort_order: number }, b: { sort_order: number }) => a.sort_order - b.sort_order;

/** The four tables of the street's daily party, as `FoodStreetConfigRepo` hands them out. */
export class FoodStreetPartyTables {
  private readonly templates: readonly FoodStreetBanquetTemplateRow[];
  private readonly dimensions: readonly FoodStreetBanquetDimensionRow[];
  /**
   * Belongs to no single template; `getCategories` puts it before those of whichever template is
   * asked for.
   */
  private readonly freeExplore: FoodStreetBanquetCategoryRow | undefined;
  private readonly categories: readonly FoodStreetBanquetCategoryRow[];
  private readonly ratings: readonly FoodStreetBanquetRatingRow[];

  constructor(manager: ConfigManager) {
    // The position in this sorted list decides a template's day, so gaps in `rotation_order` do no
    // harm, but adding or disabling a template shifts those after it.
    this.templates = cleanRows(
      manager.getTable('food_street_banquet_templates').filter(isRowEnabled),
      ['template_id', 'template_name'],
      ['rotation_order'],
    ).sort((a, b) => a.rotation_order - b.rotation_order);
    // Has to be set before the categories, since `checkCategory` reads it through `getDimensions`.
    this.dimensions = cleanRows(
      manager.getTable('food_street_banquet_dimensions'),
      ['dimension_id', 'template_id', 'score_type', 'source_field', 'accepted_values', 'display_name', 'display_hint'],
      ['sort_order', 'target_count', 'weight_bp'],
    )
      .filter((row) => row.template_id)
      .sort(bySortOrder);
    const categories = cleanRows(
      manager.getTable('food_street_banquet_categories').filter(isRowEnabled),
      ['category_id', 'template_id', 'category_kind', 'source_dimension_id', 'category_name', 'category_short_name'],
      ['sort_order'],
    );
    this.freeExplore = categories.find((row) => row.category_kind === 'free_explore');
    // The free category is ruled out first, so it is not checked for a dimension and causes no
    // warning.
    this.categories = categories.filter((row) => row !== this.freeExplore && this.checkCategory(row)).sort(bySortOrder);
    // `getRating` takes the first row as the lowest band and the last as the highest, which holds
    // only in this order.
    this.ratings = cleanRows(
      manager.getTable('food_street_banquet_ratings'),
      ['rating_id', 'rating_name', 'color'],
      ['min_score', 'max_score', 'reward_multiplier_bp'],
    ).sort((a, b) => a.min_score - b.min_score);
  }

  getDimensions(templateId: string): FoodStreetBanquetDimensionRow[] {
    return this.dimensions.filter((row) => row.template_id === templateId);
  }

  /**
   * An unknown template still gets the free category, if there is one.
   */
  getCategories(templateId: string): FoodStreetBanquetCategoryRow[] {
    const own = this.categories.filter((row) => row.template_id === templateId);
    return this.freeExplore ? [this.freeExplore, ...own] : own;
  }

  getTemplateById(templateId: string): FoodStreetBanquetTemplateRow | undefined {
    return this.templates.find((row) => row.template_id === templateId);
  }

  /** `dayKey` is in seconds. The first template stands in for a day or a rotation that cannot be read. */
  getTemplateByDay(dayKey: string, anchorDate: string, cycleDays: number): FoodStreetBanquetTemplateRow | undefined {
    const seconds = toNonNegativeInteger(dayKey);
    // Adding the zone before dividing makes the day change at midnight in UTC+8: 1786464000
    // seconds give day 20677, one second less gives 20676.
    const day = Math.floor((seconds * 1000 + PARTY_ZONE_MS) / DAY_MS);
    // A date without a time is parsed as midnight UTC, so the division gives a whole day number
    // that compares directly with `day`. An impossible date such as month 13 gives NaN.
    const anchorDay = /^\d{4}-\d{2}-\d{2}$/.test(anchorDate) ? Date.parse(anchorDate) / DAY_MS : Number.NaN;
    // Written as a negated whole because comparisons with NaN are false; an unreadable anchor thus
    // lands here too.
    if (!(day > 0 && anchorDay >= 0 && cycleDays > 0)) return this.templates[0];
    // The remainder of a negative number is negative in JavaScript, so the cycle is added and the
    // remainder taken again: one day before the anchor in a cycle of 30 gives -1, then 29.
    const offset = (((day - anchorDay) % cycleDays) + cycleDays) % cycleDays;
    // A cycle longer than the list starts over within it: offset 29 among 7 templates gives index
    // 1. With no templates the index is NaN and the result undefined.
    return this.templates[offset % this.templates.length];
  }

  /** Scores beyond the bands get the nearest rating; one in a gap between two bands gets none. */
  getRating(score: number): FoodStreetBanquetRatingRow | undefined {
    // Cut to a whole number first, so 74.9 counts as 74 and does not fall between bands ending at
    // 74 and starting at 75.
    const points = toNonNegativeInteger(score);
    const [first, last] = [this.ratings[0], this.ratings.at(-1)];
    const inBand = this.ratings.find((row) => row.min_score <= points && points <= row.max_score);
    if (inBand || !first || !last) return inBand;
    if (points < first.min_score) return first;
    return points > last.max_score ? last : undefined;
  }

  /** A category lists the drinks that match a dimension, so it needs one that counts matches. */
  private checkCategory({ category_id, template_id, source_dimension_id }: FoodStreetBanquetCategoryRow): boolean {
    // The dimension must belong to the category's own template; the same id under another template
    // does not count.
    const isValid = this.getDimensions(template_id).some(
      (row) => row.dimension_id === source_dimension_id && row.score_type === 'match_count',
    );
    if (!isValid) engine.log.warn(`[FoodStreetConfigRepo] 宴席分类配置无效: ${category_id}`);
    return isValid;
  }
}
