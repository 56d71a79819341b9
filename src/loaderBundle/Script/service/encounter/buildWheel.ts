import { firstText } from '../../common/firstText';
import type { CulinaryEffectRow, CulinaryWheelRewardRow } from '../../config/ConfigTypes';
import { warnDataError } from '../../data/warnDataError';
import {
  type CulinaryGrade,
  type CulinaryPendingWheel,
  type CulinaryRewardSnapshot,
  type CulinaryWheelBuild,
  type CulinaryWheelSlot,
  DELAYED_EFFECT_TYPES,
} from '../../model/culinaryRecords';
import { toNonNegativeInteger } from '../../model/records';
import { culinaryTables } from './culinaryRuntime';
import { buildCulinaryV3DelayedReward } from './delayedOffers';
import { freshDraw, pickUniform } from './draws';
import { fillEffectTemplate } from './effectTexts';
import { buildCulinaryV3FreeOptions, isFreeRow, isPremiumRow, toOption } from './options';
import {
  coinReward,
  isUsable,
  REPLACEMENT_COINS,
  rewardOfEffect,
  targetNameOf,
  UNLOCK_CATEGORIES,
  unlockedCategoryOf,
} from './rewards';
import { type CulinaryTargetContext, selectCulinaryFreeUnlockTarget, withoutTargets } from './targets';

/** What the free spin unlocks, slot by slot: each category in a low and a middle grade. */
const FIRST_SPIN_EFFECTS = UNLOCK_CATEGORIES.flatMap((category) =>
  (['I', 'II'] as const).map((grade) => ({ type: `unlock_${category}`, grade })),
);
export const WHEEL_SLOT_COUNT = FIRST_SPIN_EFFECTS.length;
const SECOND_SPIN_GRADE: CulinaryGrade = 'II';
const FALLBACK_ROW_COUNT = 4;

/** Why a wheel is built; it shows in the log when its table cannot be used. */
export type WheelCause =
  'wheel_config_failed' | 'encounter_build_failed' | 'restore_wheel_config_failed' | 'manual_wheel_config_failed';

/** A wheel that has not been spun; stores nothing. */
export function buildPendingCulinaryWheel(
  identity: Pick<CulinaryPendingWheel, 'instanceId' | 'triggerElementId'>,
  context: CulinaryTargetContext,
  cause: WheelCause,
): CulinaryPendingWheel {
  const build = buildCulinaryWheelDataWithFallback(context, cause);
  return { ...identity, ...build, spinCount: 0, firstSpinStarted: false, firstSpinSlotIndex: 0 };
}

/** From the wheel's table, else from its fallback options, else from slots that need no table: there is always a wheel. */
function buildCulinaryWheelDataWithFallback(context: CulinaryTargetContext, cause: WheelCause): CulinaryWheelBuild {
  const pool = buildCulinaryWheelSecondSpinRewardPool(context);
  // The free spin leaves alone what the second may promise.
  const promisedIds = pool.flatMap((reward) => reward.targetElementIds);
  const freeContext = withoutTargets(context, promisedIds);
  const slots = buildCulinaryWheelSlotsFromRecords(freeContext, pool);
  if (slots) return wheelOf(slots);
  warnDataError(`culinary wheel config fallback activated: reason=${cause}`);
  const fallback = buildCulinaryWheelConfiguredFallback(freeContext, pool);
  if (fallback) return fallback;
  warnDataError(`culinary wheel final fallback activated: reason=${cause}`);
  return wheelOf(buildFinalCulinaryWheelSlots(freeContext, pool));
}

function wheelOf(slots: readonly CulinaryWheelSlot[]): CulinaryWheelBuild {
  return { mode: 'normal', slots, fallbackFreeOptions: [], fallbackPremiumOption: null };
}

/** The delayed effects that this player could use; they stand in for those that the player could not. */
function buildCulinaryWheelSecondSpinRewardPool(context: CulinaryTargetContext): CulinaryRewardSnapshot[] {
  return DELAYED_EFFECT_TYPES.flatMap((type) => {
    const effect = culinaryTables().getEffectByTypeAndGrade(type, SECOND_SPIN_GRADE);
    return buildCulinaryV3DelayedReward(effect, context, freshDraw) ?? [];
  });
}

