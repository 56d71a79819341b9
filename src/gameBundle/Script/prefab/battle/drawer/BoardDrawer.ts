import type { Component, GameNode, Point, SpriteFrame } from '@engine';
import type {
  MainSceneCategoryTab,
  MainSceneElementEntry,
  MainSceneElementFilterMode,
  MainSceneSortingMode,
} from '@loader/service/drawer/MainSceneViewData';
import type { BattleMainRules } from '../BattleMainDependencies';

/** What the drawer asks of the game's rules by way of the board. */
type DrawerRules = Pick<
  BattleMainRules,
  | 'getElementDetail'
  | 'getElementSourceRecipeHint'
  | 'canUseElementInMerge'
  | 'purchaseLockedElement'
  | 'revealLockedElement'
  | 'isRecipeInputRevealed'
  | 'revealRecipeInput'
>;

/** An element on its way from its card into a slot. */
export interface FlyingElement {
  element: { id: string };
  spriteFrame: SpriteFrame | null;
  sourceWorldPosition: Point;
}

/** The element that the player picked, and the middle of its card's icon. */
export interface PickedElement extends FlyingElement {
  element: MainSceneElementEntry;
}

export interface IngredientDrawerViewData {
  elements: readonly MainSceneElementEntry[];
  categories: readonly MainSceneCategoryTab[];
  sortingModes: readonly MainSceneSortingMode[];
  activeSortingModeId: string;
  /** Contents of the slots; an empty slot holds an empty text. */
  selectedInputIds: readonly string[];
}

/** Everything by which the drawer reaches the board, the rules and the tutorial. */
export interface IngredientDrawerCallbacks extends DrawerRules {
  isInteractionDisabled(): boolean;
  getSelectedInputIds(): string[];
  /** Puts the element into the first empty slot; false when it cannot be used or the slots are full. */
  selectElement(elementId: string): boolean;
  playElementAdded(picked: PickedElement, slotIndex: number, onDone: () => void): void;
  /** Asks for a refresh in the next frame. */
  onStateChanged(): void;
  canSelectElementForTutorial(elementId: string, selectedIds: readonly string[]): boolean;
  onTutorialSelectionRejected(): void;
  onTutorialElementSelected(elementId: string): void;
  shouldBlockElementClick(): boolean;
  /** The purchase belongs to the tutorial. */
  isPriorityPurchase(elementId: string): boolean;
  onElementPurchased(elementId: string): void;
  onElementDetailOpened(elementId: string): void;
  onFilterModeSelected(mode: MainSceneElementFilterMode): void;
  playClickSound(): void;
  playElementSelectSound(slotIndex: number): void;
}

export type ElementTargetKind = 'icon' | 'item' | 'buyButton';

/** The ingredient drawer as the board drives it. */
export interface BoardDrawer extends Component {
  initialize(board: GameNode, callbacks: IngredientDrawerCallbacks): void;
  refresh(data: IngredientDrawerViewData, keepPosition?: boolean): void;
  isFilterModeActive(mode: MainSceneElementFilterMode): boolean;
  /** Takes all filters off. */
  showAllElements(): void;
  setTutorialRecommendedElement(elementId: string): void;
  getTutorialTargetNode(key: string): GameNode | null;
  /** False for an element that the drawer does not list. */
  ensureElementVisible(elementId: string, delaySeconds?: number): boolean;
  isElementTargetReady(elementId: string): boolean;
  getElementTargetNode(elementId: string, kind?: ElementTargetKind): GameNode | null;
  runAfterListStable(callback: () => void): void;
}
