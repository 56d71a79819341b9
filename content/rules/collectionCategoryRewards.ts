import { table } from './table.ts';

/** The tabs of the collection book and what a complete one pays; the ids stand in the saves of players. */
export const collectionCategoryRewards = table(
  'collection_category_rewards',
  ['category_id', 'category_type', 'category_name', 'subcategory_count', 'reward_id', 'sort_order'],
  { enabled: 1, completion_badge_text: '已集齐', design_note: '' },
  `
collection_category_drinks | drinks | 饮品 | 6 | reward_collection_category_drinks | 1
collection_category_regional | regional | 风味 | 5 | reward_collection_category_regional | 2
collection_category_tavern | tavern | 酒馆 | 5 | reward_collection_category_tavern | 3
`,
);
