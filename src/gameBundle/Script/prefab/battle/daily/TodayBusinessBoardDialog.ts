import type { GameNode, ProgressBar } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { FunnelTelemetryService } from '@loader/debug/FunnelTelemetryService';
import { GameEvent } from '@loader/event/GameEvent';
import { setButtonLook, setButtonText, setClaimable, setProgress, setStamps } from '@loader/kit';
import { claimForAdvert } from '@loader/service/daily/claimForAdvert';
import {
  type ChestTier,
  claimChestTier,
  claimFullAdBonus,
  getBusinessSnapshot,
  type TodayBusinessSnapshot,
} from '@loader/service/daily/todayBusinessBoard';
import {
  TODAY_BOARD_FULL_AD_BONUS_COINS as BONUS,
  type BusinessJumpTarget,
  TODAY_BOARD_BONUS_AD,
  TODAY_BUSINESS_ACTIVITIES,
  TODAY_BUSINESS_CHEST_TIERS,
} from '@loader/service/daily/todayBusinessSpecs';
import { canWatchDailyAd } from '@loader/service/shared/adQuota';
import { canWatchAdverts } from '../../commPre/AdvertPlayer';
import type { BarFeatureOptions } from '../BarFeatureOptions';
import type { ActivityRow } from './ActivityRow';
import { DailyDialog, type DailyDialogOptions } from './DailyDialog';

export const TODAY_BUSINESS_BOARD_DIALOG_PREFAB_PATH = 'prefab/battle/todayBusinessBoardDialog';

export type TodayBusinessBoardDialogOptions = DailyDialogOptions &
  Pick<
    BarFeatureOptions,
    'onOpenShopCatModal' | 'onOpenDailyFortuneModal' | 'onOpenBarJournalModal' | 'onOpenFoodStreetMain'
  >;

/** On the dark slate an open stamp would outshine the stamped ones. */
const OPEN_STAMP_OPACITY = 80;

const JUMPS: Record<BusinessJumpTarget, (board: TodayBusinessBoardDialogOptions) => void> = {
  merge: (board) => board.showTip('直接在主吧台选择材料完成调制即可累计今日待办~'),
  shop_cat: (board) => board.onOpenShopCatModal(),
  daily_fortune: (board) => board.onOpenDailyFortuneModal(),
  journal_today: (board) => board.onOpenBarJournalModal('today'),
  journal_signature: (board) => board.onOpenBarJournalModal('signature'),
  food_street: (board) => board.onOpenFoodStreetMain(),
};

/** The day's seven activities, with their three chests and the bonus for all of them. */
export class TodayBusinessBoardDialog extends DailyDialog<TodayBusinessBoardDialogOptions> {
  stamps!: GameNode;
  progressBar!: ProgressBar;
  /** Both lists are in the order of their tables. */
  tierButtons: BaseButton[] = [];
  rows: ActivityRow[] = [];
  bonusButton!: BaseButton;

  protected readonly redrawnOn = [
    GameEvent.BAR_JOURNAL_UPDATED,
    GameEvent.DISCOVERY_UPDATED,
    GameEvent.STORAGE_PLAYER_STATE_SAVED,
  ];

  override onLoad(): void {
    super.onLoad();
    TODAY_BUSINESS_CHEST_TIERS.forEach(({ tierId }, index) => {
      const button = this.tierButtons[index]!;
      this.onTap(button, () => this.announce(claimChestTier(tierId)));
    });
    TODAY_BUSINESS_ACTIVITIES.forEach(({ jumpTarget }, index) => {
      this.onTap(this.rows[index]!.goButton, () => this.handleJumpTarget(jumpTarget));
    });
    const claimBonus = () => claimForAdvert(TODAY_BOARD_BONUS_AD, claimFullAdBonus);
    this.onTap(this.bonusButton, () => this.watchAdvertFor(TODAY_BOARD_BONUS_AD, claimBonus));
  }

  override show(options: TodayBusinessBoardDialogOptions): void {
    FunnelTelemetryService.recordBoardOpen();
    super.show(options);
  }

  refreshContent(): void {
    const day = getBusinessSnapshot();
    this.headerTextLabel.string = `今日营业看板 · ${day.completedCount}/${day.totalCount}`;
    this.showStamps(day.completedCount);
    setProgress(this.progressBar, day.completedCount / day.totalCount);
    for (const [index, tier] of day.tiers.entries()) showTier(this.tierButtons[index]!, tier);
    for (const [index, activity] of day.activities.entries()) this.rows[index]!.show(activity);
    this.showBonus(day);
  }

  handleJumpTarget(target: BusinessJumpTarget): void {
    this.closeDialog(() => JUMPS[target](this.options));
  }

  private showStamps(count: number): void {
    setStamps(this.stamps, count);
    for (const [index, stamp] of this.stamps.children.entries())
      stamp.opacity = index < count ? 255 : OPEN_STAMP_OPACITY;
  }

  private showBonus({ totalCount, fullAdBonusEligible, fullAdBonusClaimed }: TodayBusinessSnapshot): void {
    const isDue = fullAdBonusEligible && !fullAdBonusClaimed;
    const isOffered = isDue && canWatchDailyAd(TODAY_BOARD_BONUS_AD) && canWatchAdverts();
    const otherwise = fullAdBonusClaimed
      ? `✓ 今日满 ${totalCount} 项广告加领已领取 (+${BONUS}币)`
      : `完成全部 ${totalCount} 项后可看广告加领 +${BONUS} 金币`;
    setButtonText(this.bonusButton, isDue ? `📺 满 ${totalCount} 项看广告加领 +${BONUS} 金币` : otherwise);
    this.bonusButton.interactable = isOffered;
    setClaimable(this.bonusButton.node, isOffered);
  }
}

/** A locked chest takes taps too: it answers how much is missing. */
function showTier(button: BaseButton, { spec, unlocked, claimed }: ChestTier): void {
  const isReady = unlocked && !claimed;
  const lead = isReady ? '领 ' : '';
  setButtonText(button, (claimed ? '✓ ' : lead) + spec.label);
  setButtonLook(button, isReady ? 'highlight' : 'plain');
  setClaimable(button.node, isReady);
  button.interactable = !claimed;
}
