import type { TutorialStepViewData } from './TutorialStepViewData';

export interface TutorialRewardItem {
  /** "currency", "feature" (not shown to the player) or "element" */
  type: string;
  id: string;
  count: number;
}

export interface TutorialReward {
  items: TutorialRewardItem[];
  /** Tells the player what it is for. */
  text: string;
}

/** The tutorial's answer to an event, a recovery or a skip. */
export interface TutorialHandleResult {
  /** The tutorial state changed. */
  changed: boolean;
  /** Rewards paid by this change. */
  rewards: TutorialReward[];
  /** The last step this change completed. */
  completedStepId?: string;
  tutorialCompleted?: boolean;
  /** The step that is current after the call. */
  currentStep: TutorialStepViewData | null;
}
