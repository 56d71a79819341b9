import type { GameplayConfigRepo } from '../../config/GameplayConfigRepo';
import type { TutorialStateModel } from '../../model/TutorialStateModel';

const STEP_DONE_CONDITION = /^(tutorial_step_\w+)_done$/;

/** Whether a feature of the main screen that the tutorial opens is open yet. */
export class FeatureUnlockService {
  constructor(
    private readonly gameplay: GameplayConfigRepo,
    private readonly tutorial: TutorialStateModel,
  ) {}

  /** A feature that no rule holds back is open. */
  isFeatureUnlocked(featureId: string): boolean {
    const rule = this.gameplay.getTutorialUnlocks().find((row) => row.feature_id === featureId);
    const step = STEP_DONE_CONDITION.exec(rule?.unlock_condition ?? '');
    return !step || this.tutorial.isCompleted() || this.tutorial.hasFlag(step[0]);
  }
}
