import { engine } from '@engine';
import { SAVE_FAILED_MESSAGE, tryChange } from '../../data/tryChange';
import { getCombinedGuestCoinBonusPercent } from '../journal/advisors';
import { isFreshlyCraftedToday } from '../journal/craftSettlement';
import { holdsAlcohol } from '../shared/barTables';
import { payReward } from '../shared/claims';
import { recordWeeklyTaskProgress } from '../street/week/weeklyProgress';
import { getRemainingDailyVisits, getTotalDailyVisitLimit } from './dailyVisits';
import { type DrinkOption, evaluateDrinkForRule } from './drinkOptions';
import {
  type GuestProgress,
  getGuestProgress,
  loadGuestState,
  type RegularGuestStoryState,
  saveGuestState,
} from './guestState';
import type { GuestEpisode, GuestOrder, RegularGuestSpec } from './RegularGuestSpec';
import {
  ENCORE_STAMP_TICKET_STEP,
  getCurrentEpisode,
  getEncoreOrderForGuest,
  getEncoreStampProgress,
  isGuestDoneForToday,
} from './storyProgress';

export const FRESH_CRAFT_GUEST_BONUS_COINS = 20;
/** A boost multiplies the order's coins and stamps, but not the card of a last episode. */
const BOOST_FACTOR = 2;

export interface GuestServeResult {
  ok: boolean;
  grade: 'blocked' | 'miss' | 'perfect';
  /** The guest's answer, or why nobody was served. */
  message: string;
  coinReward: number;
  hintTicketReward: number;
  completedGuestStory: boolean;
  unlockedTitle?: string;
  isEncore?: boolean;
  encoreStampProgress?: number;
  freshCraftBonusCoins?: number;
  advisorBonusCoins?: number;
  boosted?: boolean;
}

/** The right drink uses a visit, moves the story on and pays. A wrong one costs nothing. */
export function serveDrinkToGuest(guest: RegularGuestSpec, drink: DrinkOption): GuestServeResult {
  const state = loadGuestState();
  if (getRemainingDailyVisits(state) === 0) {
    return unpaid('blocked', `今天已经接待了 ${getTotalDailyVisitLimit(state)} 位常客啦，明天再来听新故事吧~`);
  }
  if (isGuestDoneForToday(guest.id, state)) {
    return { ...unpaid('blocked', `今天已经和老友 ${guest.name} 小聚过啦，换位常客聊聊或明天再来吧~`), isEncore: true };
  }
  const episode = getCurrentEpisode(guest, state);
  const order = episode ?? getEncoreOrderForGuest(guest, state.dayKey);
  const isEncore = episode === null;
  if (guest.refusalOfAlcohol && holdsAlcohol(drink.element, drink.context)) {
    return { ...unpaid('miss', guest.refusalOfAlcohol), isEncore };
  }
  if (!evaluateDrinkForRule(drink, order.rule)) return { ...unpaid('miss', order.missHint), isEncore };

  const { id, name } = drink.element;
  const progress = { ...getGuestProgress(state, guest.id), lastServedDrinkId: id, lastServedDrinkName: name || id };
  const result: GuestServeResult = {
    ...unpaid('perfect', order.perfectReaction),
    ...countCoins(order, id, state.boostNextServe),
    ...(episode ? finishEpisode(guest, episode, progress) : stampEncore(state, progress)),
    isEncore,
  };
  state.guests[guest.id] = progress;
  state.dailyCompletedCount += 1;
  state.boostNextServe = false;
  return tryChange(
    () => {
      saveGuestState(state);
      recordWeeklyTaskProgress('regular_guests');
      payReward({ coins: result.coinReward, hintTickets: result.hintTicketReward });
      return result;
    },
    unpaid('blocked', SAVE_FAILED_MESSAGE),
  );
}

function unpaid(grade: GuestServeResult['grade'], message: string): GuestServeResult {
  return { ok: grade !== 'blocked', grade, message, coinReward: 0, hintTicketReward: 0, completedGuestStory: false };
}

function countCoins(order: GuestOrder, drinkId: string, boosted: boolean) {
  const base = order.coinReward * (boosted ? BOOST_FACTOR : 1);
  const percent = getCombinedGuestCoinBonusPercent();
  const advisorBonusCoins = percent > 0 ? Math.max(1, Math.floor((base * percent) / 100)) : 0;
  const freshCraftBonusCoins = isFreshlyCraftedToday(drinkId) ? FRESH_CRAFT_GUEST_BONUS_COINS : 0;
  return {
    coinReward: base + advisorBonusCoins + freshCraftBonusCoins,
    advisorBonusCoins,
    freshCraftBonusCoins,
    boosted,
  };
}

function finishEpisode(guest: RegularGuestSpec, episode: GuestEpisode, progress: GuestProgress) {
  progress.completedEpisodes = episode.episode;
  const hintTicketReward = episode.hintTicketReward ?? 0;
  if (episode.episode < guest.episodes.length) return { hintTicketReward };
  progress.unlockedPostcardAt = engine.clock.deviceNowMs();
  return { hintTicketReward, completedGuestStory: true, unlockedTitle: guest.titleReward };
}

function stampEncore(state: RegularGuestStoryState, progress: GuestProgress) {
  const countFullCards = () => Math.floor(state.totalEncoreStamps / ENCORE_STAMP_TICKET_STEP);
  const fullCardsBefore = countFullCards();
  state.totalEncoreStamps += state.boostNextServe ? BOOST_FACTOR : 1;
  progress.encoreCount += 1;
  progress.lastEncoreDayKey = state.dayKey;
  return { hintTicketReward: countFullCards() - fullCardsBefore, encoreStampProgress: getEncoreStampProgress(state) };
}
