import { elementRow, type FixtureTables, recipeRow } from '@loader/service/testing/fixtureTables';

const ELEMENT_COUNT = 2400;
/** Elements that no recipe makes; every second one is for sale. */
const BASE_COUNT = 485;
const TASK_COUNT = 560;

export const elementId = (index: number) => `jasmine_tea_${index}`;

/** Spreads numbers evenly and the same way in every run. */
const spread = (index: number, below: number) => (Math.imul(index + 1, 2654435761) >>> 0) % below;

/** The inputs of the recipe that makes an element; they all come earlier. */
export const inputsOf = (index: number) =>
  Array.from({ length: 2 + (index % 3) }, (_, slot) => elementId(spread(index * 4 + slot, index)));

const indexes = Array.from({ length: ELEMENT_COUNT }, (_, index) => index);
const made = indexes.slice(BASE_COUNT);

/** As many elements, recipes and tasks as the game has. */
export const largeTables: FixtureTables = {
  elements: indexes.map((index) => {
    const isMade = index >= BASE_COUNT;
    const purchase_price = !isMade && index % 2 === 1 ? 40 + index : 0;
    return elementRow(elementId(index), `饮品${index}`, isMade ? 'dish' : 'ingredient', {
      tier: 1 + Math.floor(index / 200),
      purchase_price,
    });
  }),
  recipes: made.map((index) => recipeRow(elementId(index), ...new Set(inputsOf(index)))),
  element_ui_meta: indexes.map((index) => ({
    element_id: elementId(index),
    drawer_category: index < BASE_COUNT ? 'ingredient' : 'dish',
    tags: 'dish|cafe',
    default_sort: index + 1,
    recommend_weight: 55,
  })),
  tasks: Array.from({ length: TASK_COUNT }, (_, task) => ({
    id: `goal_${task}`,
    task_scope: 'goal' as const,
    type: 'discover_specific_elements',
    presentation_style: 'cuisine_goal',
    target_ids: [0, 1, 2].map((place) => elementId(BASE_COUNT + spread(task * 3 + place, made.length))).join('|'),
  })),
  recommendation_rules: [
    {
      trigger_state: 'empty_slots',
      input_count: 0,
      candidate_category: 'any',
      candidate_tag: 'recipe_completion',
      recipe_state: 'unlockable',
      weight: 35,
      max_count: 12,
      include_locked_candidates: 1,
    },
    {
      trigger_state: 'slot_changed',
      input_count: 1,
      candidate_category: 'any',
      candidate_tag: 'recipe_completion',
      recipe_state: 'unlockable',
      weight: 150,
      max_count: 10,
      include_locked_candidates: 1,
    },
  ],
};
