/*
 * Builds the two sets of callbacks through which the merge layer and the ingredient drawer reach
 * the rest of the battle. Most calls pass straight on; others tell the board's features of a
 * merge's stages, or supply an answer where the scene leaves an optional callback out. Board and
 * scene are asked at the time of each call, so their current state counts, except for the logger,
 * which is taken once.
 */
import type { BattleMain } from './BattleMain';
import type { BattleMainDependencies } from './BattleMainDependencies';
import type { IngredientDrawerCallbacks } from './drawer/BoardDrawer';
import { refillLastSuccessInputs } from './journal/refillLastSuccessInputs';
import type { MergeLayerFunctions } from './merge/BoardMergeLayer';

/** Joins the merge layer to the board and the main scene. */
export function createMergeLayerFunctions(board: BattleMain, scene: BattleMainDependencies): MergeLayerFunctions {
  // A completed merge and a failed presentation both tell this before they do anything else.
  const tellPresented = () => board.tellFeatures((feature) => feature.onMergePresented?.());
  return {
    getState: () => ({ selectedInputIds: board.getSelectedInputIds(), canMerge: board.canMerge }),
    removeSelectedAt: (slotIndex) => board.removeSelectedAt(slotIndex),
    previewMerge: (elementIds) => scene.previewMerge(elementIds),
    mergeSelected: () => board.mergeSelected(),
    onStateChanged: () => board.requestRefresh(),
    onMergeStarted: () => board.tellFeatures((feature) => feature.onMergeStarted?.()),
    // The features hear first, then the scene is awaited, and the drawer is refreshed after that.
    // If the scene's promise rejects, the refresh is skipped. finishMerge() isn't called here but
    // when the dialog closes.
    onMergeCompleted: async (resultId, inputIds) => {
      tellPresented();
      await scene.onMergeCompleted?.(resultId, inputIds);
      // Under the dialog: when it closes, the cards lie already where the next drink will find them.
      board.refreshDrawer();
    },
    onMergePresentationFailed: () => {
      tellPresented();
      // No closing of a dialog is waited for here: the merge is finished at once.
      board.finishMerge();
    },
    onMergeDialogClosed: () => board.finishMerge(),
    onCulinaryEncounterRequested: (rewards) => {
      board.tellFeatures((feature) => feature.onEncounterEntered?.());
      scene.onCulinaryEncounterRequested?.(rewards);
    },
    onQuickRefillLastCup: () => refillLastSuccessInputs(board, scene),
    showTip: (text) => scene.showTip?.(text),
    playSfx: (soundId) => scene.playSfx?.(soundId),
    logger: scene.logger,
  };
}

/** Joins the drawer to the board, the rules and the tutorial. */
export function createDrawerCallbacks(board: BattleMain, scene: BattleMainDependencies): IngredientDrawerCallbacks {
  return {
    isInteractionDisabled: () => board.isMergeInteractionLocked(),
    getSelectedInputIds: () => board.getSelectedInputIds(),
    selectElement: (elementId) => board.selectElement(elementId),
    playElementAdded: (picked, slotIndex, onDone) => board.playSelectedElementAdded(picked, slotIndex, onDone),
    getElementDetail: (elementId) => scene.getElementDetail(elementId),
    getElementSourceRecipeHint: (elementId) => scene.getElementSourceRecipeHint(elementId),
    canUseElementInMerge: (elementId) => scene.canUseElementInMerge(elementId),
    purchaseLockedElement: (elementId) => scene.purchaseLockedElement(elementId),
    revealLockedElement: (elementId) => scene.revealLockedElement(elementId),
    isRecipeInputRevealed: (recipeId, elementId) => scene.isRecipeInputRevealed(recipeId, elementId),
    revealRecipeInput: (recipeId, elementId) => scene.revealRecipeInput(recipeId, elementId),
    onStateChanged: () => board.requestRefresh(),
    // Without a callback from the scene the answer is true, so the tutorial holds no element back.
    // A false from the scene is kept, since ?? replaces only null and undefined.
    canSelectElementForTutorial: (elementId, selectedIds) =>
      scene.canSelectIngredientForTutorial?.(elementId, selectedIds) ?? true,
    onTutorialSelectionRejected: () => scene.onIngredientTutorialSelectionRejected?.(),
    onTutorialElementSelected: (elementId) => scene.onIngredientSelectedForTutorial?.(elementId),
    // Here a missing callback means false, so that clicks on elements go through.
    shouldBlockElementClick: () => scene.shouldBlockIngredientClickForTutorial?.() ?? false,
    isPriorityPurchase: (elementId) => scene.isPriorityIngredientPurchase?.(elementId) ?? false,
    onElementPurchased: (elementId) => scene.onIngredientPurchased?.(elementId),
    onElementDetailOpened: (elementId) => scene.onIngredientDetailOpened?.(elementId),
    onFilterModeSelected: (mode) => scene.onIngredientFilterModeSelected?.(mode),
    playClickSound: () => scene.playIngredientClickSound?.(),
    playElementSelectSound: (slotIndex) => scene.playIngredientSelectSound?.(slotIndex),
  };
}
