/*
 * Turns an option of the supplement service into the words, cost and limit that a row shows. It
 * looks up the configured rule by the option's id, among the advert rules or the purchase rules
 * depending on the type, and answers null when there is none, which callers take as an option to
 * leave out.
 */
import { engine } from '@engine';
import type { ConfigRuntime } from '@loader/config/ConfigRuntime';
import type { AdRewardRuleRow } from '@loader/config/ConfigTypes';
import { COINS } from '@loader/model/currencyIds';
import {
  type ResourceSupplementOptionData,
  ResourceSupplementOptionType,
} from '@loader/service/supplement/ResourceSupplementOptionData';

/** The advert that is a share where the game runs as a mini game. */
const SHARED_ADVERT = 'ad_hint_ticket_shortage';

export type SupplementWay = 'advert' | 'share' | 'exchange';

/** One way to obtain a currency, in words and pictures. */
export interface SupplementOptionView {
  option: ResourceSupplementOptionData;
  way: SupplementWay;
  title: string;
  description: string;
  /** What the player pays; null for an advert or a share. */
  cost: { currencyId: string; amount: number } | null;
  /** 0 means none. */
  dailyLimit: number;
}

export function describeSupplementOption(
  { gameplayConfigRepo }: ConfigRuntime,
  currencyId: string,
  option: ResourceSupplementOptionData,
): SupplementOptionView | null {
  if (option.type === ResourceSupplementOptionType.AdReward) {
    const rule = gameplayConfigRepo.getAdRewardRuleById(option.id);
    if (!rule) return null;
    const amount = option.displayRewardAmount;
    // With `||` an empty text falls through as well, so the rule's own text stands in for a reward
    // without one.
    const rewardText = gameplayConfigRepo.getRewardById(rule.reward_id)?.display_text || rule.display_text;
    // An amount of 0 leaves the title without a number, while 50 adds " +50". For coins the
    // description is composed here from the amount, and the configured text is not used.
    return {
      option,
      way: isShare(rule) ? 'share' : 'advert',
      title: `${rule.reward_name || '观看广告奖励'}${amount ? ` +${amount}` : ''}`,
      description: currencyId === COINS ? `观看广告获得金币 x${amount}（随图鉴与饮品街成长）` : rewardText,
      cost: null,
      dailyLimit: rule.daily_limit,
    };
  }
  // Whatever is not an advert reward is looked up as a purchase.
  const rule = gameplayConfigRepo.getCurrencyPurchaseRuleById(option.id);
  if (!rule) return null;
  return {
    option,
    way: 'exchange',
    title: rule.purchase_name || '资源兑换',
    description: rule.display_text,
    cost: { currencyId: rule.cost_currency_id, amount: rule.cost_amount },
    dailyLimit: rule.daily_limit,
  };
}

const isShare = ({ ad_reward_id }: AdRewardRuleRow) =>
  ad_reward_id === SHARED_ADVERT && engine.system?.platform === 'bytedance-mini-game';
