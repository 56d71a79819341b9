import type { ConfigRuntime } from '@loader/config/ConfigRuntime';
import type { RecipeRow } from '@loader/config/ConfigTypes';
import { RecipeConfigRepo } from '@loader/config/RecipeConfigRepo';

const ICE_SHAKE = 'sfx_merge_ice_shake';
const SPARKLE_POUR = 'sfx_merge_sparkle_pour';
const STIR_CHIME = 'sfx_merge_stir_chime';
const BREW_BOIL = 'sfx_merge_brew_boil';

const byCookingTag: Readonly<Record<string, string>> = {
  iced: ICE_SHAKE,
  shake: ICE_SHAKE,
  cold_brew: ICE_SHAKE,
  blend: ICE_SHAKE,
  sparkle: SPARKLE_POUR,
  press: SPARKLE_POUR,
  ferment: STIR_CHIME,
  age: STIR_CHIME,
  stir: STIR_CHIME,
  brew: BREW_BOIL,
  boil: BREW_BOIL,
  espresso: BREW_BOIL,
  roast: BREW_BOIL,
};

const byCuisineDomain: Readonly<Record<string, string>> = {
  soda: SPARKLE_POUR,
  fruit: SPARKLE_POUR,
  spirits: STIR_CHIME,
  wine: STIR_CHIME,
  beer: STIR_CHIME,
  sake_soju: STIR_CHIME,
  chinese_liquor: STIR_CHIME,
  coffee: BREW_BOIL,
  tea: BREW_BOIL,
  milk_tea: BREW_BOIL,
};

/** The first match counts; parts of ids count too. */
const byInputs: readonly (readonly [words: RegExp, sound: string])[] = [
  [/ice|shake/, ICE_SHAKE],
  [/soda|sparkl|carbon/, SPARKLE_POUR],
  [/wine|rum|gin|whisky|vodka|sake/, STIR_CHIME],
  [/fire|hot_water|tea|coffee/, BREW_BOIL],
];

const tagOf = (tag: string | undefined): string => (tag ?? '').trim().toLowerCase();

/** What making this drink sounds like: by how it is made, what it is, and what is in it; else the fallback. */
export function chooseDrinkSound(
  { culinaryEncounterConfigRepo: tags }: Pick<ConfigRuntime, 'culinaryEncounterConfigRepo'>,
  recipe: RecipeRow,
  resultId: string,
  fallback: string,
): string {
  const dish = tags.getDishContextByDishId(resultId);
  const element = tags.getElementContextByElementId(resultId);
  const inputs = RecipeConfigRepo.extractInputs(recipe).join('|').toLowerCase();
  return (
    byCookingTag[tagOf(dish?.cooking_tag) || tagOf(element?.cooking_tag)] ??
    byCuisineDomain[tagOf(dish?.cuisine_domain)] ??
    byInputs.find(([words]) => words.test(inputs))?.[1] ??
    (fallback || (recipe.sfx_id ?? '').trim())
  );
}
