import { AppRuntime } from '../../app/AppRuntime';
import type { DishContextTagsRow, ElementRow } from '../../config/ConfigTypes';
import { GameDataManager } from '../../data/GameDataManager';
import { findDishContext, isDrink } from '../shared/barTables';
import type { GuestDrinkRule } from './RegularGuestSpec';

/** With fewer drinks of the menu than this, hot water and plain tea help out. */
const ENOUGH_DRINKS = 3;

const DOMAIN_LABEL_MAP = new Map([
  ['tea', '茶饮'],
  ['coffee', '咖啡'],
  ['milk_tea', '奶茶'],
  ['fruit', '果饮'],
  ['dessert_drink', '甜品饮'],
  ['soda', '气泡饮'],
  ['spirits', '特调酒'],
  ['wine', '果酒'],
  ['beer', '精酿'],
  ['chinese_liquor', '国风酒'],
  ['sake_soju', '清酒烧酒'],
]);

const FLAVOR_LABEL_MAP = new Map([
  ['creamy', '奶香'],
  ['fresh', '清爽'],
  ['sour_sweet', '酸甜'],
  ['sweet', '香甜'],
  ['floral', '花果香'],
  ['mellow', '温润'],
  ['bitter', '醇苦'],
  ['sour', '微酸'],
  ['spicy_warm', '辛暖'],
  ['smoky_roast', '烘焙'],
  ['salty', '微咸'],
]);

const RULE_COLUMNS = [
  ['domains', 'cuisine_domain'],
  ['flavors', 'flavor_tag'],
  ['ingredients', 'primary_ingredient_tag'],
  ['cooking', 'cooking_tag'],
  ['scenes', 'dining_scene_tag'],
] as const;

/** A discovered drink that can be served to a guest or held under the cat's nose. */
export interface DrinkOption {
  element: ElementRow;
  context: DishContextTagsRow | undefined;
  shortTag: string;
}

/** The finest first, then by name. */
export function getDiscoveredDrinkOptions(): DrinkOption[] {
  const data = GameDataManager.instance;
  if (!data.isInitialized()) return [];
  const { elementConfigRepo } = AppRuntime.getConfigRuntime();
  const byName = new Intl.Collator('zh-Hans-CN').compare;
  const options = elementConfigRepo
    .getAll()
    .filter((element) => data.discoveryModel.has(element.id) && isDrink(element))
    .sort((a, b) => b.tier - a.tier || byName(a.name, b.name))
    .map(toDrinkOption);
  const isOnMenu = ({ element }: DrinkOption) => element.category === 'dish';
  const drinks = options.filter(isOnMenu);
  return drinks.length >= ENOUGH_DRINKS ? drinks : [...drinks, ...options.filter((option) => !isOnMenu(option))];
}

/** The kind and the taste of a drink in a word each, as far as they have one. */
export function getStyleLabels(context: DishContextTagsRow | undefined): string[] {
  if (!context) return [];
  const labels = [DOMAIN_LABEL_MAP.get(context.cuisine_domain.trim()), FLAVOR_LABEL_MAP.get(context.flavor_tag.trim())];
  return labels.filter((label) => label !== undefined);
}

export function evaluateDrinkForRule({ element, context }: DrinkOption, rule: GuestDrinkRule): boolean {
  if (context && RULE_COLUMNS.some(([list, column]) => rule[list]?.includes(context[column].trim().toLowerCase()))) {
    return true;
  }
  const text = `${element.name} ${element.description_text}`.toLowerCase();
  return rule.nameKeywords?.some((keyword) => keyword !== '' && text.includes(keyword.toLowerCase())) ?? false;
}

function toDrinkOption(element: ElementRow): DrinkOption {
  const context = findDishContext(element.id);
  return { element, context, shortTag: getStyleLabels(context).join('·') || '自制特调' };
}
