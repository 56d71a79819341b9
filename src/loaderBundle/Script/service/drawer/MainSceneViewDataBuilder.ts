/*
 * Joins the fixed element traits with the player's changing state into one entry per configured
 * element, and adds tabs, sorting modes and the slot count. What depends only on the configuration
 * is prepared once in the constructor. Each build first compares a key of the state with that of
 * the last result. On a difference it indexes the state, scores the recommendations, fills the
 * entries and sorts them for exploration. Only the latest result is kept, so switching between two
 * states builds anew each time.
 */
import type { ConfigRuntime } from '../../config/ConfigRuntime';
import { percentOff } from '../../config/listPrice';
import { RecipeGraph } from '../../config/RecipeGraph';
import { DEFAULT_SLOT_COUNT } from '../../config/recipeSize';
import { ElementLockState } from './ElementLockState';
import { type ElementTraits, readElementTraits } from './ElementTraits';
import { resolveElementExplorationScore, sortForExploration } from './explorationOrder';
import type {
  MainSceneCategoryTab,
  MainSceneElementEntry,
  MainSceneSortingMode,
  MainSceneViewData,
} from './MainSceneViewData';
import { UNLISTED } from './MainSceneViewData';
import { PurchaseUnlockGain } from './PurchaseUnlockGain';
import { RecommendationScorer, type RecommendationScores } from './RecommendationScorer';
import { SortingModeRuleEvaluator } from './SortingModeRuleEvaluator';
import { buildViewCacheKey, type ViewDataState } from './viewDataKey';

export const MAIN_SCENE_ALL_CATEGORY_ID = '__all';

/** In percent: nothing is given away. */
const MAX_SHOWN_DISCOUNT = 99;

/**
 * Zero-based position of each id in its list; a smaller number means nearer the front.
 */
type Places = ReadonlyMap<string, number>;

/** The state as sets and places, so that an entry costs no search. */
interface StateIndex {
  /**
   * Kept beside the sets because the purchase quotes are read from it by id.
   */
  state: ViewDataState;
  discovered: ReadonlySet<string>;
  revealed: ReadonlySet<string>;
  taskRelated: ReadonlySet<string>;
  exhausted: ReadonlySet<string>;
  useCounts: ReadonlyMap<string, number>;
  recentPlaces: Places;
  newPlaces: Places;
  favoritePlaces: Places;
  /**
   * Holds only buyable elements that are not discovered yet; readers take 0 for the others.
   */
  unlockGains: ReadonlyMap<string, number>;
  /**
   * These decide the recommended mark, the badge and the main ranks, while the scores below feed
   * only the two nonRecommend fields.
   */
  slotScores: RecommendationScores;
  emptySlotScores: RecommendationScores;
}

/** Turns the player's state into what the bar board and the drawer show. */
export class MainSceneViewDataBuilder {
  /**
   * Read once, so an element gets an entry because it is configured and not because the state
   * mentions it.
   */
  private readonly elements: ReadonlyMap<string, ElementTraits>;
  private readonly unlockGain: PurchaseUnlockGain;
  private readonly scorer: RecommendationScorer;
  private readonly categories: readonly MainSceneCategoryTab[];
  private readonly categoryTitles: ReadonlyMap<string, string>;
  /**
   * Means something only together with the view data below; until a first result exists the key is
   * not trusted.
   */
  private cachedKey = '';
  private cachedViewData: MainSceneViewData | null = null;

  /**
   * The order matters: the scorer needs the graph and the traits, and the titles are taken from
   * the finished tabs.
   */
  constructor(private readonly config: ConfigRuntime) {
    this.elements = readElementTraits(config);
    const graph = new RecipeGraph(config.recipeConfigRepo.getAll());
    this.unlockGain = new PurchaseUnlockGain(graph, config.elementConfigRepo.getAll());
    this.scorer = new RecommendationScorer(config, graph, this.elements);
    this.categories = this.buildCategories();
    this.categoryTitles = new Map(this.categories.map(({ id, title }) => [id, title]));
  }

