import { GameDataManager } from '@loader/data/GameDataManager';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { COINS } from '@loader/model/currencyIds';
import { onSessionEnter } from '@loader/service/daily/loginDays';
import { currencyItem, requestRewardDialog } from '../../commPre/requestRewardDialog';
import { showTip } from '../../commPre/showTip';
import type { BarFeature } from '../BarFeature';

/** Counts each day on which the game is open as a login day, before any feature asks whether it is open. */
export class LoginEntry implements BarFeature {
  private isDue = true;

  mount(): void {
    // A reset may go on without a restart. Left without its first day, the new game would pass for an old one later.
    const enterAgain = () => {
      this.isDue = true;
    };
    EventManager.on(GameEvent.GAME_DATA_RESET, enterAgain, this);
    EventManager.on(GameEvent.TIME_DAILY_REFRESHED, this.enter, this);
    this.refresh();
  }

  refresh(): void {
    if (!this.isDue) return;
    this.isDue = false;
    this.enter();
  }

  destroy(): void {
    EventManager.targetOff(this);
  }

  /** At midnight not with the board's next refresh: the player may be in the street, and leave the game from there. */
  private enter(): void {
    if (GameDataManager.instance.isWaitingForRestart()) return;
    const { autoLegacyCoinsGranted, autoLegacyDayIndex } = onSessionEnter();
    if (autoLegacyCoinsGranted > 0) announceLegacyGift(autoLegacyDayIndex, autoLegacyCoinsGranted);
  }
}

function announceLegacyGift(day: number, coins: number): void {
  requestRewardDialog({
    comesByItself: true,
    items: [{ ...currencyItem(COINS, coins), displayText: `老店升级礼（第${day}/7天）金币 ×${coins}` }],
    tipText: `感谢老店支持！7个登录日自动补贴第 ${day}/7 天已到账（断登不作废）`,
  });
  showTip(`🏆 老店升级礼（第 ${day}/7 天）\n已自动到账 +${coins} 金币！`);
}
