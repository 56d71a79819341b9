import type { DrinkOption } from './drinkOptions';

interface DrinkPickerCategory {
  id: string;
  label: string;
  /** A drink belongs by its domain, or by a keyword in its tag or name. Without this, every drink does. */
  holds?: { domains: readonly string[]; keywords: readonly string[] };
}

/** In the order of the chips. A latte is both milk and coffee. */
export const DRINK_PICKER_CATEGORIES: readonly DrinkPickerCategory[] = [
  { id: 'all', label: '全部' },
  {
    id: 'tea_milk',
    label: '茶乳',
    holds: {
      domains: ['tea', 'milk_tea', 'herbal', 'dairy'],
      keywords: ['茶', '奶', '乳', '拿铁', '抹茶', '乌龙', '普洱'],
    },
  },
  {
    id: 'coffee',
    label: '咖啡',
    holds: { domains: ['coffee', 'cocoa'], keywords: ['咖', '美式', '浓缩', '摩卡', '可可', '拿铁'] },
  },
  {
    id: 'fruit_soda',
    label: '果汽',
    holds: {
      domains: ['fruit', 'soda', 'smoothie'],
      keywords: ['果', '汽', '气泡', '柠檬', '桃', '莓', '橙', '瓜', '苏打', '沙冰', '冰爽'],
    },
  },
  {
    id: 'alcohol',
    label: '微醺',
    holds: {
      domains: ['spirits', 'wine', 'beer', 'sake_soju', 'chinese_liquor', 'cocktail'],
      keywords: ['酒', '微醺', '特调', '金汤力', '莫吉托', '威士忌', '朗姆', '伏特加', '梅', '啤', '清酒', '精酿'],
    },
  },
];

export function filterDiscoveredDrinksByCategory(
  options: readonly DrinkOption[],
  categoryId: string,
): readonly DrinkOption[] {
  const holds = DRINK_PICKER_CATEGORIES.find(({ id }) => id === categoryId)?.holds;
  if (!holds) return options;
  return options.filter(({ element, context, shortTag }) => {
    const domain = context?.cuisine_domain.trim().toLowerCase() ?? '';
    const text = `${shortTag} ${element.name}`;
    return holds.domains.includes(domain) || holds.keywords.some((keyword) => text.includes(keyword));
  });
}
