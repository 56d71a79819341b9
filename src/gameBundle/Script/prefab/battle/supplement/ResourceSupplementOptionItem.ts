/*
 * Draws one option row and keeps its button in step with the daily limit and the cooldown. `show`
 * fills in everything fixed and stores the view; `refreshState` then works out limit, wait and
 * button from that view and the current time, so the owner can call it repeatedly without
 * rebuilding the row.
 */
import { Component, type GameNode, type Label, Sprite } from '@engine';
import { formatWait } from '@loader/common/formatTime';
import type { BaseButton } from '@loader/component/BaseButton';
import { componentOf, palette, setButtonLook, setButtonText, showPicture } from '@loader/kit';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import GameUtil from '@loader/util/GameUtil';
import type { SupplementOptionView } from './describeSupplementOption';

/** One way to obtain a currency, with the button that takes it. */
export class ResourceSupplementOptionItem extends Component {
  titleLab!: Label;
  descLab!: Label;
  rewardIcon!: GameNode;
  limitLab!: Label;
  timeLab!: Label;
  actionBtn!: BaseButton;
  costIcon!: Sprite;

  /**
   * Null until `show` has run, and `refreshState` does nothing until then.
   */
  private view: SupplementOptionView | null = null;

  /** Without a currency it is the way to more encounters. The owner keeps the icons. */
  show(view: SupplementOptionView, currencyId: string, owner: GameNode, onTake: () => void): void {
    this.view = view;
    const { title, description, cost, way } = view;
    this.titleLab.string = title;
    // Moves the first full-width bracket and what follows it to a second line.
    this.descLab.string = description.replace('（', '\n（');
    if (currencyId) GameUtil.loadCurrencyIcon(currencyId, owner, this.rewardIcon);
    else showPicture(componentOf(this.rewardIcon, Sprite), 'icon-encounter');
    setButtonLook(this.actionBtn, way === 'exchange' ? 'highlight' : 'rewarded');
    setButtonText(this.actionBtn, cost ? String(cost.amount) : '免费');
    if (cost) GameUtil.loadCurrencyIcon(cost.currencyId, owner, this.costIcon.node);
    else showPicture(this.costIcon, way === 'share' ? 'icon-share' : 'icon-advert');
    this.actionBtn.registerClickCallback(onTake);
    this.refreshState();
  }

  /** The wait goes on while the dialog is open. */
  refreshState(): void {
    if (!this.view) return;
    const { option, dailyLimit } = this.view;
    // Capped, so that the comparison below also holds when more was used than allowed: 6 of 5
    // becomes 5 and counts as used up. A limit of 0 never does.
    const used = Math.min(option.usedCount, dailyLimit);
    const isUsedUp = dailyLimit > 0 && used === dailyLimit;
    // Rounded up, so the button stays locked until the cooldown is really over: 1500 ms left show
    // as 2 seconds, 1 ms as 1. A time in the past gives 0.
    const seconds = Math.max(0, Math.ceil((option.cooldownUntil - SystemTimeManager.getNowMs()) / 1000));
    this.limitLab.node.active = dailyLimit > 0;
    this.limitLab.string = `今日购买:${used}/${dailyLimit}`;
    this.limitLab.node.color = isUsedUp ? palette.pink : palette.muted;
    this.timeLab.node.active = seconds > 0;
    this.timeLab.string = formatWait(seconds);
    this.actionBtn.setButtonInteractable(!isUsedUp && seconds === 0);
  }
}
