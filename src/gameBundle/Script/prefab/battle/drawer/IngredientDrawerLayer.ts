import { Component, type GameNode, type Label } from '@engine';
import { formatText } from '@loader/common/formatText';
import { Texts } from '@loader/common/Texts';
import { type DrawerFilter, DrawerSelection, isSearchKeywordKnown } from '@loader/service/drawer/DrawerSelection';
import { type MainSceneElementEntry, MainSceneElementFilterMode } from '@loader/service/drawer/MainSceneViewData';
import { MAIN_SCENE_ALL_CATEGORY_ID } from '@loader/service/drawer/MainSceneViewDataBuilder';
import { SortingModeRuleEvaluator } from '@loader/service/drawer/SortingModeRuleEvaluator';
import { showTip } from '../../commPre/showTip';
import { firstEmptySlot } from '../BoardSelection';
import type {
  BoardDrawer,
  ElementTargetKind,
  IngredientDrawerCallbacks,
  IngredientDrawerViewData,
} from './BoardDrawer';
import type { CategoryTabs } from './CategoryTabs';
import { consumeNewBadge, saveSortingMode, toggleFavorite } from './drawerPlayerState';
import { ElementActions } from './ElementActions';
import type { TouchedElement } from './ElementItem';
import type { ElementListLayer } from './ElementListLayer';
import type { FilterButton } from './FilterButton';
import type { FilterDialog } from './FilterDialog';

const { All, Favorite, Recommend } = MainSceneElementFilterMode;

/** The element drawer: category tabs, the grid of cards and the four filters. */
export class IngredientDrawerLayer extends Component implements BoardDrawer {
  drawerHeader!: GameNode;
  drawerCountLabel!: Label;
  categoryTabs!: CategoryTabs;
  elementListLayer!: ElementListLayer;
  allButton!: FilterButton;
  favoriteButton!: FilterButton;
  recommendButton!: FilterButton;
  filterButton!: FilterButton;
  /** Shown when the filters leave nothing. */
  emptyNode!: GameNode;
  /** A part of it: how to get favourites. */
  favoriteHint!: GameNode;
  /** Shown instead when it is a mix in the slots that leaves nothing to recommend. */
  tryMergeNode!: GameNode;
  tipNode!: GameNode;

  private readonly selection = new DrawerSelection();
  private callbacks!: IngredientDrawerCallbacks;
  private actions!: ElementActions;
  /** What the board has shown last. */
  private data: IngredientDrawerViewData | null = null;
  private visibleElements: readonly MainSceneElementEntry[] = [];

  // ---------- what the board asks ----------

  initialize(board: GameNode, callbacks: IngredientDrawerCallbacks): void {
    this.callbacks = callbacks;
    this.actions = new ElementActions(board, callbacks, () => this.elements);
    this.elementListLayer.initialize({
      isInteractionDisabled: () => callbacks.isInteractionDisabled(),
      onTap: (touched) => this.handleTap(touched),
      onHold: (touched) => this.handleHold(touched),
      onFavorite: ({ id }) => {
        if (callbacks.isInteractionDisabled()) return;
        toggleFavorite(id);
        callbacks.onStateChanged();
      },
    });
    this.elementListLayer.onShown = () => this.describeList();
    this.categoryTabs.onSelect = (categoryId) => this.selectCategory(categoryId);
    this.allButton.button.registerClickCallback(() => this.selectFilter(All));
    this.favoriteButton.button.registerClickCallback(() => this.selectFilter(Favorite));
    this.recommendButton.button.registerClickCallback(() => this.selectFilter(Recommend));
    this.filterButton.button.registerClickCallback(() => this.openFilterDialog());
  }

  refresh(data: IngredientDrawerViewData, keepPosition = true): void {
    const { selection } = this;
    this.data = data;
    selection.restoreSortingMode(data.activeSortingModeId, data.sortingModes);
    const isCategoryThere = data.categories.some(({ id }) => id === selection.categoryId);
    if (!isCategoryThere) selection.categoryId = MAIN_SCENE_ALL_CATEGORY_ID;
    this.redraw(keepPosition);
  }

  isFilterModeActive(mode: MainSceneElementFilterMode): boolean {
    return this.selection.isActive(mode);
  }

  showAllElements(): void {
    this.selection.showAll();
    saveSortingMode('');
    this.redraw(false);
  }

  // ---------- what the tutorial asks ----------

  setTutorialRecommendedElement(elementId: string): void {
    if (!this.selection.setTutorialElement(elementId)) return;
    if (elementId.trim()) saveSortingMode('');
    this.redraw(false);
  }

  getTutorialTargetNode(key: string): GameNode | null {
    switch (key.trim()) {
      case 'category_drawer_handle':
        return this.drawerHeader;
      case 'element_scroll':
        return this.elementListLayer.node;
      case 'quick_bar_recommend':
        return this.recommendButton.node;
      default:
        return null;
    }
  }

  ensureElementVisible(elementId: string, delaySeconds = 0): boolean {
    const id = elementId.trim();
    const isShown = (elements: readonly MainSceneElementEntry[]) => elements.some((element) => element.id === id);
    if (!isShown(this.elements)) return false;
    if (!isShown(this.visibleElements)) this.showAllElements();
    return this.elementListLayer.scrollToElement(id, delaySeconds);
  }

  isElementTargetReady(elementId: string): boolean {
    return this.elementListLayer.isElementVisible(elementId.trim());
  }

