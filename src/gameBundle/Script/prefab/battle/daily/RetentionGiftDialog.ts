import type { GameNode, Label } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { GameEvent } from '@loader/event/GameEvent';
import { setButtonText, setClaimable } from '@loader/kit';
import { getOpeningGiftSnapshot } from '@loader/service/daily/openingGiftSnapshot';
import { claimOpeningGiftDay, OPENING_GIFT_DOUBLE_AD } from '@loader/service/daily/openingGifts';
import { claimDoubledOffer, getOpeningOffer } from '@loader/service/daily/openingOffer';
import { GIFT_DAYS } from '@loader/service/daily/retentionState';
import { getTodayKey } from '@loader/service/shared/barClock';
import { canWatchAdverts } from '../../commPre/AdvertPlayer';
import { DailyDialog, type DailyDialogOptions } from './DailyDialog';
import type { GiftDayCard } from './GiftDayCard';
import { describeLegacyDay, describeOpeningDay, doubleCaption, freeClaimCaption } from './giftTexts';

export const RETENTION_GIFT_DIALOG_PREFAB_PATH = 'prefab/battle/retentionGiftDialog';

export type GiftMode = 'opening' | 'legacy';

interface GiftPage {
  node: GameNode;
  cards: GiftDayCard[];
}

/** Seven login days: the opening gifts, which are taken by hand, or the legacy gifts, which come by themselves. */
export class RetentionGiftDialog extends DailyDialog<DailyDialogOptions & { mode: GiftMode }> {
  openingPage!: GiftPage & { claimButton: BaseButton; doubleButton: BaseButton };
  legacyPage!: GiftPage & { totalLabel: Label; okButton: BaseButton };

  protected readonly redrawnOn = [GameEvent.BAR_JOURNAL_UPDATED, GameEvent.STORAGE_PLAYER_STATE_LOADED];

  refreshContent(): void {
    const isLegacy = this.options.mode === 'legacy';
    this.openingPage.node.active = !isLegacy;
    this.legacyPage.node.active = isLegacy;
    if (isLegacy) this.showLegacyPage();
    else this.showOpeningPage();
  }

  private showOpeningPage(): void {
    const { cards, claimButton, doubleButton } = this.openingPage;
    const offer = getOpeningOffer(getTodayKey());
    const { freeDay, featuredDay } = offer;
    this.headerTextLabel.string = `7 日开张礼 · 第 ${offer.cumulativeLoginDays} 天`;
    for (const [index, day] of offer.days.entries()) {
      cards[index]!.show(describeOpeningDay(day, day.spec.day === featuredDay));
    }

    setButtonText(claimButton, freeClaimCaption(offer));
    setClaimable(claimButton.node, freeDay !== null);
    claimButton.interactable = freeDay !== null;
    this.onTap(claimButton, () => this.announce(claimOpeningGiftDay(freeDay!)));

    const canDouble = featuredDay !== null && !offer.isDoubleUsedUp && canWatchAdverts();
    setButtonText(doubleButton, doubleCaption(offer, canDouble));
    doubleButton.interactable = canDouble;
    this.onTap(doubleButton, () => this.watchAdvertFor(OPENING_GIFT_DOUBLE_AD, () => claimDoubledOffer(offer)));
  }

  private showLegacyPage(): void {
    const { cards, totalLabel, okButton } = this.legacyPage;
    const gift = getOpeningGiftSnapshot().legacyUpgradeGift;
    const total = gift.schedulePreview.reduce((sum, { coins }) => sum + coins, 0);
    this.headerTextLabel.string = `老店升级礼 · ${gift.claimedLoginDays}/${GIFT_DAYS} 天`;
    totalLabel.string = `已自动到账 ${gift.totalCoinsGranted} / ${total} 金币（每份 ${gift.unitDelta} 币）`;
    for (const [index, day] of gift.schedulePreview.entries()) cards[index]!.show(describeLegacyDay(day));
    this.onTap(okButton, () => this.closeDialog());
  }
}