  /** The same object as before while nothing that it depends on has changed; nobody writes to it. */
  build(state: ViewDataState): MainSceneViewData {
    const key = buildViewCacheKey(state);
    // Returning the same reference lets callers detect an unchanged view by identity. Anything new
    // that an entry reads from the state must also be part of the key, or stale entries would be
    // returned here.
    if (this.cachedViewData && key === this.cachedKey) return this.cachedViewData;
    const sortingModes = this.buildSortingModes(state);
    const index = this.indexState(state);
    const entries = Array.from(this.elements.values(), (traits) => this.buildEntry(traits, index));
    // The slot count falls back to the default when the setting is missing, zero or not a number.
    // Active mode ids are joined in table order. If anything in this literal throws, the former
    // result and its key still belong together.
    this.cachedViewData = {
      slotCount: Number(this.config.gameConfigRepo.getValue('merge', 'slot_count')) || DEFAULT_SLOT_COUNT,
      categories: [...this.categories],
      sortingModes,
      activeSortingModeId: sortingModes
        .filter((mode) => mode.isActive)
        .map((mode) => mode.id)
        .join('|'),
      allElements: sortForExploration(entries, false),
    };
    this.cachedKey = key;
    return this.cachedViewData;
  }

  /**
   * Lists that the state leaves out become empty sets and maps, so a partial state is enough. The
   * set of discoveries is shared with the count of unlocks instead of being built twice.
   */
  private indexState(state: ViewDataState): StateIndex {
    const discovered = new Set(state.discoveredIds);
    return {
      state,
      discovered,
      revealed: new Set(state.revealedLockedElementIds),
      taskRelated: new Set(state.taskRelatedElementIds),
      exhausted: new Set(state.exhaustedElementIds),
      useCounts: new Map(Object.entries(state.elementUseCounts ?? {})),
      recentPlaces: placesOf(state.recentElementIds),
      newPlaces: placesOf(state.newElementIds),
      favoritePlaces: placesOf(state.favoriteElementIds),
      unlockGains: this.unlockGain.getGains(discovered),
      ...this.scorer.score(state),
    };
  }

  /** Runs for every element after every merge: one plain literal without spreads or closures is many times faster. */
  private buildEntry(traits: ElementTraits, index: StateIndex): MainSceneElementEntry {
    const { id, category, isPurchasable, purchasePrice } = traits;
    const { state } = index;
    const isUnlocked = index.discovered.has(id);
    // Discovery wins over revelation, so an element listed in both is unlocked and the three lock
    // states exclude each other.
    const isRevealed = !isUnlocked && index.revealed.has(id);
    // New and favourite marks need a discovered element; an id that is merely listed gets no mark,
    // though its place in the list is still passed on for sorting.
    const isNew = isUnlocked && index.newPlaces.has(id);
    const isFavorite = isUnlocked && index.favoritePlaces.has(id);
    const slotScore = index.slotScores.get(id) ?? 0;
    const emptySlotScore = index.emptySlotScores.get(id) ?? 0;
    // Something the player could get or has been shown; together with a positive score it moves to
    // the front rank.
    const isTempting = isPurchasable || isRevealed;
    // Fractions are cut and negative counts become 0, so 2.7 counts as 2 and -1 as unused.
    const useCount = Math.max(0, Math.floor(index.useCounts.get(id) ?? 0));
    // Both exploration scores share these bonuses and differ only in the recommendation score they
    // start from.
    const bonuses = {
      isTaskRelated: index.taskRelated.has(id),
      isNew,
      isUnused: isUnlocked && useCount === 0,
      isExhausted: index.exhausted.has(id),
    };
    // An owned element ignores its quote and shows the list price without a discount.
    const quote = isPurchasable && !isUnlocked ? state.purchaseQuotesById?.[id] : undefined;
    // A quote of 0 or less counts as no price at all, while a positive one never falls below one
    // coin: 30.5 gives 30 and 0.4 gives 1.
    const discountedPurchasePrice =
      quote && quote.costAmount > 0 ? Math.max(1, Math.floor(quote.costAmount)) : purchasePrice;
    // A positive slot score replaces the configured recommendation weight; otherwise the
    // configured one stays. Elements missing from the recent, new or favourite list get UNLISTED
    // as their place and so sort last there.
    return {
      id,
      name: traits.name,
      qualityLevel: traits.qualityLevel,
      drawerCategory: category,
      drawerCategoryTitle: this.categoryTitles.get(category) ?? category,
      subCategory: traits.subCategory,
      tags: traits.tags,
      isQuickCandidate: traits.isQuickCandidate,
      isRecommended: slotScore > 0,
      isRecent: index.recentPlaces.has(id),
      isFavorite,
      isNew,
      visualBadge: badgeOf(isNew, isFavorite, slotScore > 0),
      isDiscovered: isUnlocked,
      lockState: lockStateOf(isUnlocked, isRevealed),
      isLocked: !isUnlocked && !isRevealed,
      isRevealed,
      canUseInMerge: isUnlocked,
      canFavorite: isUnlocked,
      isPurchasable,
      purchaseCurrencyId: traits.purchaseCurrencyId,
      purchasePrice,
      discountedPurchasePrice,
      discountPercentTotal: discountPercentOf(purchasePrice, discountedPurchasePrice, quote?.discountPercent ?? 0),
      unlockableRecipeCount: isUnlocked ? 0 : (index.unlockGains.get(id) ?? 0),
      defaultSort: traits.defaultSort,
      recommendWeight: slotScore > 0 ? slotScore : traits.recommendWeight,
      explorationScore: resolveElementExplorationScore(slotScore, bonuses),
      availabilityRank: availabilityRankOf(slotScore, isTempting, isUnlocked),
      nonRecommendExplorationScore: resolveElementExplorationScore(emptySlotScore, bonuses),
      nonRecommendAvailabilityRank: availabilityRankOf(emptySlotScore, isTempting, isUnlocked),
      recentSort: index.recentPlaces.get(id) ?? UNLISTED,
      useCount,
      newSort: index.newPlaces.get(id) ?? UNLISTED,
      newBadgeKeepCount: traits.newBadgeKeepCount,
      favoriteSort: index.favoritePlaces.get(id) ?? UNLISTED,
    };
  }