  getElementTargetNode(elementId: string, kind: ElementTargetKind = 'icon'): GameNode | null {
    return this.elementListLayer.getTargetNode(elementId.trim(), kind);
  }

  runAfterListStable(callback: () => void): void {
    this.elementListLayer.runAfterStable(callback);
  }

  // ---------- display ----------

  private get elements(): readonly MainSceneElementEntry[] {
    return this.data?.elements ?? [];
  }

  private redraw(keepPosition: boolean): void {
    const { data, selection } = this;
    if (!data) return;
    this.visibleElements = selection.getVisibleElements(data.elements, data.sortingModes);
    this.categoryTabs.show(data.categories, selection.categoryId);
    this.showFilters();
    this.tipNode.active =
      selection.filter !== Recommend &&
      data.selectedInputIds.some(Boolean) &&
      data.elements.some(({ isRecommended }) => isRecommended);
    this.showElements(data.selectedInputIds, keepPosition);
  }

  /** How much there is, or why there is nothing. */
  private describeList(): void {
    const { selection, visibleElements } = this;
    const discovered = visibleElements.filter((element) => element.isDiscovered).length;
    this.drawerCountLabel.string = formatText(Texts.mainScene.drawerCount, discovered, visibleElements.length);
    const filledSlots = this.data!.selectedInputIds.filter(Boolean).length;
    const asksForMore =
      selection.filter === Recommend && filledSlots > 1 && selection.categoryId === MAIN_SCENE_ALL_CATEGORY_ID;
    const isEmpty = visibleElements.length === 0;
    this.emptyNode.active = isEmpty && !asksForMore;
    this.favoriteHint.active = selection.filter === Favorite;
    this.tryMergeNode.active = isEmpty && asksForMore;
  }

  private showElements(slotIds: readonly string[], keepPosition: boolean): void {
    // What fits belongs to the cup that the board has shown last, not to an element still on its way there.
    const marksFitting = this.data?.selectedInputIds.some(Boolean) ?? false;
    const selectedIds = new Set(slotIds.filter(Boolean));
    this.elementListLayer.show({ elements: this.visibleElements, selectedIds, marksFitting }, keepPosition);
  }

  private showFilters(): void {
    const buttons: [DrawerFilter, FilterButton][] = [
      [All, this.allButton],
      [Favorite, this.favoriteButton],
      [Recommend, this.recommendButton],
      ['filter', this.filterButton],
    ];
    for (const [filter, button] of buttons) button.show(this.selection.filter === filter);
  }

  // ---------- filters ----------

  private selectCategory(categoryId: string): void {
    if (this.callbacks.isInteractionDisabled() || categoryId === this.selection.categoryId) return;
    this.selection.categoryId = categoryId;
    this.callbacks.playClickSound();
    this.redraw(false);
  }

  private selectFilter(mode: MainSceneElementFilterMode): void {
    const { callbacks, selection } = this;
    if (callbacks.isInteractionDisabled()) return;
    const change = selection.setFilterMode(mode);
    if (change === 'none') return;
    callbacks.playClickSound();
    if (change === 'filter') {
      saveSortingMode('');
      callbacks.onFilterModeSelected(selection.filter as MainSceneElementFilterMode);
    }
    this.redraw(false);
  }

  private openFilterDialog(): void {
    const { callbacks, selection, data } = this;
    if (callbacks.isInteractionDisabled() || !data) return;
    callbacks.playClickSound();
    void this.actions.open('filterDialog', '筛选界面资源缺失', (dialog: FilterDialog) =>
      dialog.show({
        sortingModes: data.sortingModes,
        activeModeIds: SortingModeRuleEvaluator.splitModeIds(selection.sortingModeId),
        searchKeyword: selection.keyword,
        onApply: (modeIds, keyword) => this.applyFilter(modeIds, keyword),
      }),
    );
  }

  private applyFilter(modeIds: readonly string[], keyword: string): boolean {
    if (!isSearchKeywordKnown(this.elements, keyword)) {
      showTip('未找到相关元素');
      return false;
    }
    const { selection } = this;
    selection.applySortingMode(modeIds, keyword, this.data?.sortingModes ?? []);
    saveSortingMode(selection.sortingModeId);
    this.redraw(false);
    return true;
  }

  // ---------- cards ----------

  private handleTap(touched: TouchedElement): void {
    const { callbacks } = this;
    const { element } = touched;
    if (callbacks.shouldBlockElementClick()) return;
    if (!element.canUseInMerge) {
      this.actions.offerUnlock(element);
      return;
    }
    const slotIds = callbacks.getSelectedInputIds();
    if (!callbacks.canSelectElementForTutorial(element.id, slotIds)) {
      callbacks.onTutorialSelectionRejected();
      return;
    }
    consumeNewBadge(element);
    const slotIndex = firstEmptySlot(slotIds);
    callbacks.playElementSelectSound(slotIndex);
    if (!callbacks.selectElement(element.id)) {
      callbacks.onStateChanged();
      return;
    }
    // The card answers at once; the board follows when the element has landed.
    this.showElements(callbacks.getSelectedInputIds(), true);
    callbacks.playElementAdded(touched, slotIndex, () => {
      callbacks.onStateChanged();
      callbacks.onTutorialElementSelected(element.id);
    });
  }

  private handleHold({ element, cardTop }: TouchedElement): void {
    if (element.canUseInMerge) {
      consumeNewBadge(element);
      void this.actions.openDetail(element.id);
    } else if (element.isRevealed && !element.isPurchasable) this.actions.openUnlockHint(element, cardTop);
    else this.actions.offerUnlock(element);
  }
}
