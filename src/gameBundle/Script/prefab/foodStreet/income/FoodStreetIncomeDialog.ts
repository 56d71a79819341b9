import type { Label, ProgressBar, RichText } from '@engine';
import { GameDefine } from '@loader/common/GameDefine';
import type { DialogLayer } from '@loader/common/layers';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { coloredText, setButtonLook, setButtonText } from '@loader/kit';
import { COINS, FAME } from '@loader/model/currencyIds';
import type { StreetResult } from '@loader/service/street/changeStreet';
import { getIdleShare } from '@loader/service/street/currentIncome';
import {
  canExpandIdleCap,
  claimDoubledIdleIncome,
  claimIdleIncome,
  getIdleOffer,
  type IdleReward,
  settleIdleIncome,
} from '@loader/service/street/idleClaim';
import { getStreetConfig, getStreetRecord } from '@loader/service/street/openShops';
import { evaluateStreetCombos } from '@loader/service/street/week/streetCombos';
import { AdvertPlayer } from '../../commPre/AdvertPlayer';
import { openDialog, type PlainDialog } from '../../commPre/openDialog';
import { requestRewardDialog } from '../../commPre/requestRewardDialog';
import { showTip } from '../../commPre/showTip';
import { warnIfNotStored } from '../warnIfNotStored';
import { COMBO_VIEW } from '../week/FoodStreetComboView';
import { describeComboButton, describeOutput, formatDuration } from './incomeTexts';

const EXPANSION_DIALOG = 'prefab/foodStreet/operationTimeExpansionDialog';
/** The first minutes already show as a piece of the bar. */
const LEAST_PROGRESS = 0.06;
const ELAPSED_COLOR = '#6E9D48';

/** The fame that has come together, with its coins: to be claimed as it is, or doubled by an advert. */
export class FoodStreetIncomeDialog extends BaseDialog {
  incomeAmountLabel!: Label;
  accumulatedCoinLabel!: Label;
  accumulatedTimeLabel!: RichText;
  idleProgressBar!: ProgressBar;
  hourlyIncomeLabel!: Label;
  comboButton!: BaseButton;
  expandButton!: BaseButton;
  doubleClaimButton!: BaseButton;
  normalClaimButton!: BaseButton;
  normalClaimAmountLabel!: Label;
  normalClaimCoinLabel!: Label;

  private readonly adverts = new AdvertPlayer(this);

  override onLoad(): void {
    super.onLoad();
    this.normalClaimButton.registerClickCallback(() => this.finishClaim(claimIdleIncome(), '普通领取保存失败'));
    this.doubleClaimButton.registerClickCallback(() => this.watchToDouble());
    this.expandButton.registerClickCallback(() => this.openAbove(EXPANSION_DIALOG));
    this.comboButton.registerClickCallback(() => this.openAbove(COMBO_VIEW, 'streetCombos'));
  }

  /** False when the income could not be settled. */
  show(): boolean {
    const result = settleIdleIncome();
    warnIfNotStored(result, '[FoodStreetIncomeDialog] 挂机收益结算保存失败');
    if (!result.ok && result.reason === 'storage_failed') return false;
    this.redraw();
    this.addSecondTimerCallback(this.redraw);
    this.showDialog();
    return true;
  }

  private redraw(): void {
    const { preview, fame, coins, canClaim, isTooEarly, doubleAdvert } = getIdleOffer();
    const { elapsedMs, capMs, hourlyIncome } = preview;
    const combos = evaluateStreetCombos(getStreetRecord());
    this.incomeAmountLabel.string = `+${fame}`;
    this.accumulatedCoinLabel.string = `+${coins}`;
    this.accumulatedTimeLabel.string = `已累计 ${coloredText(formatDuration(elapsedMs), ELAPSED_COLOR)} / ${formatDuration(capMs)}`;
    const filled = getIdleShare(preview);
    this.idleProgressBar.progress = filled > 0 ? Math.max(LEAST_PROGRESS, filled) : 0;
    this.hourlyIncomeLabel.string = describeOutput(hourlyIncome, coins, combos);
    setButtonText(this.comboButton, describeComboButton(combos));

    const minutes = getStreetConfig().getIdleNormalMinMinutes();
    setButtonText(this.normalClaimButton, isTooEarly ? `满${minutes}分可领` : '普通领取');
    this.normalClaimAmountLabel.string = ` ${fame}`;
    this.normalClaimCoinLabel.string = ` ${coins}`;
    this.normalClaimButton.interactable = canClaim;
    setButtonLook(this.normalClaimButton, doubleAdvert ? 'plain' : 'highlight');
    this.doubleClaimButton.interactable = doubleAdvert !== null;
    this.expandButton.interactable = canExpandIdleCap();
  }

  private watchToDouble(): void {
    const { doubleAdvert } = getIdleOffer();
    if (!doubleAdvert) return;
    this.adverts.watch({
      placementId: doubleAdvert.placementId,
      paysWhenGone: true,
      onWatched: () => this.finishClaim(claimDoubledIdleIncome(), '广告领取保存失败'),
    });
  }

  private finishClaim(result: StreetResult<IdleReward>, failure: string): void {
    warnIfNotStored(result, `[FoodStreetIncomeDialog] ${failure}`);
    if (this.isValid) this.redraw();
    if (!result.ok) return;
    if (result.fame === 0) {
      showTip('这次还没有收益，先给店铺上架饮品吧~');
      return;
    }
    const type = GameDefine.GetItemDialogItemType.Resource;
    const items = [{ id: FAME, type, count: result.fame }];
    if (result.coins > 0) items.push({ id: COINS, type, count: result.coins });
    requestRewardDialog({ items }, { topPriority: true });
  }

  private openAbove(path: string, layer?: DialogLayer): void {
    void openDialog<PlainDialog>(path, this.node.parent, (dialog) => dialog.show(), {
      layer,
      above: this.node,
      opener: this,
    });
  }
}
