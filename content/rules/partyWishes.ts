import type { DishTags, WorldElement } from '../generator/World.ts';
import type { TableRow } from './table.ts';

type Wish = TableRow<'food_street_banquet_dimensions'>;

const TAG_OF_FIELD: Readonly<Record<string, keyof DishTags>> = {
  flavor_tag: 'flavor',
  cooking_tag: 'making',
  primary_ingredient_tag: 'primaryIngredient',
  dining_scene_tag: 'scene',
  cuisine_domain: 'domain',
  cuisine_tag: 'cuisine',
};

/** Whether a drink has one of the tags that a party asks for. */
export function meetsWish(dish: WorldElement, wish: Wish): boolean {
  const tag = dish.tags?.[TAG_OF_FIELD[wish.source_field]!];
  return `|${wish.accepted_values}|`.includes(`|${tag}|`);
}
