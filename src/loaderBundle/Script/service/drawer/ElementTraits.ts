/*
 * Joins each element's config row with its optional UI row into one flat record, keyed by element
 * id. Display values come from the UI row where it has them and otherwise from the element or a
 * default. The result is a plain map built in one pass, so later lookups need no further config
 * reads for these values.
 */
import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { ElementRow } from '../../config/ConfigTypes';
import { qualityLevelOf } from '../../config/elementQuality';
import { resolveNewBadgeKeepCount } from '../../config/newBadgeKeepCount';
import { splitIds } from '../../config/splitIds';
import { COINS } from '../../model/currencyIds';

/** What the drawer's rules need to know about an element again and again; none of it changes while the game runs. */
export interface ElementTraits {
  element: ElementRow;
  id: string;
  name: string;
  /** 1..4 */
  qualityLevel: number;
  category: string;
  subCategory: string;
  tags: readonly string[];
  /** The category, the sub-category and the tags, each once. */
  recommendationTags: readonly string[];
  isQuickCandidate: boolean;
  isPurchasable: boolean;
  /**
   * Empty only when the element names no currency and cannot be bought; a purchasable one without
   * a currency costs coins.
   */
  purchaseCurrencyId: string;
  /**
   * Rounded down and held at 0 or above: 12.7 becomes 12 and -3 becomes 0.
   */
  purchasePrice: number;
  newBadgeKeepCount: number;
  tier: number;
  defaultSort: number;
  /** Base score of a recommendation. */
  recommendWeight: number;
}

/**
 * Stands in for a missing sort value and also for 0.
 */
const DEFAULT_SORT = 9999;

export function readElementTraits(config: ConfigRuntime): Map<string, ElementTraits> {
  const traits = config.elementConfigRepo.getAll().map((element) => {
    const meta = config.elementUiMetaRepo.getByElementId(element.id);
    // An empty text falls through to the next source just as a missing one does.
    const category = meta?.drawer_category || element.category || 'uncategorized';
    const subCategory = meta?.sub_category ?? '';
    const tags = splitIds(meta?.tags ?? '');
    // Trimmed and in lower case, so that 'Tea' as category and 'tea' as tag count once; the tags
    // field keeps its own spelling.
    const recommendationTags = [category, subCategory, ...tags].map((tag) => tag.trim().toLowerCase());
    const isPurchasable = element.purchasable > 0;
    return {
      element,
      id: element.id,
      name: meta?.display_name || element.name,
      qualityLevel: qualityLevelOf(element.rarity),
      category,
      subCategory,
      tags,
      recommendationTags: [...new Set(recommendationTags)].filter(Boolean),
      isQuickCandidate: (meta?.show_in_quick_candidate ?? 0) > 0,
      isPurchasable,
      purchaseCurrencyId: element.purchase_currency_id || (isPurchasable ? COINS : ''),
      purchasePrice: Math.max(0, Math.floor(element.purchase_price)),
      newBadgeKeepCount: resolveNewBadgeKeepCount(config, element.id),
      tier: element.tier,
      defaultSort: meta?.default_sort || DEFAULT_SORT,
      recommendWeight: meta?.recommend_weight ?? 0,
    };
  });
  // If two rows had the same id, the later one would win.
  return new Map(traits.map((trait) => [trait.id, trait]));
}