function buildCulinaryWheelSlotsFromRecords(
  context: CulinaryTargetContext,
  pool: readonly CulinaryRewardSnapshot[],
): CulinaryWheelSlot[] | undefined {
  const tables = culinaryTables();
  const rows = tables.getEnabledWheelRewards();
  if (rows.length !== WHEEL_SLOT_COUNT)
    return refuse(`config: expected ${WHEEL_SLOT_COUNT} rewards, actual=${rows.length}`);
  const slots: CulinaryWheelSlot[] = [];
  for (const row of rows) {
    const { wheel_reward_id: wheelRewardId, weight } = row;
    const slotIndex = Math.floor(row.slot_index);
    const expected = FIRST_SPIN_EFFECTS[slotIndex - 1];
    const isRepeated = slots.some((slot) => slot.slotIndex === slotIndex || slot.wheelRewardId === wheelRewardId);
    if (!expected || isRepeated || !isSlotRowComplete(row)) {
      return refuse(`config: reward=${wheelRewardId || 'empty'}, slot=${slotIndex}`);
    }
    const names = `reward=${wheelRewardId}, effect=${row.effect_id}`;
    const first = tables.getEffectById(row.effect_id);
    const second = tables.getEffectById(row.second_spin_effect_id);
    const isAsExpected =
      isEffectOf(first, expected.type, expected.grade) &&
      isEffectOf(second, DELAYED_EFFECT_TYPES[slotIndex - 1]!, SECOND_SPIN_GRADE);
    if (!isAsExpected) return refuse(`config: missing effect ${names}`);
    const reward = buildCulinaryWheelFirstRewardSnapshot(first, context, row.player_text);
    if (!reward) return refuse(`target: ${names}`);
    const secondSpinReward =
      pool.find(({ effectId }) => effectId === second.effect_id) ?? pool[(slotIndex - 1) % pool.length];
    slots.push({ slotIndex, wheelRewardId, weight, reward, secondSpinReward });
  }
  return slots.sort((a, b) => a.slotIndex - b.slotIndex);
}

function isSlotRowComplete(row: CulinaryWheelRewardRow): boolean {
  return (
    [row.wheel_reward_id, row.effect_id, row.second_spin_effect_id, row.player_text].every(Boolean) &&
    row.weight > 0 &&
    row.second_spin_exclude_rule === 'not_applicable_separate_effect_pool' &&
    row.second_spin_grade_rule === 'fixed_grade_ii_delayed_pool'
  );
}

function isEffectOf(effect: CulinaryEffectRow | undefined, type: string, grade: string): effect is CulinaryEffectRow {
  return isUsable(effect) && effect.effect_type === type && effect.grade === grade;
}

function refuse(fault: string): undefined {
  warnDataError(`invalid culinary wheel ${fault}`);
  return undefined;
}

/** An element of the slot's own category, else of any other, else coins. */
function buildCulinaryWheelFirstRewardSnapshot(
  slotEffect: CulinaryEffectRow,
  context: CulinaryTargetContext,
  slotText: string,
): CulinaryRewardSnapshot | undefined {
  const { grade } = slotEffect;
  for (const category of new Set([unlockedCategoryOf(slotEffect.effect_type), ...UNLOCK_CATEGORIES])) {
    const effect = culinaryTables().getEffectByTypeAndGrade(`unlock_${category}`, grade);
    const target = isUsable(effect) && selectCulinaryFreeUnlockTarget(category, grade, context, [], freshDraw);
    if (!target) continue;
    const names = [targetNameOf(target.elementId)];
    const displayText = fillEffectTemplate(firstText(effect.player_text, slotText), { names });
    return rewardOfEffect(effect, { targetElementIds: [target.elementId], displayText });
  }
  return coinReward(slotEffect.effect_id, grade, replacementCoinsOf(slotEffect));
}

function replacementCoinsOf(effect: CulinaryEffectRow | undefined): number {
  return toNonNegativeInteger(effect?.fallback_amount) || REPLACEMENT_COINS;
}

function buildCulinaryWheelConfiguredFallback(
  context: CulinaryTargetContext,
  pool: readonly CulinaryRewardSnapshot[],
): CulinaryWheelBuild | undefined {
  const rows = culinaryTables().getWheelFallbackFreeOptions();
  const areRowsValid = rows.every((row) => isFreeRow(row, 'sample_three_distinct_categories_from_four_candidates'));
  if (rows.length !== FALLBACK_ROW_COUNT || !areRowsValid) return undefined;
  const fallbackFreeOptions = buildCulinaryV3FreeOptions(rows, { grade: 'I', context, draw: freshDraw }, false);
  if (fallbackFreeOptions.length === 0) return undefined;
  const advertRow = culinaryTables()
    .getWheelFallbackPremiumOptions()
    .find((row) => isPremiumRow(row, 'second_spin_roll_from_eight_delayed_effects', 'fixed_grade_ii'));
  const reward = advertRow && pickUniform(pool, freshDraw);
  const fallbackPremiumOption = reward ? toOption(advertRow, reward) : null;
  return { mode: 'fallback', slots: [], fallbackFreeOptions, fallbackPremiumOption };
}

function buildFinalCulinaryWheelSlots(
  context: CulinaryTargetContext,
  pool: readonly CulinaryRewardSnapshot[],
): CulinaryWheelSlot[] {
  return FIRST_SPIN_EFFECTS.map(({ type, grade }, index) => {
    const effect = culinaryTables().getEffectByTypeAndGrade(type, grade);
    const reward =
      (effect && buildCulinaryWheelFirstRewardSnapshot(effect, context, effect.player_text)) ??
      coinReward(`culinary_wheel_fallback_coins_${grade.toLowerCase()}`, grade, replacementCoinsOf(effect));
    const slotIndex = index + 1;
    const secondSpinReward = pool[index % pool.length];
    return { slotIndex, wheelRewardId: `final_wheel_${slotIndex}`, weight: 1, reward, secondSpinReward };
  });
}
