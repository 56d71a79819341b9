import type { GameNode } from '@engine';
import { getOpeningGiftSnapshot } from '@loader/service/daily/openingGiftSnapshot';
import { isOpeningGiftOnShow } from '@loader/service/daily/openingOffer';
import { getTodayKey } from '@loader/service/shared/barClock';
import type { BarFeature } from '../BarFeature';
import type { BarFeatureOptions } from '../BarFeatureOptions';
import { FeatureDialog } from '../FeatureDialog';
import { DailyEntry } from './DailyEntry';
import { type GiftMode, RETENTION_GIFT_DIALOG_PREFAB_PATH, type RetentionGiftDialog } from './RetentionGiftDialog';

/** The journal's entry stands between the two. */
const SECOND_ENTRY_BELOW = 268;

/** The entries "开张礼" and "老店礼" at the right edge. */
export class RetentionGiftEntryView implements BarFeature {
  private readonly opening: DailyEntry;
  private readonly legacy: DailyEntry;
  /** Not stored: after a restart the dot tells of today's payment again. */
  private legacyViewedDayKey = '';
  private readonly modal = new FeatureDialog<RetentionGiftDialog>(RETENTION_GIFT_DIALOG_PREFAB_PATH, 'gift');

  constructor(
    private readonly options: BarFeatureOptions,
    openingEntryBtnNode: GameNode,
    legacyEntryBtnNode: GameNode,
  ) {
    this.opening = new DailyEntry(openingEntryBtnNode, options, () => this.openModal('opening'));
    this.legacy = new DailyEntry(legacyEntryBtnNode, options, () => this.openLegacyUpgradeModal());
  }

  refresh(): void {
    const today = getTodayKey();
    const gifts = getOpeningGiftSnapshot(today);
    const { eligible, lastClaimDayKey } = gifts.legacyUpgradeGift;
    this.opening.show(isOpeningGiftOnShow(gifts), gifts.hasClaimableFreeGift);
    this.legacy.show(eligible, lastClaimDayKey === today && this.legacyViewedDayKey !== today);
    this.layOut();
  }

  /** The board places the first entry; a hidden one leaves its place to the second. */
  layOut(): void {
    const { y, active } = this.opening.node;
    this.legacy.node.y = active ? y - SECOND_ENTRY_BELOW : y;
  }

  private openLegacyUpgradeModal(): Promise<void> {
    this.legacyViewedDayKey = getTodayKey();
    this.refresh();
    return this.openModal('legacy');
  }

  private async openModal(mode: GiftMode): Promise<void> {
    await this.modal.open(this.options.hostNode, (dialog) => dialog.show({ ...this.options, mode }));
  }
}
