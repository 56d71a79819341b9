import type { GetItemDialogData } from '@loader/event/DialogRequests';
import { COINS } from '@loader/model/currencyIds';
import type { CollectionClaimResult } from '@loader/service/collection/CollectionRewardService';
import { currencyItem, requestRewardDialog } from '../commPre/requestRewardDialog';
import { showTip } from '../commPre/showTip';

const REFUSALS = {
  already_claimed: '奖励已经领取',
  claiming: '奖励领取中',
  storage_failed: '奖励保存失败，请稍后重试',
};

/** Shows the coins of a claim, or says why there are none. `page` is what was to be filled: "分卷" or "分类". */
export function announceClaim(
  result: CollectionClaimResult,
  page: string,
  extra: Omit<GetItemDialogData, 'items'> = {},
): void {
  if (result.ok) requestRewardDialog({ items: [currencyItem(COINS, result.amount)], ...extra });
  else if (result.reason === 'incomplete') showTip(`当前${page}尚未集齐`);
  else if (result.reason === 'reward_not_configured') showTip(`${page}奖励配置异常`);
  else showTip(REFUSALS[result.reason]);
}
