import type { GameNode } from '@engine';
import type { BattleMain } from '../prefab/battle/BattleMain';
import type { SceneTips } from './SceneTips';
import type { MainSceneTutorial } from './tutorial/MainSceneTutorial';

/** The main scene as its parts see it. */
export interface SceneStage {
  /** The board, ordinary dialogs and cards. */
  readonly dialogLayer: GameNode;
  /** Above all of `dialogLayer`: dialogs of top priority, the tutorial's guide and tips. */
  readonly comLayer: GameNode;
  readonly tips: SceneTips;
  readonly battleMain: BattleMain | null;
  readonly tutorial: MainSceneTutorial;
  /** The scene has ended: whatever arrives late does nothing. */
  readonly isDisposed: boolean;
}
