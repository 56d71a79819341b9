import { engine, type GameNode, type Label } from '@engine';
import { GameDefine } from '@loader/common/GameDefine';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { setButtonLook } from '@loader/kit';
import { COINS, FAME, HINT_TICKETS } from '@loader/model/currencyIds';
import { getBanquetPhase1Bonus } from '@loader/service/journal/advisors';
import type { StreetResult } from '@loader/service/street/changeStreet';
import { getStreetRecord } from '@loader/service/street/openShops';
import {
  claimBanquet,
  claimDoubledBanquet,
  findBanquetDoubleAdvert,
  getBanquetResult,
  type PartyResult,
  type PartyReward,
} from '@loader/service/street/party/partyClaim';
import { AdvertPlayer } from '../../commPre/AdvertPlayer';
import { currencyItem, requestRewardDialog } from '../../commPre/requestRewardDialog';
import { warnIfNotStored } from '../warnIfNotStored';
import type { PartyRating } from './PartyRating';
import { describeBarBonus, describeExtraReward } from './partyTexts';

/** How the stored party went, and its reward: to be claimed once, as it is or doubled by an advert. */
export class FoodStreetBanquetScoreDialog extends BaseDialog {
  banquetNameLabel!: Label;
  rating!: PartyRating;
  bonusLabel!: Label;
  /** Holds the two labels below. */
  rewardNode!: GameNode;
  fameAmountLabel!: Label;
  extraRewardLabel!: Label;
  /** In place of a reward that was claimed earlier. */
  claimedNode!: GameNode;
  doubleClaimButton!: BaseButton;
  normalClaimButton!: BaseButton;

  private day = '';
  private readonly adverts = new AdvertPlayer(this);

  override onLoad(): void {
    super.onLoad();
    this.normalClaimButton.registerClickCallback(() => this.finishClaim(claimBanquet(this.day), '普通领取保存失败'));
    this.doubleClaimButton.registerClickCallback(() => this.handleDoubleClaim());
  }

  /** False when no party of that day is stored. */
  show(dayKey: string, playsRating = false): boolean {
    this.day = dayKey.trim();
    if (!this.day) {
      engine.log.error('[FoodStreetBanquetScoreDialog] 节点绑定或宴席日期无效');
      return false;
    }
    const result = this.refreshView();
    if (!result) {
      engine.log.warn(`[FoodStreetBanquetScoreDialog] 宴席结算数据无效: ${this.day}`);
      return false;
    }
    // A reward that is claimed here stays in view; one claimed earlier is not offered again.
    this.rewardNode.active = !getStreetRecord().banquet.claimed;
    this.claimedNode.active = !this.rewardNode.active;
    if (playsRating) this.rating.celebrate(result);
    this.showDialog();
    return true;
  }

  /** Answers what it shows. */
  private refreshView(): PartyResult | null {
    const result = getBanquetResult(this.day);
    if (!result) return null;
    const { dishes, reward, claimed } = getStreetRecord().banquet;
    const canDouble = findBanquetDoubleAdvert(this.day) !== null;
    // A party that can no longer be scored shows its old total, in which today's bonuses have no part.
    const isScoredAnew = result.scoreItems.length > 0;
    this.banquetNameLabel.string = result.banquetName;
    this.rating.show(result);
    this.bonusLabel.string = isScoredAnew ? describeBarBonus(getBanquetPhase1Bonus(dishes)) : '';
    this.fameAmountLabel.string = `+${reward}`;
    this.extraRewardLabel.string = describeExtraReward(result);
    this.doubleClaimButton.interactable = canDouble;
    this.normalClaimButton.interactable = !claimed;
    setButtonLook(this.normalClaimButton, canDouble ? 'plain' : 'highlight');
    return result;
  }

  private handleDoubleClaim(): void {
    const advert = findBanquetDoubleAdvert(this.day);
    if (!advert) return;
    this.adverts.watch({
      placementId: advert.placementId,
      paysWhenGone: true,
      onWatched: () => this.finishClaim(claimDoubledBanquet(this.day), '广告领取保存失败'),
    });
  }

  private finishClaim(result: StreetResult<PartyReward>, failure: string): void {
    warnIfNotStored(result, `[FoodStreetBanquetScoreDialog] ${failure}`);
    if (!result.ok) return;
    // First, so that what was paid is shown whatever becomes of the drawing.
    showClaimReward(result);
    if (this.isValid) this.refreshView();
  }
}

function showClaimReward({ fame, coins, hintTickets }: PartyReward): void {
  const items = [
    { id: FAME, type: GameDefine.GetItemDialogItemType.Resource, count: fame },
    currencyItem(COINS, coins),
    currencyItem(HINT_TICKETS, hintTickets),
  ].filter(({ count }) => count > 0);
  requestRewardDialog({ items }, { topPriority: true });
}
