import { toTrimmedText } from '../../../model/records';
import { findDishContext, findElement } from '../../shared/barTables';
import type { FlavorWeekTheme } from './flavorWeekTables';

/** What the week's theme and the blackboard's trends ask of a drink. Tags are in lower case; what is missing is empty. */
export interface DishFacts {
  name: string;
  domain: string;
  cooking: string;
  scene: string;
}

export function readDishFacts(dishId: string): DishFacts {
  const context = findDishContext(dishId);
  const tag = (cell: unknown) => toTrimmedText(cell).toLowerCase();
  return {
    name: toTrimmedText(findElement(dishId)?.name || context?.dish_name),
    domain: tag(context?.cuisine_domain),
    cooking: tag(context?.cooking_tag),
    scene: tag(context?.dining_scene_tag),
  };
}

function isNamedWith({ name }: DishFacts, parts: readonly string[]): boolean {
  return parts.some((part) => name.includes(part));
}

/** The kind of drink that the theme is about. */
export function isOfThemeCategory(facts: DishFacts, theme: FlavorWeekTheme): boolean {
  return theme.domains.includes(facts.domain) || isNamedWith(facts, theme.nameParts);
}

/** Made in the theme's way, or for one of its occasions. */
export function isOfThemeCraft({ cooking, scene }: DishFacts, theme: FlavorWeekTheme): boolean {
  return theme.cookingTags.includes(cooking) || theme.sceneTags.includes(scene);
}
