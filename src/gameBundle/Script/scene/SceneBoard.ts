import { Component, type GameNode } from '@engine';
import type { BattleMainDependencies } from './BattleMainDependencies';

/** The bar board as the main scene drives it. */
export abstract class SceneBoard extends Component {
  abstract initialize(dependencies: BattleMainDependencies): void;
  /** Names of the parts that the prefab lacks. */
  abstract getMissingBindingPaths(): string[];
  /** Contents of the merge slots; an emptied slot holds an empty text. */
  abstract getSelectedInputIds(): string[];
  abstract clearSelected(): void;
  abstract refreshImmediately(): void;
  abstract getMergeButtonNode(): GameNode | null;
}
