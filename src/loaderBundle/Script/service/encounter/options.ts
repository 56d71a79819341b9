import type { CulinaryEventOptionRow } from '../../config/ConfigTypes';
import { splitIds } from '../../config/splitIds';
import { GameDataManager } from '../../data/GameDataManager';
import {
  type CulinaryEncounterOption,
  type CulinaryGrade,
  type CulinaryRewardSnapshot,
  DELAYED_EFFECT_TYPES,
} from '../../model/culinaryRecords';
import { HINT_TICKETS } from '../../model/currencyIds';
import { toNonNegativeInteger } from '../../model/records';
import { culinaryRecord, culinaryTables, getCulinaryConfigList } from './culinaryRuntime';
import { buildCulinaryV3DelayedReward } from './delayedOffers';
import { type Draw, shuffleCulinaryValues } from './draws';
import { coinReward, isUsable, MENTORSHIP_SOURCE, REPLACEMENT_COINS, unlockReward } from './rewards';
import { type CulinaryTargetContext, selectCulinaryFreeUnlockTarget } from './targets';

export const FREE_OPTION_COUNT = 3;
/** With fewer recipe cards than this, more of them are offered first. */
const FEW_RECIPE_CARDS = 2;

/** What all options of one encounter are built from. */
export interface OptionSource {
  grade: CulinaryGrade;
  context: CulinaryTargetContext;
  draw: Draw;
}

export function toOption(row: CulinaryEventOptionRow, reward: CulinaryRewardSnapshot): CulinaryEncounterOption {
  const optionType = row.option_access === 'rewarded_ad' ? 'premium' : 'free';
  return { optionId: row.option_id, optionType, sortOrder: toNonNegativeInteger(row.option_order), reward };
}

/** Whether a row describes the kind of free option that is built here. */
export function isFreeRow(row: CulinaryEventOptionRow, selectionRule: string): boolean {
  return (
    row.selection_rule === selectionRule &&
    Math.floor(row.instance_sample_count) === FREE_OPTION_COUNT &&
    row.grade_rule === 'encounter_grade' &&
    row.payout_mode === 'immediate_unlock'
  );
}

export function isPremiumRow(row: CulinaryEventOptionRow, selectionRule: string, gradeRule: string): boolean {
  return (
    row.effect_type === 'dynamic_delayed_ad_pool' &&
    row.selection_rule === selectionRule &&
    row.grade_rule === gradeRule &&
    row.payout_mode === 'queued_delayed' &&
    Math.floor(row.instance_sample_count) === 1
  );
}

/** Three of the rows' categories, each with an element to unlock; coins only where too few have one left. */
export function buildCulinaryV3FreeOptions(
  rows: readonly CulinaryEventOptionRow[],
  source: OptionSource,
  isCoinFallbackAllowed = true,
): CulinaryEncounterOption[] {
  const shuffled = shuffleCulinaryValues(rows, source.draw);
  const options: CulinaryEncounterOption[] = [];
  for (const mayPayCoins of isCoinFallbackAllowed ? [false, true] : [false]) {
    for (const row of shuffled) {
      if (options.some(({ optionId }) => optionId === row.option_id)) continue;
      const reservedIds = options.flatMap(({ reward }) => reward.targetElementIds);
      const reward = buildFreeReward(row, source, reservedIds, mayPayCoins);
      if (reward) options.push(toOption(row, reward));
      if (options.length === FREE_OPTION_COUNT) return options;
    }
  }
  return [];
}

function buildFreeReward(
  row: CulinaryEventOptionRow,
  { grade, context, draw }: OptionSource,
  reservedIds: readonly string[],
  mayPayCoins: boolean,
): CulinaryRewardSnapshot | undefined {
  const effect = culinaryTables().getEffectByTypeAndGrade(row.effect_type, grade);
  const isFreeUnlock =
    isUsable(effect) &&
    effect.effect_scope === 'free_unlock' &&
    effect.payout_mode === 'immediate_unlock' &&
    effect.unlock_source === MENTORSHIP_SOURCE;
  if (!isFreeUnlock) return undefined;
  const target = selectCulinaryFreeUnlockTarget(row.candidate_category, grade, context, reservedIds, draw);
  if (target) return unlockReward(effect, target.elementId);
  return mayPayCoins && effect.fallback_amount === REPLACEMENT_COINS ? coinReward(effect.effect_id, grade) : undefined;
}

/** One delayed effect for an advert: what the player needs now before the others, and never the last one again. */
export function buildCulinaryV3PremiumOption(
  row: CulinaryEventOptionRow,
  { grade, context, draw }: OptionSource,
): CulinaryEncounterOption | undefined {
  const types = splitIds(row.effect_type_pool);
  const isValid =
    isPremiumRow(row, 'state_priority_then_random_exclude_previous_type', 'same_as_encounter_grade') &&
    [types, getCulinaryConfigList('ordinary_ad_effect_pool')].every(holdsAllDelayedTypes);
  if (!isValid) return undefined;
  const pool = types.filter((type) => type !== culinaryRecord().getLastPremiumEffectType());
  const needed = listNeededTypes(context).filter((type) => pool.includes(type));
  for (const type of new Set([...shuffleCulinaryValues(needed, draw), ...shuffleCulinaryValues(pool, draw)])) {
    const reward = buildCulinaryV3DelayedReward(culinaryTables().getEffectByTypeAndGrade(type, grade), context, draw);
    if (reward) return toOption(row, reward);
  }
  return undefined;
}

function holdsAllDelayedTypes(types: readonly string[]): boolean {
  return types.length === DELAYED_EFFECT_TYPES.length && DELAYED_EFFECT_TYPES.every((type) => types.includes(type));
}

function listNeededTypes({ trackedMissingIds }: CulinaryTargetContext): string[] {
  return [
    ...(trackedMissingIds.length > 0 ? ['purchase_gift', 'purchase_discount'] : []),
    ...(GameDataManager.instance.getCurrency(HINT_TICKETS) < FEW_RECIPE_CARDS ? ['exploration_ticket'] : []),
  ];
}
