import { findDishContext, loadedTables, SPIRIT_DOMAINS } from '../shared/barTables';

/** How the cup takes what goes into it. */
export type IngredientMood = 'ice' | 'hot' | 'spirit' | 'normal';

/** The first that matches holds: "ginger" is hot before its "gin" can make it a spirit. */
const MOODS_BY_ID: readonly (readonly [IngredientMood, RegExp])[] = [
  ['ice', /^(ice|ice_water)$|iced|cold_brew|snow|frost|gelato|sorbet|ice_cream|mint/],
  ['hot', /^(fire|hot_water|boil)$|hot_|espresso|roast|ginger|brown_sugar|steamed/],
  ['spirit', /wine|rum|gin|whiske?y|vodka|brandy|tequila|sake|soju|beer|baijiu|liqueur|ferment|yeast|bourbon/],
];
const MOODS_BY_COOKING = new Map<string, IngredientMood>([
  ['iced', 'ice'],
  ['cold_brew', 'ice'],
  ['boil', 'hot'],
  ['roast', 'hot'],
  ['espresso', 'hot'],
  ['ferment', 'spirit'],
  ['age', 'spirit'],
]);

export function classifyIngredientMood(elementId: string): IngredientMood {
  const id = elementId.trim().toLowerCase();
  return MOODS_BY_ID.find(([, pattern]) => pattern.test(id))?.[0] ?? moodByTags(id);
}

function moodByTags(id: string): IngredientMood {
  const row = findDishContext(id) ?? loadedTables()?.culinaryEncounterConfigRepo.getElementContextByElementId(id);
  const read = (tag?: string) => (tag ?? '').toLowerCase();
  const isSpirit = read(row?.primary_ingredient_tag) === 'spirit' || SPIRIT_DOMAINS.includes(read(row?.cuisine_domain));
  return MOODS_BY_COOKING.get(read(row?.cooking_tag)) ?? (isSpirit ? 'spirit' : 'normal');
}
