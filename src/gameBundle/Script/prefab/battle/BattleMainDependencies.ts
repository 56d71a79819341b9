import type { DebugLogger } from '@loader/debug/DebugLogger';
import type { CulinaryRewardSnapshot } from '@loader/model/culinaryRecords';
import type { MainSceneRuntimeState } from '@loader/service/drawer/MainSceneRuntimeState';
import type { MainSceneElementFilterMode, MainSceneViewData } from '@loader/service/drawer/MainSceneViewData';
import type { ElementActionResult } from '@loader/service/element/ElementActionResult';
import type { ElementDetailView, ElementRecipeView } from '@loader/service/element/ElementDetailView';
import type { MergeResult } from '@loader/service/merge/MergeResult';
import type { MergePreview } from '@loader/service/merge/previewMerge';
import type { TaskViewData } from '@loader/service/task/TaskViewData';

/** What the bar board asks of the game's rules; the runtime context makes it. */
export interface BattleMainRules {
  buildViewData(state: MainSceneRuntimeState & { selectedInputIds: readonly string[] }): MainSceneViewData;
  getRuntimeState(): MainSceneRuntimeState;
  executeMerge(elementIds: readonly string[]): Promise<MergeResult>;
  getElementDetail(elementId: string): ElementDetailView | undefined;
  getElementSourceRecipeHint(elementId: string): ElementRecipeView | undefined;
  canUseElementInMerge(elementId: string): boolean;
  purchaseLockedElement(elementId: string): ElementActionResult;
  revealLockedElement(elementId: string): ElementActionResult;
  isRecipeInputRevealed(recipeId: string, elementId: string): boolean;
  revealRecipeInput(recipeId: string, elementId: string): ElementActionResult;
  previewMerge(elementIds: readonly string[]): MergePreview | null;
  buildTaskDialogViewData(): TaskViewData;
  isTaskEntryUnlocked(): boolean;
  logger: DebugLogger;
}

/** How the bar board tells the main scene what happens on it; the main scene adds it. */
export interface BattleMainSceneCallbacks {
  /** The success dialog is open; it waits for the answer. */
  onMergeCompleted(resultId: string, inputIds: readonly string[]): Promise<void>;
  /** The player chose to see the encounter that the merge started. */
  onCulinaryEncounterRequested(rewards: readonly CulinaryRewardSnapshot[]): void;
  /** An encounter or a reward has been asked for, though it may not show yet. */
  isDialogComing(): boolean;
  showTip(text: string): void;
  playSfx(soundId: string): void;
  onIngredientFilterModeSelected(mode: MainSceneElementFilterMode): void;
  canSelectIngredientForTutorial(elementId: string, selectedIds: readonly string[]): boolean;
  onIngredientTutorialSelectionRejected(): void;
  /** The element has landed in a slot. */
  onIngredientSelectedForTutorial(elementId: string): void;
  shouldBlockIngredientClickForTutorial(): boolean;
  /** The purchase belongs to the tutorial. */
  isPriorityIngredientPurchase(elementId: string): boolean;
  /** The last reward dialog of the purchase has closed. */
  onIngredientPurchased(elementId: string): void;
  onIngredientDetailOpened(elementId: string): void;
  playIngredientClickSound(): void;
  playIngredientSelectSound(slotIndex: number): void;
  playCupPokeSound(): void;
}

/** Everything the bar board knows of the game around it. */
export type BattleMainDependencies = BattleMainRules & Partial<BattleMainSceneCallbacks>;
