import { Component, GameNode, type Point, Prefab, type SpriteFrame } from '@engine';
import battleMain from '../../../../prefab/battle/battleMain';
import { BattleMain } from '../BattleMain';
import type { BoardDrawer, IngredientDrawerCallbacks, IngredientDrawerViewData } from '../drawer/BoardDrawer';
import type { BoardMergeLayer, MergeLayerFunctions } from '../merge/BoardMergeLayer';

/** Stands for the merge layer: a test merges through `functions` and says when a merge is being presented. */
export class TestMergeLayer extends Component implements BoardMergeLayer {
  functions!: MergeLayerFunctions;
  isPresenting = false;
  armedInputs: readonly string[] = [];

  initialize(_board: GameNode, functions: MergeLayerFunctions): void {
    this.functions = functions;
  }
  refresh(): void {}
  playElementAdded(_frame: SpriteFrame | null, _from: Point, _slotIndex: number, onDone: () => void): void {
    onDone();
  }
  showFull(): void {}
  requestMerge(): void {}
  armRepeatKeyForInputs(elementIds: readonly string[]): void {
    this.armedInputs = elementIds;
  }
  releasePresentation(): void {
    this.isPresenting = false;
  }
  isInteractionLocked(): boolean {
    return this.isPresenting;
  }
  isPresentationActive(): boolean {
    return this.isPresenting;
  }
  getStageNode(): GameNode {
    return this.node;
  }
  getMergeButtonNode(): null {
    return null;
  }
  getSlotNode(slotIndex: number): GameNode {
    return new GameNode(`slot ${slotIndex}`);
  }
}

/** Stands for the drawer: remembers what the board has shown. */
export class TestDrawer extends Component implements BoardDrawer {
  callbacks!: IngredientDrawerCallbacks;
  readonly shown: IngredientDrawerViewData[] = [];

  initialize(_board: GameNode, callbacks: IngredientDrawerCallbacks): void {
    this.callbacks = callbacks;
  }
  refresh(data: IngredientDrawerViewData): void {
    this.shown.push(data);
  }
  isFilterModeActive(): boolean {
    return false;
  }
  showAllElements(): void {}
  setTutorialRecommendedElement(): void {}
  getTutorialTargetNode(): null {
    return null;
  }
  ensureElementVisible(): boolean {
    return false;
  }
  isElementTargetReady(): boolean {
    return false;
  }
  getElementTargetNode(): null {
    return null;
  }
  runAfterListStable(): void {}
}

/** The real board with both parts in the hands of a test. */
export const boardWithTestParts = new Prefab('battleMain', () => {
  const root = battleMain.instantiate();
  const board = root.getComponent(BattleMain)!;
  board.mergeLayerComponent = root.addComponent(TestMergeLayer);
  board.ingredientDrawerLayerComponent = root.addComponent(TestDrawer);
  return root;
});
