import { GameNode } from '@engine';
import { DIALOG_LAYERS } from '@loader/common/layers';
import { EventManager } from '@loader/event/EventManager';
import type { MergeFailedPayload } from '@loader/event/EventPayloadMap';
import { GameEvent } from '@loader/event/GameEvent';
import type { MergeFailureFeedback } from '@loader/service/failure/MergeFailureFeedbackService';
import { resolveMergeFailureTip } from '@loader/service/failure/mergeFailureTip';
import { GameSettingsService } from '@loader/settings/GameSettingsService';
import { type FailureCardAction, MergeFailureResultDialog } from '../prefab/battle/merge/MergeFailureResultDialog';
import { bringToTop } from './bringToTop';
import type { MainSceneRuntimeContext } from './MainSceneRuntimeContext';
import type { SceneStage } from './SceneStage';

const CARD_NAME = 'mergeFailureResultDialog';

/** Answers a failed merge with a sound, a short vibration and a card about the odd drink, or a tip when there is none. */
export class MergeFailures {
  constructor(
    private readonly stage: SceneStage,
    private readonly context: MainSceneRuntimeContext,
  ) {}

  handleMergeFailed(failure: MergeFailedPayload): void {
    GameSettingsService.vibrate('short');
    this.context.playSfx('sfx_merge_failed');
    const feedback = failure.reason === 'recipe_not_found' ? this.context.buildMergeFailureFeedback(failure) : null;
    if (feedback?.failureOutput) this.showMergeFailureFeedback(feedback);
    else this.stage.tips.showTip(resolveMergeFailureTip(failure.reason));
  }

  /** One card at a time: while it is open, further failures show nothing more. */
  private showMergeFailureFeedback(feedback: MergeFailureFeedback): void {
    const { dialogLayer, tips } = this.stage;
    if (dialogLayer.getChildByName(CARD_NAME)) return;
    EventManager.emit(GameEvent.UI_MERGE_FAILURE_EFFECT_REQUESTED, { uiEffect: feedback.uiEffect });
    const node = new GameNode(CARD_NAME, { zIndex: DIALOG_LAYERS.ordinary });
    bringToTop(node, dialogLayer);
    const card = node.addComponent(MergeFailureResultDialog);
    if (card.show(feedback, (action) => this.handleCardClosed(action, feedback.inputs))) return;
    node.destroy();
    tips.showTip(feedback.text);
  }

  private handleCardClosed(action: FailureCardAction, failedInputs: readonly string[]): void {
    const { battleMain, isDisposed } = this.stage;
    if (isDisposed || !battleMain || action !== 'clear' || !holdSame(battleMain.getSelectedInputIds(), failedInputs))
      return;
    battleMain.clearSelected();
    battleMain.refreshImmediately();
  }
}

/** The player may have changed the slots since the merge. */
function holdSame(slots: readonly string[], inputs: readonly string[]): boolean {
  const contents = (ids: readonly string[]) =>
    ids
      .map((id) => id.trim())
      .filter(Boolean)
      .sort()
      .join('|');
  return contents(slots) === contents(inputs);
}
