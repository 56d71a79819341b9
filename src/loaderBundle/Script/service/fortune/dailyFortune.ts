import { SMALLEST_RECIPE } from '../../config/recipeSize';
import { tryChange, tryToStore } from '../../data/tryChange';
import { type AtmospherePeriod, getActiveAtmospherePeriod } from '../ambience/AtmosphereTimePeriod';
import { getAdRuleInfo, recordDailyAdWatched } from '../shared/adQuota';
import { type FortuneCandidate, pickFortuneCandidateForDay } from './fortuneCandidate';
import { type FortuneRecord, loadFortuneRecord, saveFortuneRecord } from './fortuneRecord';
import { DAILY_FORTUNE_AD_REROLL_LIMIT, DAILY_FORTUNE_FREE_REROLL_LIMIT, FORTUNE_REROLL_AD } from './fortuneRules';
import { type FortuneTagSpec, getFortuneTagSpec } from './fortuneTags';

/** Today's fortune as the card and the journal show it. */
export interface DailyFortune {
  record: FortuneRecord;
  period: AtmospherePeriod;
  candidate: FortuneCandidate | null;
  tags: FortuneTagSpec;
  freeRerollsLeft: number;
  adRerollsLeft: number;
}

/** "stale": what the player saw no longer holds (a new day, a claim meanwhile, no reroll left), and is drawn again. */
export type FortuneOutcome = 'done' | 'stale' | 'not_saved';

export function drawDailyFortune(): DailyFortune {
  const record = loadFortuneRecord();
  const { day, rerollCount, claimed, candidateId } = record;
  const period = getActiveAtmospherePeriod();
  return {
    record,
    period,
    candidate: pickFortuneCandidateForDay(day, period, rerollCount, claimed ? candidateId : ''),
    tags: getFortuneTagSpec(day, period, rerollCount),
    freeRerollsLeft: countFreeRerolls(record),
    adRerollsLeft: countAdRerolls(record),
  };
}

/** There is a recipe, and making it still pays. */
export function canFillFortuneRecipe({ candidate, record }: DailyFortune): boolean {
  return candidate !== null && candidate.inputIds.length >= SMALLEST_RECIPE && !record.buffGranted;
}

/** Whether an advert that starts now could change the fortune that is shown. */
export function canRerollByAd(shown: DailyFortune): boolean {
  const record = loadFortuneRecord();
  return isStillOpen(shown, record) && countAdRerolls(record) > 0;
}

/** Takes the drink that is shown, also when the period has moved on since it was drawn. */
export function claimFortune(shown: DailyFortune): FortuneOutcome {
  return changeFortune(shown, (record) =>
    shown.candidate ? { ...record, candidateId: shown.candidate.element.id, claimed: true } : null,
  );
}

export function rerollFortuneForFree(shown: DailyFortune): FortuneOutcome {
  return changeFortune(shown, (record) => (countFreeRerolls(record) > 0 ? rerolled(record, 0) : null));
}

/** After an advert was watched to its end. It counts also when the fortune can no longer be changed. */
export function rerollFortuneAfterAd(shown: DailyFortune): FortuneOutcome {
  return tryChange(() => {
    const outcome = changeFortune(shown, (record) => (countAdRerolls(record) > 0 ? rerolled(record, 1) : null));
    if (outcome !== 'not_saved') recordDailyAdWatched(FORTUNE_REROLL_AD);
    return outcome;
  }, 'not_saved');
}

/** The record is read again: a card may stay open across midnight, and an advert takes its time. */
function changeFortune(shown: DailyFortune, change: (record: FortuneRecord) => FortuneRecord | null): FortuneOutcome {
  const record = loadFortuneRecord();
  const changed = isStillOpen(shown, record) ? change(record) : null;
  if (!changed) return 'stale';
  return tryToStore(() => saveFortuneRecord(changed)) ? 'done' : 'not_saved';
}

function isStillOpen(shown: DailyFortune, record: FortuneRecord): boolean {
  return record.day === shown.record.day && !record.claimed;
}

function rerolled(record: FortuneRecord, adverts: number): FortuneRecord {
  return {
    ...record,
    rerollCount: record.rerollCount + 1,
    adRerollCount: record.adRerollCount + adverts,
    candidateId: '',
  };
}

function countFreeRerolls({ rerollCount }: FortuneRecord): number {
  return Math.max(0, DAILY_FORTUNE_FREE_REROLL_LIMIT - rerollCount);
}

function countAdRerolls({ adRerollCount }: FortuneRecord): number {
  const { remainingToday } = getAdRuleInfo(FORTUNE_REROLL_AD);
  return Math.max(0, Math.min(remainingToday, DAILY_FORTUNE_AD_REROLL_LIMIT - adRerollCount));
}
