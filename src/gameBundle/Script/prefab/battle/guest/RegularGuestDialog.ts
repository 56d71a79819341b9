import type { GameNode, Label } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { GameEvent } from '@loader/event/GameEvent';
import { setButtonLook, setButtonText } from '@loader/kit';
import {
  activateOrderBoostAd,
  EXTRA_VISIT_AD,
  getRemainingDailyVisits,
  getTotalDailyVisitLimit,
  grantExtraVisitAd,
  ORDER_BOOST_AD,
} from '@loader/service/guest/dailyVisits';
import { getGuestProgress, loadGuestState } from '@loader/service/guest/guestState';
import type { RegularGuestSpec } from '@loader/service/guest/RegularGuestSpec';
import { serveDrinkToGuest } from '@loader/service/guest/serveDrinkToGuest';
import { findGuest, REGULAR_GUEST_SPECS } from '@loader/service/guest/stories/guests';
import { getCompletedGuestCount, isGuestCompleted, isGuestDoneForToday } from '@loader/service/guest/storyProgress';
import { toggleAdvisor } from '@loader/service/guest/toggleAdvisor';
import { getAdRuleInfo } from '@loader/service/shared/adQuota';
import type { ListScrollView } from '../../../comScrollView/ListScrollView';
import { AdvertPlayer } from '../../commPre/AdvertPlayer';
import type { DrinkPicker } from './DrinkPicker';
import type { PostcardData } from './GuestPostcard';
import type { GuestStage } from './GuestStage';
import type { GuestStrip } from './GuestStrip';
import {
  type Answer,
  describeMiss,
  describePerfectServe,
  describeSelection,
  EXTRA_VISIT_TIP,
  showLine,
} from './guestTexts';
import type { ServeButtons } from './ServeButtons';

export type GuestDialogTab = 'serve' | 'postcards';

export interface RegularGuestDialogOptions {
  initialTab?: GuestDialogTab;
  preselectGuestId?: string;
  showTip?(text: string): void;
  onStateChanged?(): void;
}

const ADVERTS = {
  extraVisit: {
    ruleId: EXTRA_VISIT_AD,
    grant: grantExtraVisitAd,
    grantedTip: EXTRA_VISIT_TIP,
    usedUpTip: '今日加时邀客次数已用完~',
  },
  boost: {
    ruleId: ORDER_BOOST_AD,
    grant: activateOrderBoostAd,
    grantedTip: '★ 已激活本单双倍礼！下一杯满意招待可得双倍金币，老友返场再得 2 枚熟客印章',
    usedUpTip: '今日双倍礼次数已用完~',
  },
};

/** The little theatre: the regulars are served here, and their postcards are read. It keeps only what is chosen. */
export class RegularGuestDialog extends BaseDialog {
  tabServeBtn!: BaseButton;
  tabPostcardBtn!: BaseButton;
  dailyCounterLabel!: Label;
  servePanelNode!: GameNode;
  strip!: GuestStrip;
  guestStage!: GuestStage;
  picker!: DrinkPicker;
  selectedSummaryLabel!: Label;
  buttons!: ServeButtons;
  postcardPanelNode!: GameNode;
  postcardScrollView!: ListScrollView;

  private readonly adverts = new AdvertPlayer(this);
  private options: RegularGuestDialogOptions = {};
  private activeTab: GuestDialogTab = 'serve';
  private guest = REGULAR_GUEST_SPECS[0]!;
  private answer: Answer | null = null;
  /** The day whose orders are on the screen. */
  private shownDayKey = '';

  override onLoad(): void {
    super.onLoad();
    this.tabServeBtn.registerClickCallback(() => this.switchTab('serve'));
    this.tabPostcardBtn.registerClickCallback(() => this.switchTab('postcards'));
    this.strip.onSelect = (guest) => this.selectGuest(guest);
    this.picker.onChange = () => this.refresh();
    this.buttons.serve.registerClickCallback(() => this.handleServeClick());
    this.buttons.advisor.registerClickCallback(() => this.handleToggleAdvisorClick());
    this.buttons.boost.registerClickCallback(() => this.watchAdvert('boost'));
    this.buttons.extraVisit.registerClickCallback(() => this.watchAdvert('extraVisit'));
    this.addGlobalEvent(GameEvent.TIME_DAILY_REFRESHED, this.refresh);
  }

