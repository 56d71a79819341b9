import type { ElementLockState } from './ElementLockState';

/** The drawer's primary filter. */
export enum MainSceneElementFilterMode {
  All = 'all',
  Favorite = 'favorite',
  Recommend = 'recommend',
}

/** The place of an element that is not in a list: it sorts behind all that are. */
export const UNLISTED = Number.MAX_SAFE_INTEGER;

/** One element as the drawer shows it. */
export interface MainSceneElementEntry {
  id: string;
  name: string;
  /** 1..4 */
  qualityLevel: number;
  drawerCategory: string;
  drawerCategoryTitle: string;
  subCategory: string;
  tags: readonly string[];
  isQuickCandidate: boolean;
  isRecommended: boolean;
  isRecent: boolean;
  isFavorite: boolean;
  isNew: boolean;
  /** "red_dot_new", "star", "gold_steam" or empty */
  visualBadge: string;
  isDiscovered: boolean;
  lockState: ElementLockState;
  isLocked: boolean;
  isRevealed: boolean;
  canUseInMerge: boolean;
  canFavorite: boolean;
  isPurchasable: boolean;
  purchaseCurrencyId: string;
  purchasePrice: number;
  discountedPurchasePrice: number;
  discountPercentTotal: number;
  /** Recipes that buying the element opens. */
  unlockableRecipeCount: number;
  defaultSort: number;
  recommendWeight: number;
  explorationScore: number;
  availabilityRank: number;
  nonRecommendExplorationScore: number;
  nonRecommendAvailabilityRank: number;
  recentSort: number;
  useCount: number;
  newSort: number;
  newBadgeKeepCount: number;
  favoriteSort: number;
}

export interface MainSceneCategoryTab {
  id: string;
  title: string;
  defaultFilterChipId: string;
  colorToken: string;
}

export interface MainSceneSortingMode {
  id: string;
  title: string;
  isActive: boolean;
  defaultForState: string;
  filterRule: string;
  sortRule: string;
  combineRule: string;
  visibleRule: string;
}

/** What the bar board and the drawer show of the player's state. Read-only: the same object serves several refreshes. */
export interface MainSceneViewData {
  slotCount: number;
  categories: MainSceneCategoryTab[];
  sortingModes: MainSceneSortingMode[];
  activeSortingModeId: string;
  /** Every element, in exploration order. */
  allElements: MainSceneElementEntry[];
}
