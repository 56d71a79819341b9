/*
 * Turns the state of the opening and legacy gifts into the texts and stages that the gift cards
 * and buttons show. The functions are pure: they read the snapshot or offer they are given and
 * change nothing.
 */
import type { LegacyGiftDay, OpeningGiftDayState } from '@loader/service/daily/openingGiftSnapshot';
import type { OpeningOffer } from '@loader/service/daily/openingOffer';
import type { GiftDay } from './GiftDayCard';

export function describeOpeningDay(gift: OpeningGiftDayState, isFeatured: boolean): GiftDay {
  const { day, coins, hintTickets } = gift.spec;
  // The ticket part is left out at zero: 80 coins and 1 ticket read "第1天 · 80币 + 1卡", 200 coins
  // and none read "第7天 · 200币".
  const card = { reward: `第${day}天 · ${coins}币${hintTickets > 0 ? ` + ${hintTickets}卡` : ''}`, isFeatured };
  // Claimed is asked first, so a gift already taken never shows as waiting or locked.
  if (gift.claimed) return { ...card, stage: 'claimed', state: gift.adDoubled ? '✓ 已双倍领取' : '✓ 已领取' };
  if (gift.canClaimFree) return { ...card, stage: 'waiting', state: isFeatured ? '🎁 今日可领' : '🎁 待领取' };
  return { ...card, stage: 'later', state: `🔒 第 ${day} 天解锁` };
}

export function describeLegacyDay({ loginDay, coins, units, claimed }: LegacyGiftDay): GiftDay {
  const reward = `第 ${loginDay} 登录日 · +${coins} 币`;
  return claimed
    ? { reward, stage: 'claimed', state: '✓ 已自动到账' }
    : { reward, stage: 'later', state: `待登录自动发 (${units}份)` };
}

export function freeClaimCaption({ freeDay, days }: OpeningOffer): string {
  if (freeDay !== null) return `普通领取 (第${freeDay}天)`;
  return days.every(({ claimed }) => claimed) ? '✓ 全部免费礼已领' : '✓ 今日免费已领';
}

export function doubleCaption({ freeDay, featuredDay, isDoubleUsedUp }: OpeningOffer, isOffered: boolean): string {
  // A refused offer has two captions: today's double is spent, or there is another reason.
  if (!isOffered) return isDoubleUsedUp ? '✓ 今日广告双倍已领' : '暂不可用';
  return freeDay === null ? `📺 广告再领1份第${featuredDay}天` : `📺 看广告双倍第${freeDay}天`;
}