  show(options: RegularGuestDialogOptions = {}): void {
    this.options = options;
    const state = loadGuestState();
    const isUntold = ({ id }: RegularGuestSpec) => !isGuestCompleted(id, state);
    this.guest =
      findGuest(options.preselectGuestId) ?? [this.guest, ...REGULAR_GUEST_SPECS].find(isUntold) ?? this.guest;
    this.answer = null;
    this.picker.reset(isChild(this.guest));
    this.strip.centerOn(this.guest);
    this.showTab(options.initialTab ?? 'serve');
    this.showDialog();
  }

  // ---------- what is shown ----------

  private showTab(tab: GuestDialogTab): void {
    this.activeTab = tab;
    setButtonLook(this.tabServeBtn, tab === 'serve' ? 'highlight' : 'plain');
    setButtonLook(this.tabPostcardBtn, tab === 'postcards' ? 'highlight' : 'plain');
    this.servePanelNode.active = tab === 'serve';
    this.postcardPanelNode.active = tab === 'postcards';
    if (tab === 'postcards') this.postcardScrollView.init({ getListData: listPostcards });
    this.refresh();
  }

  private refresh(): void {
    const { guest } = this;
    const state = loadGuestState();
    if (state.dayKey !== this.shownDayKey) this.answer = null;
    this.shownDayKey = state.dayKey;
    setButtonText(this.tabPostcardBtn, `明信片 (${getCompletedGuestCount(state)}/${REGULAR_GUEST_SPECS.length})`);
    this.dailyCounterLabel.string = `今日接待 ${state.dailyCompletedCount}/${getTotalDailyVisitLimit(state)}`;
    this.strip.show(guest, state);
    this.guestStage.show(guest, state, this.answer);
    this.picker.giveWay(this.guestStage.extraHeight);
    showLine(this.selectedSummaryLabel, describeSelection(guest.id, state, this.picker.selectedDrink));
    this.buttons.show(guest.id, state);
    this.options.onStateChanged?.();
  }

  private tip(text: string): void {
    this.options.showTip?.(text);
  }

  // ---------- what the player does ----------

  private switchTab(tab: GuestDialogTab): void {
    if (tab !== this.activeTab) this.showTab(tab);
  }

  private selectGuest(guest: RegularGuestSpec): void {
    if (guest === this.guest) return;
    this.guest = guest;
    this.answer = null;
    this.picker.chooseFor(isChild(guest));
    this.refresh();
  }

  private handleServeClick(): void {
    const state = loadGuestState();
    // Past midnight the drink was chosen for yesterday's order: the player sees today's first.
    if (state.dayKey !== this.shownDayKey) this.refresh();
    else if (isGuestDoneForToday(this.guest.id, state)) this.switchTab('postcards');
    else if (getRemainingDailyVisits(state) > 0) this.serve();
    else this.tip(`今日 ${getTotalDailyVisitLimit(state)} 次常客接待已完成，明天再来哦~`);
  }

  private serve(): void {
    const drink = this.picker.selectedDrink;
    if (!drink) {
      this.tip('请先选择一杯已解锁的饮品~');
      return;
    }
    const result = serveDrinkToGuest(this.guest, drink);
    if (result.grade === 'perfect') {
      const { answer, tip } = describePerfectServe(this.guest, drink, result);
      this.answer = { ...answer, hidesNewOpening: true };
      this.guestStage.playGuestBounce('big');
      this.tip(tip);
    } else if (result.grade === 'miss') {
      this.answer = { ...describeMiss(result), hidesNewOpening: this.answer?.hidesNewOpening ?? false };
      this.guestStage.playGuestBounce('small');
    } else {
      this.tip(result.message);
    }
    this.refresh();
  }

  private handleToggleAdvisorClick(): void {
    this.tip(toggleAdvisor(this.guest));
    this.refresh();
  }

  private watchAdvert(kind: keyof typeof ADVERTS): void {
    const { ruleId, grant, grantedTip, usedUpTip } = ADVERTS[kind];
    const { placementId, remainingToday } = getAdRuleInfo(ruleId);
    if (remainingToday === 0) {
      this.tip(usedUpTip);
      return;
    }
    this.adverts.watch({
      placementId,
      onWatched: () => {
        if (grant().ok) this.tip(grantedTip);
        this.refresh();
      },
    });
  }
}

function isChild({ refusalOfAlcohol }: RegularGuestSpec): boolean {
  return refusalOfAlcohol !== undefined;
}

function listPostcards(): PostcardData[] {
  const state = loadGuestState();
  return REGULAR_GUEST_SPECS.map((guest) => ({ guest, progress: getGuestProgress(state, guest.id) }));
}
