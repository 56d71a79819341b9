import { applyRate, FULL_RATE_BP } from '../../../common/basisPoints';
import { GameDataManager } from '../../../data/GameDataManager';
import { COINS, FAME, HINT_TICKETS } from '../../../model/currencyIds';
import type { FoodStreetBanquetState } from '../../../model/FoodStreetData';
import { markActivityDone } from '../../daily/todayBusinessState';
import { recordBanquetResult } from '../../journal/milestones';
import { changeStreet, type StreetResult } from '../changeStreet';
import { getStreetConfig, getStreetRecord } from '../openShops';
import { findStreetAdvert, type StreetAdvert } from '../streetAdverts';
import { FoodStreetBanquet } from './FoodStreetBanquet';
import type { FoodStreetBanquetPreview } from './partyScore';
import { reportEach } from './reportEach';

/** A coin for each point comes on top. */
const LEAST_COINS = 50;
const MOST_COINS = 150;
const CARD_FROM_SCORE = 75;
const CARD_GRADES = ['乙', '甲'];

const DOUBLE_ADVERT_ID = 'ad_food_street_banquet_double';

/** How a submitted party went. */
export type PartyResult = Pick<
  FoodStreetBanquetPreview,
  'banquetName' | 'totalScore' | 'gradeId' | 'gradeName' | 'gradeColor' | 'scoreItems'
>;

export interface PartyReward {
  fame: number;
  coins: number;
  hintTickets: number;
}

/** Scored anew, with the bonuses of this moment. Null when the stored party is not that day's. */
export function getBanquetResult(day: string): PartyResult | null {
  const { banquet } = getStreetRecord();
  if (!day || banquet.day !== day) return null;
  return FoodStreetBanquet.calculate(day, banquet.dishes) ?? recallResult(banquet);
}

/** The tables have changed under this party. It must stay claimable, or it would block all later ones. */
function recallResult({ templateId, totalScore, gradeId }: FoodStreetBanquetState): PartyResult {
  const config = getStreetConfig();
  const rating = config.getBanquetRating(totalScore);
  const grade = !gradeId || rating?.rating_id === gradeId ? rating : undefined;
  return {
    banquetName: config.getBanquetTemplateById(templateId)?.template_name ?? '今日派对',
    totalScore,
    gradeId,
    gradeName: grade?.rating_name || gradeId,
    gradeColor: grade?.color ?? '',
    scoreItems: [],
  };
}

export function getBanquetCoinReward({ totalScore }: PartyResult, multiplierBp = FULL_RATE_BP): number {
  return multiply(Math.min(MOST_COINS, LEAST_COINS + totalScore), multiplierBp);
}

export function getBanquetHintTicketReward({ totalScore, gradeId }: PartyResult, multiplierBp = FULL_RATE_BP): number {
  return totalScore >= CARD_FROM_SCORE || CARD_GRADES.includes(gradeId) ? multiply(1, multiplierBp) : 0;
}

/** Never less than the plain amount. */
function multiply(amount: number, multiplierBp: number): number {
  return Math.max(amount, applyRate(amount, multiplierBp));
}

/** Null while that day's claim cannot be doubled. */
export function findBanquetDoubleAdvert(day: string): StreetAdvert | null {
  const { banquet } = getStreetRecord();
  const isWorthDoubling = banquet.day === day && !banquet.claimed && banquet.reward > 0;
  return isWorthDoubling ? findStreetAdvert(DOUBLE_ADVERT_ID, 'multiply_food_street_banquet_claim') : null;
}

export function claimBanquet(day: string): StreetResult<PartyReward> {
  return claim(day, FULL_RATE_BP, []);
}

/** After the advert. Everything is checked again, since it took its time. */
export function claimDoubledBanquet(day: string): StreetResult<PartyReward> {
  const advert = findBanquetDoubleAdvert(day);
  if (!advert) return { ok: false, reason: 'not_allowed' };
  return claim(day, getStreetConfig().getBanquetDoubleMultiplierBp(), advert.counterIds);
}

/** The fame was fixed at the submission; coins and cards follow the score of this moment. */
function claim(day: string, multiplierBp: number, counterIds: readonly string[]): StreetResult<PartyReward> {
  const party = getBanquetResult(day);
  if (!party) return { ok: false, reason: 'not_allowed' };
  return changeStreet(({ banquet }) => {
    const claimed = GameDataManager.instance.foodStreetData.createBanquetClaimData(day, multiplierBp);
    if (!claimed) return null;
    const fame = claimed.rewardAmount;
    const coins = getBanquetCoinReward(party, multiplierBp);
    const hintTickets = getBanquetHintTicketReward(party, multiplierBp);
    return {
      record: claimed.data,
      currencies: { [FAME]: fame, [COINS]: coins, [HINT_TICKETS]: hintTickets },
      counterIds,
      expectedBanquet: banquet,
      alongWith: () =>
        reportEach({
          journal: () => recordBanquetResult(party.gradeId),
          board: () => markActivityDone('street_banquet'),
        }),
      answer: { fame, coins, hintTickets },
    };
  });
}