  private buildCategories(): MainSceneCategoryTab[] {
    const tabs = this.config.uiConfigRepo.getCategoryTabs().map((row) => ({
      id: row.category_id,
      title: row.category_name || row.category_id,
      defaultFilterChipId: row.default_chip_id,
      colorToken: row.color_token,
    }));
    // The tab for everything is not a table row; it comes first and has no default chip or colour.
    return [{ id: MAIN_SCENE_ALL_CATEGORY_ID, title: '全部', defaultFilterChipId: '', colorToken: '' }, ...tabs];
  }

  /** The modes on offer, and those that are chosen although they are not. */
  private buildSortingModes(state: ViewDataState): MainSceneSortingMode[] {
    const modes = this.config.uiConfigRepo.getSortingModes().map((row) => ({
      id: row.sort_id,
      title: row.sort_name || row.sort_id,
      isActive: false,
      defaultForState: row.default_for_state,
      filterRule: row.filter_rule,
      sortRule: row.sort_rule,
      combineRule: row.combine_rule,
      visibleRule: row.visible_rule,
    }));
    // Looks only at whether the list has entries, not at whether those elements are discovered.
    const hasNewUnlock = (state.newElementIds ?? []).length > 0;
    const activeIds = SortingModeRuleEvaluator.splitModeIds(state.sortingModeId ?? '');
    // The active mark has to be set before the filter, which keeps an active mode even when its
    // visibility rule fails. Ids that match no row simply disappear.
    return modes
      .map((mode) => ({ ...mode, isActive: activeIds.includes(mode.id) }))
      .filter((mode) => mode.isActive || SortingModeRuleEvaluator.isModeVisible(mode, hasNewUnlock));
  }
}

/** The place of each id in its list. */
function placesOf(ids: readonly string[] = []): Places {
  // A later entry overwrites an earlier one in a Map, so walking backwards lets the first place of
  // a duplicate win: a, b, a gives a the place 0 and b the place 1.
  return new Map([...ids.entries()].reverse().map(([place, id]) => [id, place]));
}

function lockStateOf(isUnlocked: boolean, isRevealed: boolean): ElementLockState {
  if (isUnlocked) return ElementLockState.Unlocked;
  return isRevealed ? ElementLockState.Revealed : ElementLockState.Locked;
}

/** What leads on and only has to be bought goes before what the player has. */
function availabilityRankOf(score: number, isTempting: boolean, isUnlocked: boolean): number {
  // Tested before ownership, so a scored element that is for sale or revealed gets 0. Without a
  // score an owned element gets 1 and any other 2.
  if (score > 0 && isTempting) return 0;
  return isUnlocked ? 1 : 2;
}

/**
 * Only one badge fits, so the order decides: an element that is new, favourite and recommended
 * shows the red dot.
 */
function badgeOf(isNew: boolean, isFavorite: boolean, isRecommended: boolean): string {
  if (isNew) return 'red_dot_new';
  if (isFavorite) return 'star';
  return isRecommended ? 'gold_steam' : '';
}

/**
 * A positive quoted percentage goes first, cut to a whole number and capped at 99. Without one the
 * two prices decide: 40 reduced to 30 gives 25.
 */
function discountPercentOf(price: number, discountedPrice: number, quotedPercent: number): number {
  return quotedPercent > 0
    ? Math.min(MAX_SHOWN_DISCOUNT, Math.floor(quotedPercent))
    : percentOff(price, discountedPrice);
}
