import { GameDefine } from '@loader/common/GameDefine';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { SevenDayOpeningService } from '@loader/service/daily/SevenDayOpeningService';
import { COINS } from '@loader/service/journal/claims';
import { showTip } from '../../commPre/showTip';
import type { BarFeature } from '../BarFeature';

/** Counts the day as a login day, once for each board and before any feature asks whether it is open. */
export class LoginEntry implements BarFeature {
  mount(): void {
    const { autoLegacyCoinsGranted, autoLegacyDayIndex } = SevenDayOpeningService.onSessionEnter();
    if (autoLegacyCoinsGranted > 0) announceLegacyGift(autoLegacyDayIndex, autoLegacyCoinsGranted);
  }
}

function announceLegacyGift(day: number, coins: number): void {
  const type = GameDefine.GetItemDialogItemType.Currency;
  EventManager.emit(GameEvent.UI_GET_ITEM_DIALOG_REQUESTED, {
    data: {
      items: [{ id: COINS, type, count: coins, displayText: `老店升级礼（第${day}/7天）金币 ×${coins}` }],
      tipText: `感谢老店支持！7个登录日自动补贴第 ${day}/7 天已到账（断登不作废）`,
    },
  });
  showTip(`🏆 老店升级礼（第 ${day}/7 天）\n已自动到账 +${coins} 金币！`);
}
