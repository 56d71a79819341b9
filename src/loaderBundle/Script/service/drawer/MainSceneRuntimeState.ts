/** Current price of a locked element that is sold at a discount. */
export interface ElementPurchaseQuote {
  /** whole coins, at least 1 */
  costAmount: number;
  /** 1..100 */
  discountPercent: number;
}

/** The player as the bar board and the drawer see them. */
export interface MainSceneRuntimeState {
  discoveredIds: string[];
  discoveredRecipeIds: string[];
  /** newest first */
  recentElementIds: string[];
  elementUseCounts: Record<string, number>;
  favoriteElementIds: string[];
  /** newest first */
  newElementIds: string[];
  revealedLockedElementIds: string[];
  exhaustedElementIds: string[];
  /** Elements on the road of unfinished visible tasks, at most 50. */
  taskRelatedElementIds: string[];
  /** empty when no task is tracked */
  trackingTaskId: string;
  trackingTaskComplete: boolean;
  trackingTaskClaimed: boolean;
  visibleTaskIds: string[];
  sortingModeId: string;
  /** Only elements that are discounted. */
  purchaseQuotesById: Readonly<Record<string, ElementPurchaseQuote>>;
}
