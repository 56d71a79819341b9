import type { BattleMainSceneCallbacks } from './BattleMainDependencies';

/** The board's callbacks that feed the tutorial. */
export type TutorialBoardCallbacks = Pick<
  BattleMainSceneCallbacks,
  | 'onMergeStarted'
  | 'onMergeCompleted'
  | 'onMergeDialogClosed'
  | 'onIngredientFilterModeSelected'
  | 'canSelectIngredientForTutorial'
  | 'onIngredientTutorialSelectionRejected'
  | 'onIngredientSelectedForTutorial'
  | 'shouldBlockIngredientClickForTutorial'
  | 'isPriorityIngredientPurchase'
  | 'onIngredientPurchaseStarted'
  | 'onIngredientPurchased'
  | 'onIngredientDetailOpened'
>;

/** The tutorial as the main scene runs it. */
export interface SceneTutorial {
  readonly boardCallbacks: TutorialBoardCallbacks;
  /** Once per scene, when the board stands. Settles when the first guide may be seen. */
  initializeTutorialFlow(): Promise<void>;
  /** Dialogs then lie above the guide. */
  hasActiveTutorialSession(): boolean;
  /** A dialog is about to open: the guide goes and comes back at a later flush. */
  hideTutorialGuideForDialog(): void;
  /** Something that may have held the guide back is over. */
  scheduleTutorialUiFlush(): void;
  /** The scene ends. */
  dispose(): void;
}
