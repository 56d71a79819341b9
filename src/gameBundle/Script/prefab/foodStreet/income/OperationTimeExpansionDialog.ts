import type { Label, ProgressBar } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { setButtonText } from '@loader/kit';
import { canExpandIdleCap, expandIdleCap, findIdleCapAdvert } from '@loader/service/street/idleClaim';
import { getStreetConfig, getStreetRecord } from '@loader/service/street/openShops';
import { AdvertPlayer } from '../../commPre/AdvertPlayer';
import { showTip } from '../../commPre/showTip';
import { warnIfNotStored } from '../warnIfNotStored';
import { formatDuration } from './incomeTexts';

/** Lets the street earn for longer while the player is away, one advert at a time and for good. */
export class OperationTimeExpansionDialog extends BaseDialog {
  currentLabel!: Label;
  expandedLabel!: Label;
  progressStartLabel!: Label;
  progressEndLabel!: Label;
  progressBar!: ProgressBar;
  progressTextLabel!: Label;
  expandButton!: BaseButton;
  noteLabel!: Label;

  private readonly adverts = new AdvertPlayer(this);

  show(): void {
    this.expandButton.registerClickCallback(() => this.watchAdvert());
    this.redraw();
    this.showDialog();
  }

  private redraw(): void {
    const config = getStreetConfig();
    const expansions = getStreetRecord().idle.cap;
    const most = config.getIdleMaxCapLevel();
    const capAfter = (count: number) => formatDuration(config.getIdleCapMs(count));
    this.currentLabel.string = capAfter(expansions);
    this.expandedLabel.string = capAfter(expansions + 1);
    this.progressStartLabel.string = capAfter(0);
    this.progressEndLabel.string = capAfter(most);
    this.progressBar.progress = expansions < most ? expansions / most : 1;
    this.progressTextLabel.string = `扩容进度 ${Math.min(expansions, most)}/${most}`;
    const step = formatDuration(config.getIdleCapMs(1) - config.getIdleCapMs(0));
    this.noteLabel.string = `观看一次广告，经营时间上限永久+${step}`;
    setButtonText(this.expandButton, canExpandIdleCap() ? '看广告扩容一次' : '已扩容至上限');
    this.expandButton.interactable = findIdleCapAdvert() !== null;
  }

  private watchAdvert(): void {
    const advert = findIdleCapAdvert();
    if (advert)
      this.adverts.watch({ placementId: advert.placementId, paysWhenGone: true, onWatched: () => this.expand() });
  }

  private expand(): void {
    const result = expandIdleCap();
    warnIfNotStored(result, '[OperationTimeExpansionDialog] 扩容保存失败');
    if (result.ok) showTip(`经营时间上限已提升至${formatDuration(result.capMs)}`);
    if (this.isValid) this.redraw();
  }
}
