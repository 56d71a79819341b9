import { encountersOf } from '../encounters.ts';
import type { DishTags, Row, World, WorldElement } from '../World.ts';

/** What the made things of a family consist of; the others are of everything. */
const FAMILY_INGREDIENTS: Readonly<Record<string, string>> = {
  tea: 'tea',
  coffee_cocoa: 'coffee',
  dairy: 'milk_dairy',
  fruit: 'orchard_fruit',
  herb_root: 'flower_herb',
  grain_nut: 'grain_nut',
  spirit: 'spirit',
  sweetener: 'cocoa_sweet',
};

/** Every made element can lead to an encounter. */
export function elementContextRows({ elements }: World): Row[] {
  return elements
    .filter((element) => element.inputs.length > 0)
    .map((element) => ({
      element_id: element.id,
      element_name: element.name,
      category: element.category,
      rarity: element.rarity,
      tier: element.tier,
      progression_order: element.sortOrder,
      ...contextColumns(element),
    }));
}

/** Drinks alone: guests, orders, fortunes and parties choose from these. */
export function dishContextRows({ dishes }: World): Row[] {
  return dishes.map((dish) => ({
    dish_id: dish.id,
    dish_name: dish.name,
    rarity: dish.rarity,
    tier: dish.tier,
    ...contextColumns(dish),
  }));
}

function contextColumns(element: WorldElement): Row {
  const tags: DishTags = element.tags ?? {
    domain: 'mixed',
    cuisine: 'mixed',
    primaryIngredient: FAMILY_INGREDIENTS[element.family] ?? 'mixed',
    making: element.making ?? 'mixed',
    flavor: 'mixed',
    scene: 'daily',
  };
  const encounters = encountersOf(tags, element.rarity);
  return {
    cuisine_domain: tags.domain,
    cuisine_tag: tags.cuisine,
    primary_ingredient_tag: tags.primaryIngredient,
    cooking_tag: tags.making,
    flavor_tag: tags.flavor,
    dining_scene_tag: tags.scene,
    eligible_event_groups: encounters.groups.join('|'),
    preferred_event_ids: encounters.ids.join('|'),
    discovery_source: 'synthesis',
    source_rule: '',
    design_note: '',
    enabled: 1,
  };
}
