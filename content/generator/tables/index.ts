import type { Row, World } from '../World.ts';
import { collectionEntryRows, collectionGroupRows, collectionThemeRows } from './collection.ts';
import { dishContextRows, elementContextRows } from './contextTags.ts';
import { elementUiMetaRows, searchAliasRows } from './drawer.ts';
import { elementRows } from './elements.ts';
import { iconPackageRows } from './iconPackages.ts';
import { recipeRows } from './recipes.ts';

/** The tables that follow from the elements, recipes and drinks. */
export function worldTables(world: World): Record<string, Row[]> {
  return {
    elements: elementRows(world),
    recipes: recipeRows(world),
    dish_context_tags: dishContextRows(world),
    collection_themes: collectionThemeRows(world),
    collection_groups: collectionGroupRows(world),
    collection_entries: collectionEntryRows(world),
    culinary_element_context_tags: elementContextRows(world),
    element_icon_packages: iconPackageRows(world),
    element_ui_meta: elementUiMetaRows(world),
    search_aliases: searchAliasRows(world),
  };
}
