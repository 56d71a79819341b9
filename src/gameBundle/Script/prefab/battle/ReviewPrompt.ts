import { AppRuntime } from '@loader/app/AppRuntime';
import { PlatformManager } from '@loader/channel/PlatformManager';
import { httpUrl } from '@loader/common/httpUrl';
import { GameDataManager } from '@loader/data/GameDataManager';
import { FunnelTelemetryService } from '@loader/debug/FunnelTelemetryService';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import type { BarFeature } from './BarFeature';
import type { BarFeatureOptions } from './BarFeatureOptions';

/** Asks for a review in the store when the player has just got somewhere. Builds without a store page never ask. */
export class ReviewPrompt implements BarFeature {
  constructor(private readonly options: Pick<BarFeatureOptions, 'isInteractionBlocked'>) {}

  refresh(): void {
    const address = FunnelTelemetryService.getTapTapStoreUrl();
    if (!httpUrl(address)) return;
    const milestone = FunnelTelemetryService.getPendingReviewMilestone(countOpenedShops(), countKnownDrinks());
    if (!milestone || this.options.isInteractionBlocked()) return;
    FunnelTelemetryService.markReviewPromptShown(milestone.milestoneId);
    const answer = (accepted: boolean) => () => {
      FunnelTelemetryService.markReviewDecision(accepted);
      if (accepted) PlatformManager.instance.platform.callUnique('openUrl', address);
    };
    EventManager.emit(GameEvent.UI_COMMON_DIALOG_REQUESTED, {
      data: {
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

function countKnownDrinks(): number {
  const { elementConfigRepo } = AppRuntime.getConfigRuntime();
  const ids = GameDataManager.instance.discoveryModel.getSnapshot();
  return ids.filter((id) => elementConfigRepo.getById(id)?.category === 'dish').length;
}

function countOpenedShops(): number {
  const { shops } = GameDataManager.instance.foodStreetData.getData();
  return Object.values(shops).filter(({ level }) => level > 0).length;
}
