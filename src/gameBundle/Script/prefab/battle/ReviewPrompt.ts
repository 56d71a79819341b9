/*
 * Turns the player's progress into a dialog that asks for a review. A refresh has to pass three
 * gates: a usable store address, a milestone pending for the current counts, and no blocked
 * interaction. Past them it records the milestone as shown and emits the dialog request, whose two
 * buttons record the decision.
 */
import { PlatformManager } from '@loader/channel/PlatformManager';
import { httpUrl } from '@loader/common/httpUrl';
import { FunnelTelemetryService } from '@loader/debug/FunnelTelemetryService';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { BarFeatureUnlockService } from '@loader/service/journal/BarFeatureUnlockService';
import type { BarFeature } from './BarFeature';
import type { BarFeatureOptions } from './BarFeatureOptions';

/** Asks for a review in the store when the player has just got somewhere. Builds without a store page never ask. */
export class ReviewPrompt implements BarFeature {
  constructor(private readonly options: Pick<BarFeatureOptions, 'isInteractionBlocked'>) {}

  refresh(): void {
    const address = FunnelTelemetryService.getTapTapStoreUrl();
    if (!httpUrl(address)) return;
    const { openedShopCount, unlockedDishCount } = BarFeatureUnlockService.getProgressSnapshot();
    const milestone = FunnelTelemetryService.getPendingReviewMilestone(openedShopCount, unlockedDishCount);
    // Nothing has been recorded by this point, so a milestone that comes due while interaction is
    // blocked is left for a later refresh.
    if (!milestone || this.options.isInteractionBlocked()) return;
    FunnelTelemetryService.markReviewPromptShown(milestone.milestoneId);
    // Called while the dialog data is built, it returns the callback that runs on the tap. The
    // callback opens the same address that was checked above.
    const answer = (accepted: boolean) => () => {
      FunnelTelemetryService.markReviewDecision(accepted);
      if (accepted) PlatformManager.instance.platform.callUnique('openUrl', address);
    };
    EventManager.emit(GameEvent.UI_COMMON_DIALOG_REQUESTED, {
      data: {
        comesByItself: true,
        title: milestone.title,
        content: milestone.content,
        closeButtonVisible: true,
        maskCloseEnabled: true,
        leftButton: { text: '下次再说', callback: answer(false) },
        rightButton: { text: '去写评价', callback: answer(true) },
      },
    });
  }
}
