import { RecipeConfigRepo } from '../../config/RecipeConfigRepo';
import { SMALLEST_RECIPE } from '../../config/recipeSize';
import { toTrimmedTexts } from '../../model/records';
import { getActiveWeather } from '../ambience/weather';
import { loadFortuneRecord, saveFortuneRecord } from '../fortune/fortuneRecord';
import type { AfterMergeBonuses, MergedCraft } from '../merge/MergeResult';
import { getNowMs } from '../shared/barClock';
import { payReward } from '../shared/claims';
import { isHotDrinkElement } from '../shared/hotDrinks';
import { getFortuneRecraftCoins } from './advisors';
import {
  type BarJournalState,
  type JournalCraftEntry,
  loadJournalState,
  RECENT_CRAFTS_MAX,
  saveJournalState,
} from './journalState';

export const WEATHER_HOT_DRINK_TIP_COINS = 15;
export const WEATHER_HOT_DRINK_DAILY_LIMIT = 3;

export interface JournalCraftSettlement {
  fortuneBonusCoins: number;
  fortuneDrinkName: string;
  weatherHotBonusCoins: number;
  /** The craft was written into the journal. */
  freshlyRecorded: boolean;
}

/** Writes a successful craft into the journal and pays the fortune's and the rain's coins, inside the change of its merge. */
export function settleSuccessfulCraft(
  id: string,
  resultName: string,
  recipeId: string,
  inputIds: readonly string[],
): JournalCraftSettlement {
  const resultId = id.trim();
  const inputs = toTrimmedTexts(inputIds);
  const state = loadJournalState();
  const freshlyRecorded = resultId !== '' && inputs.length >= SMALLEST_RECIPE;
  if (freshlyRecorded) {
    const name = resultName.trim() || resultId;
    recordCraft(state, {
      resultId,
      resultName: name,
      recipeId: recipeId.trim(),
      inputs,
      craftedAtMs: Math.floor(getNowMs()),
    });
  }
  const fortuneBonusCoins = takeFortuneBonus(resultId);
  const weatherHotBonusCoins = takeRainTip(state, resultId);
  saveJournalState(state);
  payReward({ coins: fortuneBonusCoins + weatherHotBonusCoins });
  const fortuneDrinkName = fortuneBonusCoins > 0 ? resultName : '';
  return { fortuneBonusCoins, fortuneDrinkName, weatherHotBonusCoins, freshlyRecorded };
}

/** The settlement as the merge's answer reports it: only what was paid. */
export function settleJournalCraft({ resultId, resultName, recipeId, inputIds }: MergedCraft): AfterMergeBonuses {
  const { fortuneBonusCoins, fortuneDrinkName, weatherHotBonusCoins } = settleSuccessfulCraft(
    resultId,
    resultName,
    recipeId,
    inputIds,
  );
  return {
    ...(fortuneBonusCoins > 0 && { fortuneRecraftBonusCoins: fortuneBonusCoins, fortuneDrinkName }),
    ...(weatherHotBonusCoins > 0 && { weatherHotBonusCoins }),
  };
}

/** Today's fortune drink and a hot drink in the drizzle are worth making again. */
export function paysForRepeatedCraft(resultId: string): boolean {
  return earnsFortuneBonus(resultId) || earnsRainTip(loadJournalState(), resultId);
}

export function isFreshlyCraftedToday(elementId: string): boolean {
  return loadJournalState().dailyCraftedIds.includes(elementId.trim());
}

function recordCraft(state: BarJournalState, craft: JournalCraftEntry): void {
  const keyOf = ({ resultId, inputs }: JournalCraftEntry) =>
    `${resultId}:${RecipeConfigRepo.normalizeInputKey(inputs)}`;
  const others = state.recentCrafts.filter((entry) => keyOf(entry) !== keyOf(craft));
  state.recentCrafts = [craft, ...others].slice(0, RECENT_CRAFTS_MAX);
  state.lastSuccessMergeInputs = craft.inputs;
  if (!state.dailyCraftedIds.includes(craft.resultId)) state.dailyCraftedIds.push(craft.resultId);
}

function earnsFortuneBonus(resultId: string): boolean {
  const { claimed, buffGranted, candidateId } = loadFortuneRecord();
  return claimed && !buffGranted && candidateId !== '' && candidateId === resultId;
}

function takeFortuneBonus(resultId: string): number {
  if (!earnsFortuneBonus(resultId)) return 0;
  saveFortuneRecord({ ...loadFortuneRecord(), buffGranted: true });
  return getFortuneRecraftCoins();
}

function earnsRainTip(state: BarJournalState, resultId: string): boolean {
  return (
    getActiveWeather() === 'drizzle' &&
    state.dailyWeatherHotBonusCount < WEATHER_HOT_DRINK_DAILY_LIMIT &&
    isHotDrinkElement(resultId)
  );
}

function takeRainTip(state: BarJournalState, resultId: string): number {
  if (!earnsRainTip(state, resultId)) return 0;
  state.dailyWeatherHotBonusCount++;
  state.weatherHotBonusLifetime++;
  return WEATHER_HOT_DRINK_TIP_COINS;
}
