/*
 * Builds a board without pictures, so that scene code can run against it: the prefab puts the
 * component on a root with one merge button, and tests set the selection directly.
 */
import { GameNode, Prefab } from '@engine';
import type { BattleMainDependencies } from '../BattleMainDependencies';
import { SceneBoard } from '../SceneBoard';

/** Stands for the bar board: slots without pictures. */
export class TestBoard extends SceneBoard {
  dependencies!: BattleMainDependencies;
  selectedIds: string[] = [];

  initialize(dependencies: BattleMainDependencies): void {
    this.dependencies = dependencies;
  }
  getMissingBindingPaths(): string[] {
    // An empty list reports that no binding is missing.
    return [];
  }
  getSelectedInputIds(): string[] {
    // A copy, so that a caller who changes the list leaves the selection alone.
    return [...this.selectedIds];
  }
  clearSelected(): void {
    this.selectedIds = [];
  }
  refreshImmediately(): void {}
  getMergeButtonNode(): GameNode | null {
    return this.node.getChildByName('MergeButton');
  }
}

export const testBoard = new Prefab('battleMain', () => {
  const root = new GameNode('battleMain');
  root.addComponent(TestBoard);
  root.addChild(new GameNode('MergeButton', { y: 100 }));
  return root;
});
