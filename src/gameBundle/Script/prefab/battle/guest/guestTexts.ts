import type { Color, Label } from '@engine';
import { palette } from '@loader/kit';
import { EXTRA_VISIT_AD, getRemainingDailyVisits, getTotalDailyVisitLimit } from '@loader/service/guest/dailyVisits';
import type { DrinkOption } from '@loader/service/guest/drinkOptions';
import { getGuestProgress, type RegularGuestStoryState } from '@loader/service/guest/guestState';
import { EPISODES_IN_STORY, type GuestOrder, type RegularGuestSpec } from '@loader/service/guest/RegularGuestSpec';
import { FRESH_CRAFT_GUEST_BONUS_COINS, type GuestServeResult } from '@loader/service/guest/serveDrinkToGuest';
import {
  ENCORE_STAMP_TICKET_STEP,
  getCurrentEpisode,
  getEncoreOrderForGuest,
  getEncoreStampProgress,
  isGuestCompleted,
  isGuestDoneForToday,
  isGuestEncoreServedToday,
} from '@loader/service/guest/storyProgress';
import { GUEST_ADVISOR_SPECS } from '@loader/service/journal/advisorSpecs';
import { isFreshlyCraftedToday } from '@loader/service/journal/craftSettlement';
import { canWatchDailyAd } from '@loader/service/shared/adQuota';

const { ink, muted, pink, green, amber } = palette;

/** In the guests' dialog and in the journal. */
export const EXTRA_VISIT_TIP = '加时灯牌亮起！今日可再招待 1 位常客~';

/** Words whose colour says how things stand. */
export interface Line {
  text: string;
  color: Color;
}

/** What the guest said to the last drink. */
export interface Answer extends Line {
  /** The story has moved on since the bubble last held an opening line. */
  hidesNewOpening: boolean;
}

/** What the stage says of one guest. */
export interface VisitTexts {
  episode: Line;
  /** Episodes told; for an old friend the stamps towards the next recipe card. */
  stamps: number;
  words: Line;
  /** False once an old friend has been served for the day. */
  hasOrder: boolean;
  wish: Line;
  /** Below the wish. */
  reward: string;
}

export function showLine(label: Label, { text, color }: Line): void {
  label.string = text;
  label.node.color = color;
}

export function describeVisit(guest: RegularGuestSpec, state: RegularGuestStoryState): VisitTexts {
  const current = getCurrentEpisode(guest, state);
  if (current) {
    const cards = current.hintTicketReward ? ` + ${current.hintTicketReward}配方卡` : '';
    return {
      episode: { text: `第 ${current.episode}/${EPISODES_IN_STORY} 话`, color: pink },
      stamps: current.episode - 1,
      ...describeOrder(current),
      reward: `（奖励 ${current.coinReward}金币${cards}）`,
    };
  }
  const stamps = getEncoreStampProgress(state);
  const stampText = `印章 ${stamps}/${ENCORE_STAMP_TICKET_STEP}`;
  const episode = { text: `★ 老友返场 · ${stampText}`, color: green };
  if (isGuestEncoreServedToday(guest.id, state)) {
    return {
      episode,
      stamps,
      words: { text: '【老友已小聚】\n“今天喝得很开心，明天再来找你聊天呀！”', color: green },
      hasOrder: false,
      wish: { text: `顾问特技：${GUEST_ADVISOR_SPECS.get(guest.id)?.perkDesc ?? ''}`, color: green },
      reward: `（${stampText}）`,
    };
  }
  const order = getEncoreOrderForGuest(guest, state.dayKey);
  const reward = `（+${order.coinReward}金币，满${ENCORE_STAMP_TICKET_STEP}印章送配方卡）`;
  return { episode, stamps, ...describeOrder(order), reward };
}

export function describeBadge(guestId: string, state: RegularGuestStoryState, isSelected: boolean): Line {
  if (isGuestCompleted(guestId, state)) {
    return { text: isGuestEncoreServedToday(guestId, state) ? '★已聚' : '★返场', color: green };
  }
  const { completedEpisodes } = getGuestProgress(state, guestId);
  return { text: `${completedEpisodes}/${EPISODES_IN_STORY}`, color: isSelected ? ink : muted };
}

/** The line above the buttons: the chosen drink, or why it cannot be served. */
export function describeSelection(
  guestId: string,
  state: RegularGuestStoryState,
  drink: DrinkOption | undefined,
): Line {
  if (isGuestDoneForToday(guestId, state)) {
    return { text: '今天已经和这位老友小聚过啦，可切换其他常客或设为顾问~', color: green };
  }
  if (getRemainingDailyVisits(state) === 0) {
    const outlook = canWatchDailyAd(EXTRA_VISIT_AD) ? '（可点「加时邀客」）' : '，明天再来~';
    return { text: `今日 ${getTotalDailyVisitLimit(state)} 次接待已满${outlook}`, color: muted };
  }
  if (!drink) return { text: '先去吧台调配几杯新饮品解锁图鉴吧~', color: muted };
  const fresh = isFreshlyCraftedToday(drink.element.id) ? ` · 今日现调+${FRESH_CRAFT_GUEST_BONUS_COINS}币` : '';
  const boost = state.boostNextServe ? ' · ★本单双倍礼已激活' : '';
  return { text: `已选：【${drink.element.name}】（${drink.shortTag}${fresh}${boost}）`, color: ink };
}

export function describeMiss({ message }: GuestServeResult): Line {
  return { text: `“${message}”\n（不消耗今日次数，可换一杯再试试~）`, color: amber };
}

export function describePerfectServe(guest: RegularGuestSpec, drink: DrinkOption, result: GuestServeResult) {
  const { coinReward, hintTicketReward, freshCraftBonusCoins, advisorBonusCoins, isEncore } = result;
  const reward = `+${coinReward}金币${hintTicketReward > 0 ? `  +${hintTicketReward}配方卡` : ''}`;
  const bonuses = [
    freshCraftBonusCoins && `今日现调+${freshCraftBonusCoins}`,
    advisorBonusCoins && `顾问+${advisorBonusCoins}`,
    result.boosted && '双倍礼',
  ].filter(Boolean);
  const detail = bonuses.length > 0 ? `（含${bonuses.join('·')}）` : '';
  const praise = isEncore ? '★ 老友心头好！' : '★ 心头好！';
  const answer: Line = { text: `${praise}（${reward}${detail}）\n“${result.message}”`, color: green };
  if (result.completedGuestStory) {
    return { answer, tip: `★ ${guest.name}连载完结！解锁称号【${result.unlockedTitle}】与顾问特技，${reward}` };
  }
  if (isEncore && hintTicketReward > 0) {
    return { answer, tip: `★ 熟客印章集满 ${ENCORE_STAMP_TICKET_STEP} 枚！${guest.name}送上 ${reward}` };
  }
  return { answer, tip: `★ ${guest.name}超喜欢【${drink.element.name}】！获得 ${reward}${detail}` };
}

function describeOrder({ title, openingLine, clueText }: GuestOrder) {
  const words = { text: `【${title}】\n“${openingLine}”`, color: ink };
  return { words, hasOrder: true, wish: { text: clueText, color: amber } };
}
