import { Component } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { setButtonLook, setButtonText } from '@loader/kit';
import { EXTRA_VISIT_AD, getRemainingDailyVisits, ORDER_BOOST_AD } from '@loader/service/guest/dailyVisits';
import type { RegularGuestStoryState } from '@loader/service/guest/guestState';
import { isGuestCompleted, isGuestDoneForToday } from '@loader/service/guest/storyProgress';
import { findAdvisorSeat } from '@loader/service/guest/toggleAdvisor';
import { getAdRuleInfo } from '@loader/service/shared/adQuota';
import { canWatchAdverts } from '../../commPre/AdvertPlayer';

/** The row below the picker. What shows in it depends on the guest and on the day's visits and adverts. */
export class ServeButtons extends Component {
  serve!: BaseButton;
  boost!: BaseButton;
  advisor!: BaseButton;
  extraVisit!: BaseButton;

  show(guestId: string, state: RegularGuestStoryState): void {
    const isOldFriend = isGuestCompleted(guestId, state);
    const isDone = isGuestDoneForToday(guestId, state);
    const isOpen = getRemainingDailyVisits(state) > 0;
    const advertsLeft = (ruleId: string) => (canWatchAdverts() ? getAdRuleInfo(ruleId).remainingToday : 0);

    const boosts = advertsLeft(ORDER_BOOST_AD);
    this.boost.node.active = isOpen && !isDone && (state.boostNextServe || boosts > 0);
    this.boost.interactable = !state.boostNextServe;
    setButtonText(this.boost, state.boostNextServe ? '双倍已激活' : `双倍礼(剩${boosts})`);

    const isSeated = findAdvisorSeat(guestId) !== null;
    this.advisor.node.active = isOldFriend;
    setButtonLook(this.advisor, isSeated ? 'highlight' : 'plain');
    setButtonText(this.advisor, isSeated ? '★当前顾问' : '聘为顾问');

    const extraVisits = advertsLeft(EXTRA_VISIT_AD);
    this.extraVisit.node.active = !isOpen && !isDone && extraVisits > 0;
    setButtonText(this.extraVisit, `加时邀客(剩${extraVisits})`);

    setButtonLook(this.serve, isOpen && !isDone ? 'main' : 'plain');
    if (isDone) setButtonText(this.serve, '查看明信片');
    else if (!isOpen) setButtonText(this.serve, '今日已打烊');
    else setButtonText(this.serve, isOldFriend ? '端上老友特调' : '端上这杯特调');
  }
}
