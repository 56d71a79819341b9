import { type MainSceneElementEntry, MainSceneElementFilterMode } from './MainSceneViewData';
import { MAIN_SCENE_ALL_CATEGORY_ID } from './MainSceneViewDataBuilder';
import { SortingModeRuleEvaluator, type SortingModeRuleRecord } from './SortingModeRuleEvaluator';

export type DrawerFilter = `${MainSceneElementFilterMode}` | 'filter';

/** What a tap on a filter button did. */
export type FilterChange =
  | 'none'
  /** Only the tab went back to all categories. */
  | 'category'
  /** Another filter: the sorting mode is to be saved and the filter reported. */
  | 'filter';

const { All, Favorite, Recommend } = MainSceneElementFilterMode;
const normalizeKeyword = (keyword: string) => keyword.trim().toLowerCase();
const nameOf = (entry: MainSceneElementEntry) => normalizeKeyword(entry.name);

/** What the player has chosen to see in the drawer. Only the sorting mode outlives the run; its owner saves it. */
export class DrawerSelection {
  filter: DrawerFilter = All;
  categoryId = MAIN_SCENE_ALL_CATEGORY_ID;
  sortingModeId = '';
  keyword = '';
  /** Shown among the recommended elements whatever its score and category; empty when the tutorial names none. */
  tutorialElementId = '';

  /** A filter that no sorting mode or keyword narrows. */
  isActive(filter: DrawerFilter): boolean {
    return !this.isNarrowed() && this.filter === filter;
  }

  setFilterMode(mode: MainSceneElementFilterMode): FilterChange {
    let target = mode;
    if (this.isActive(mode)) {
      if (this.categoryId !== MAIN_SCENE_ALL_CATEGORY_ID) {
        this.categoryId = MAIN_SCENE_ALL_CATEGORY_ID;
        return 'category';
      }
      if (mode !== Recommend) return 'none';
      target = All; // a second tap leaves the recommendations
    }
    this.show(target, '', '');
    return 'filter';
  }

  /** The choice of the filter dialog. */
  applySortingMode(
    modeIds: string | readonly string[],
    keyword: string,
    modes: readonly SortingModeRuleRecord[],
  ): void {
    const sortingModeId = SortingModeRuleEvaluator.normalizeModeId(modeIds, modes);
    const normalized = normalizeKeyword(keyword);
    this.show(sortingModeId || normalized ? 'filter' : All, sortingModeId, normalized);
  }

  /** Takes over the saved sorting mode, as a refresh of the board brings it. */
  restoreSortingMode(sortingModeId: string, modes: readonly SortingModeRuleRecord[]): void {
    this.sortingModeId = SortingModeRuleEvaluator.normalizeModeId(sortingModeId, modes);
    if (this.isNarrowed()) this.filter = 'filter';
    else if (this.filter === 'filter') this.filter = All;
  }

  /** Answers whether the drawer has to save its sorting mode and to redraw. */
  setTutorialElement(elementId: string): boolean {
    const id = elementId.trim();
    const isSwitching = id !== '' && !this.isActive(Recommend);
    if (id === this.tutorialElementId && !isSwitching) return false;
    this.tutorialElementId = id;
    if (id) {
      this.filter = Recommend;
      this.sortingModeId = '';
      this.keyword = '';
    }
    return true;
  }

  showAll(): void {
    this.show(All, '', '');
  }

  /** The chosen elements in the chosen order; one whose whole name was searched for comes first. */
  getVisibleElements(
    entries: readonly MainSceneElementEntry[],
    modes: readonly SortingModeRuleRecord[],
  ): MainSceneElementEntry[] {
    const isTutorialElement = (entry: MainSceneElementEntry) =>
      this.filter === Recommend && entry.id === this.tutorialElementId;
    const isInCategory = (entry: MainSceneElementEntry) =>
      this.categoryId === MAIN_SCENE_ALL_CATEGORY_ID || entry.drawerCategory === this.categoryId;
    const chosen = this.filterElements(entries, modes).filter(
      (entry) => isInCategory(entry) || isTutorialElement(entry),
    );
    const modeIds = this.filter === 'filter' ? this.sortingModeId : '';
    const sorted = SortingModeRuleEvaluator.sortElements(chosen, modeIds, modes, this.filter === Recommend);
    if (!this.keyword) return sorted;
    const isFullName = (entry: MainSceneElementEntry) => nameOf(entry) === this.keyword;
    return [...sorted.filter(isFullName), ...sorted.filter((entry) => !isFullName(entry))];
  }

  private filterElements(
    entries: readonly MainSceneElementEntry[],
    modes: readonly SortingModeRuleRecord[],
  ): readonly MainSceneElementEntry[] {
    switch (this.filter) {
      case Favorite:
        return entries.filter((entry) => entry.isFavorite);
      case Recommend:
        return entries.filter((entry) => entry.isRecommended || entry.id === this.tutorialElementId);
      case 'filter': {
        const accepted = SortingModeRuleEvaluator.filterElements(entries, this.sortingModeId, modes);
        return this.keyword
          ? accepted.filter((entry) => entry.isDiscovered && nameOf(entry).includes(this.keyword))
          : accepted;
      }
      default:
        return entries;
    }
  }

  private isNarrowed(): boolean {
    return this.sortingModeId !== '' || this.keyword !== '';
  }

  private show(filter: DrawerFilter, sortingModeId: string, keyword: string): void {
    this.filter = filter;
    this.categoryId = MAIN_SCENE_ALL_CATEGORY_ID;
    this.sortingModeId = sortingModeId;
    this.keyword = keyword;
  }
}

/** Whether a search can find anything, discovered or not. */
export function isSearchKeywordKnown(entries: readonly MainSceneElementEntry[], keyword: string): boolean {
  const normalized = normalizeKeyword(keyword);
  return entries.some((entry) => nameOf(entry).includes(normalized));
}
