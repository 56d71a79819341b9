import type { Label } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import type { GameEventName } from '@loader/event/GameEvent';
import { canWatchDailyAd, getAdRuleInfo } from '@loader/service/shared/adQuota';
import type { FeatureClaimResult } from '@loader/service/shared/claims';
import { AdvertPlayer } from '../../commPre/AdvertPlayer';
import type { BarFeatureOptions } from '../BarFeatureOptions';

export type DailyDialogOptions = Pick<BarFeatureOptions, 'showTip' | 'playClickSound'>;

/** What the business board and the gifts share: they follow the save, and answer each claim with a tip. */
export abstract class DailyDialog<Options extends DailyDialogOptions> extends BaseDialog {
  headerTextLabel!: Label;

  protected options!: Options;
  protected abstract readonly redrawnOn: readonly GameEventName[];

  private readonly adverts = new AdvertPlayer(this);

  abstract refreshContent(): void;

  show(options: Options): void {
    this.options = options;
    for (const event of this.redrawnOn) this.addGlobalEvent(event, this.refreshContent);
    this.refreshContent();
    this.showDialog();
  }

  protected onTap(button: BaseButton, action: () => void): void {
    button.registerClickCallback(() => {
      if (this.isDialogClosing) return;
      this.options.playClickSound();
      action();
    });
  }

  protected announce(result: FeatureClaimResult): void {
    this.options.showTip(result.message);
  }

  /** An advert that ends after the dialog has gone pays nothing. */
  protected watchAdvertFor(adRewardId: string, claim: () => FeatureClaimResult): void {
    this.adverts.watch({
      placementId: getAdRuleInfo(adRewardId).placementId,
      mayPlay: () => canWatchDailyAd(adRewardId),
      onWatched: () => {
        this.announce(claim());
        this.refreshContent();
      },
    });
  }
}
