import type { ConfigRuntime } from './ConfigRuntime';
import type { ElementRow, ElementUiMetaRow } from './ConfigTypes';

/** What the drawer's rules need to know about an element again and again; none of it changes while the game runs. */
export interface ElementTraits {
  element: ElementRow;
  meta: ElementUiMetaRow | undefined;
  id: string;
  category: string;
  /** The category, the sub-category and the tags, each once. */
  recommendationTags: readonly string[];
  isPurchasable: boolean;
  tier: number;
  defaultSort: number;
  /** Base score of a recommendation. */
  recommendWeight: number;
}

const DEFAULT_SORT = 9999;

export function readElementTraits({ elementConfigRepo, elementUiMetaRepo }: ConfigRuntime): Map<string, ElementTraits> {
  const traits = elementConfigRepo.getAll().map((element) => {
    const meta = elementUiMetaRepo.getByElementId(element.id);
    const category = meta?.drawer_category || element.category || 'uncategorized';
    const tags = [category, meta?.sub_category ?? '', ...splitTags(meta)].map((tag) => tag.trim().toLowerCase());
    return {
      element,
      meta,
      id: element.id,
      category,
      recommendationTags: [...new Set(tags)].filter(Boolean),
      isPurchasable: element.purchasable > 0,
      tier: element.tier,
      defaultSort: meta?.default_sort || DEFAULT_SORT,
      recommendWeight: meta?.recommend_weight ?? 0,
    };
  });
  return new Map(traits.map((trait) => [trait.id, trait]));
}

export function splitTags(meta: ElementUiMetaRow | undefined): string[] {
  return (meta?.tags ?? '')
    .split('|')
    .map((tag) => tag.trim())
    .filter(Boolean);
}
