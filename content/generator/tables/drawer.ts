import type { Category, Row, World } from '../World.ts';

const RECOMMEND_WEIGHTS: Record<Category, number> = {
  ingredient: 100,
  method: 90,
  seasoning: 80,
  flavor: 80,
  dish: 55,
};
const LATE_WEIGHT = 30;

/** How the ingredient drawer shows and sorts each element. */
export function elementUiMetaRows({ elements }: World): Row[] {
  return elements.map(({ id, name, category, tier, sortOrder, theme }) => {
    const subCategory = theme?.tag ?? category;
    return {
      element_id: id,
      display_name: name,
      drawer_category: category,
      sub_category: subCategory,
      tags: theme ? `dish|${subCategory}` : category,
      icon_path: `generated/drink_icons/${id}.png`,
      default_sort: sortOrder,
      recommend_weight: tier >= 9 ? LATE_WEIGHT : RECOMMEND_WEIGHTS[category],
      new_badge_keep_count: 5,
      show_in_quick_candidate: 1,
      long_press_actions: 'favorite|source|usage|mark_trial',
      empty_slot_hint: '可放进调饮杯调制',
    };
  });
}

/** Every element is found by its name and by its category. */
export function searchAliasRows({ elements }: World): Row[] {
  return elements.flatMap(({ id, name, category }) => [
    { alias_id: `alias_${id}_name`, element_id: id, alias: name, search_type: 'name', priority: 100, enable: 1 },
    { alias_id: `alias_${id}_category`, element_id: id, alias: category, search_type: 'tag', priority: 60, enable: 1 },
  ]);
}
