import { AppRuntime } from '../../../app/AppRuntime';
import { compareIds } from '../../../common/compareText';
import type { ConfigRuntime } from '../../../config/ConfigRuntime';
import { toTrimmedText } from '../../../model/records';
import { isFoundBy } from '../../shared/barTables';
import { getStreetConfig, type OpenShop } from '../openShops';
import { getServedDishIds, isServableDish } from './menuSlots';
import { getSynergyStatuses, type SynergyStatus } from './synergyTags';

export interface MenuCategoryOption {
  id: string;
  name: string;
}

const THEME_TAB: MenuCategoryOption = { id: 'dish', name: '饮品' };
const SYNERGY_TAB: MenuCategoryOption = { id: '__synergy', name: '羁绊' };
const OTHER_TAB: MenuCategoryOption = { id: 'other', name: '其他' };

/** What the player can still gain from comes first; drinks of no pair come last. */
const LISTING_ORDER: readonly (SynergyStatus | undefined)[] = ['ready', 'partner_locked', 'active', undefined];

/** The discovered drinks that one shop can choose from at this moment: all but those on the other shops' menus. */
export class MenuCatalogue {
  readonly tabs: MenuCategoryOption[];
  readonly synergyStatuses: ReadonlyMap<string, SynergyStatus>;

  private readonly themeDishIds: string[];
  private readonly otherDishIds: string[];
  private readonly synergyDishIds: string[];

  constructor(shop: OpenShop) {
    const config = AppRuntime.getConfigRuntime();
    const servedElsewhere = getServedDishIds(shop.id);
    const isOffered = (dishId: string) => isServableDish(dishId) && !servedElsewhere.has(dishId);
    const entries = config.configManager.getTable('collection_entries');
    const ofTheme = new Set(
      entries.flatMap((row) => (toTrimmedText(row.theme_id) === shop.row.theme_id ? toTrimmedText(row.dish_id) : [])),
    );
    const offered = mostPopularFirst(config).filter(isOffered);
    this.themeDishIds = offered.filter((dishId) => ofTheme.has(dishId));
    this.otherDishIds = offered.filter((dishId) => !ofTheme.has(dishId));
    this.synergyStatuses = getSynergyStatuses(shop);
    this.synergyDishIds = [...this.synergyStatuses.keys()].filter(isOffered);
    this.tabs = [
      ...(this.themeDishIds.length > 0 ? [{ ...THEME_TAB, name: nameThemeTab(config) }] : []),
      ...(this.synergyDishIds.length > 0 ? [SYNERGY_TAB] : []),
      OTHER_TAB,
    ];
  }

  /** A keyword, in lower case, searches the whole catalogue; only the tab of the pairs keeps to its own drinks. */
  list(tabId: string, keyword = ''): string[] {
    const dishIds = keyword ? this.searchedIn(tabId).filter((id) => isFoundBy(keyword, id)) : this.listedIn(tabId);
    return LISTING_ORDER.flatMap((status) => dishIds.filter((dishId) => this.synergyStatuses.get(dishId) === status));
  }

  private listedIn(tabId: string): string[] {
    if (tabId === SYNERGY_TAB.id) return this.synergyDishIds;
    return tabId === OTHER_TAB.id ? this.otherDishIds : this.themeDishIds;
  }

  private searchedIn(tabId: string): string[] {
    return tabId === SYNERGY_TAB.id ? this.synergyDishIds : [...this.themeDishIds, ...this.otherDishIds];
  }
}

/** The settings that ask for another catalogue than this one, the only one there is, as "key=value". */
export function findUnsupportedCandidateRules(): string[] {
  const config = getStreetConfig();
  const rules = [
    [
      'menu_signature_candidate_scope',
      config.getMenuSignatureCandidateScope(),
      'unlocked_dishes_in_shop_theme_all_collection_groups',
    ],
    ['menu_support_candidate_scope', config.getMenuSupportCandidateScope(), 'all_unlocked_dishes'],
    ['menu_candidate_ignore_collection_groups', config.getMenuCandidateIgnoreCollectionGroups(), true],
    ['menu_candidate_sort_mode', config.getMenuCandidateSortMode(), 'base_popularity_desc_only'],
    ['menu_candidate_equal_value_order', config.getMenuCandidateEqualValueOrder(), 'dish_id_asc_stability_only'],
  ];
  return rules.flatMap(([key, value, supported]) => (value === supported ? [] : `${key}=${value}`));
}

/** What a drink draws on a menu, by its rarity. */
export function getDishPopularity(dishId: string): number {
  const element = AppRuntime.getConfigRuntime().elementConfigRepo.getById(dishId);
  return getStreetConfig().getDishBasePopularity(toTrimmedText(element?.rarity));
}

const orders = new WeakMap<ConfigRuntime, readonly string[]>();

/** All elements; the order is the same for every shop, so it is sorted once. */
function mostPopularFirst(config: ConfigRuntime): readonly string[] {
  let order = orders.get(config);
  if (!order) {
    order = Array.from(config.elementConfigRepo.getAll(), ({ id }) => ({ id, popularity: getDishPopularity(id) }))
      .sort((a, b) => b.popularity - a.popularity || compareIds(a.id, b.id))
      .map(({ id }) => id);
    orders.set(config, order);
  }
  return order;
}

/** Every drink is of the drawer's category "dish", so the theme's drinks make one tab, named as the drawer names it. */
function nameThemeTab({ uiConfigRepo }: ConfigRuntime): string {
  const tab = uiConfigRepo.getCategoryTabs().find(({ category_id }) => category_id === THEME_TAB.id);
  return tab?.category_name || THEME_TAB.name;
}
