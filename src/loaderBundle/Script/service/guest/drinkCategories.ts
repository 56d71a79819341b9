import { holdsAlcohol } from '../shared/barTables';
import type { DrinkOption } from './drinkOptions';

interface DrinkPickerCategory {
  id: string;
  label: string;
  /** Without this, every drink belongs. */
  holds?: (drink: DrinkOption) => boolean;
}

/** In the order of the chips. A latte is both milk and coffee. */
export const DRINK_PICKER_CATEGORIES: readonly DrinkPickerCategory[] = [
  { id: 'all', label: '全部' },
  {
    id: 'tea_milk',
    label: '茶乳',
    holds: byWords({
      domains: ['tea', 'milk_tea', 'herbal', 'dairy'],
      keywords: ['茶', '奶', '乳', '拿铁', '抹茶', '乌龙', '普洱'],
    }),
  },
  {
    id: 'coffee',
    label: '咖啡',
    holds: byWords({ domains: ['coffee', 'cocoa'], keywords: ['咖', '美式', '浓缩', '摩卡', '可可', '拿铁'] }),
  },
  {
    id: 'fruit_soda',
    label: '果汽',
    holds: byWords({
      domains: ['fruit', 'soda', 'smoothie'],
      keywords: ['果', '汽', '气泡', '柠檬', '桃', '莓', '橙', '瓜', '苏打', '沙冰', '冰爽'],
    }),
  },
  { id: 'alcohol', label: '微醺', holds: ({ element, context }) => holdsAlcohol(element, context) },
];

export function filterDiscoveredDrinksByCategory(
  options: readonly DrinkOption[],
  categoryId: string,
): readonly DrinkOption[] {
  const holds = DRINK_PICKER_CATEGORIES.find(({ id }) => id === categoryId)?.holds;
  return holds ? options.filter(holds) : options;
}

/** A drink belongs by its domain, or by a keyword in its tag or name. */
function byWords({ domains, keywords }: { domains: readonly string[]; keywords: readonly string[] }) {
  return ({ element, context, shortTag }: DrinkOption): boolean => {
    // 花果香 names two tastes, and a jasmine tea without fruit has one of them
    const isFruity = /fruit|citrus/.test(context?.primary_ingredient_tag ?? '');
    const text = `${isFruity ? shortTag : shortTag.replace('花果香', '花香')} ${element.name}`;
    return (
      domains.includes(context?.cuisine_domain.trim().toLowerCase() ?? '') ||
      keywords.some((keyword) => text.includes(keyword))
    );
  };
}
