/*
 * Decides from the settings whether a discovery counts towards an encounter and collects the
 * numbers for the next step. The checks run from the general switch through the discovery itself
 * to the trigger's numbers. There are two ways out without rules: `ineligible` is an ordinary no,
 * while `invalid_config` means that the tables contradict themselves and is logged as a data
 * error. The record is read for the streak but not written.
 */
import { AppRuntime } from '../../app/AppRuntime';
import { warnDataError } from '../../data/warnDataError';
import type { CulinaryGrade } from '../../model/culinaryRecords';
import { areFreeOptionSettingsValid } from './buildEncounter';
import {
  culinaryRecord,
  culinaryTables,
  DAILY_LIMIT_SETTING,
  getCulinaryConfigBoolean,
  getCulinaryConfigInteger,
  getCulinaryConfigList,
  getCulinaryConfigText,
  INTERVAL_SETTING,
  logCulinaryFlow,
} from './culinaryRuntime';
import { getCulinaryEffectiveDailyLimit } from './dailyLimits';
import { selectCulinaryEncounterTier } from './encounterChoice';

/** An element that the player has just come by. */
export interface CulinaryDiscovery {
  resultId: string;
  recipeId: string;
  isFirstDiscovery: boolean;
  /** "synthesis" for a merge */
  unlockSource: string;
  tutorialCompleted: boolean;
}

/** What the settings say about a discovery that counts. */
export interface TriggerRules {
  /**
   * Lets the bounty for new dishes pay.
   */
  isDish: boolean;
  /** Discoveries from one encounter to the next. */
  interval: number;
  dailyLimit: number;
  /**
   * One of the two may be 0, which rules that kind out, but their sum must be above 0.
   */
  weights: Readonly<Record<'encounter' | 'wheel', number>>;
  /** The grade of an encounter, should this discovery bring one. */
  grade: CulinaryGrade;
}

/** Whether a discovery counts towards an encounter, and by which rules. Changes nothing. */
export function resolveTriggerRules(
  discovery: CulinaryDiscovery,
  gradeRoll: number,
): TriggerRules | 'ineligible' | 'invalid_config' {
  // A text that is neither yes nor no, such as "maybe", gives undefined and counts as broken
  // config, whereas a plain "no" is a quiet refusal.
  const isEnabled = getCulinaryConfigBoolean('enabled');
  if (isEnabled === undefined) return invalid('enabled config');
  if (!isEnabled) return 'ineligible';
  if (!areEligibilitySettingsValid()) return invalid('V2 trigger eligibility config');

  const { resultId, unlockSource } = discovery;
  const element = AppRuntime.getConfigRuntime().elementConfigRepo.getById(resultId);
  // An unknown element is treated as ineligible and not as a config error. It is tested first
  // because the second check reads its category.
  if (!element || !counts(discovery, element.category)) {
    logCulinaryFlow('合成元素不满足 V2 奇遇触发资格，跳过检测', discovery);
    return 'ineligible';
  }
  const tags = culinaryTables().getElementContextByElementId(resultId);
  // The element's context must agree with both the element table and the way it was unlocked.
  // Written as `!(enabled > 0)`, the test also refuses a value that is not a number.
  if (!tags || !(tags.enabled > 0) || tags.category !== element.category || tags.discovery_source !== unlockSource) {
    return invalid(`V2 element context: element=${resultId}`);
  }
  // Zero switches the progress off without an error. Any larger value lets the discovery count,
  // and it still counts as one step: 5 does not make it five.
  if (getCulinaryConfigInteger('max_progress_per_synthesis') === 0) return 'ineligible';

  const interval = getCulinaryConfigInteger(INTERVAL_SETTING);
  const baseLimit = getCulinaryConfigInteger(DAILY_LIMIT_SETTING);
  const weights = {
    encounter: getCulinaryConfigInteger('ordinary_trigger_weight_bp'),
    wheel: getCulinaryConfigInteger('wheel_trigger_weight_bp'),
  };
  // An empty rarity in the context falls back to the element's own. The present streak and the
  // roll decide the rest.
  const grade = selectCulinaryEncounterTier(
    tags.rarity || element.rarity,
    culinaryRecord().getSmokeStreak(),
    gradeRoll,
  );
  // The comparisons are false for NaN too, so a number that could not be read is refused along
  // with zero.
  const areNumbersValid = interval > 0 && baseLimit > 0 && weights.encounter + weights.wheel > 0;
  if (!grade || !areNumbersValid || !areOptionSettingsValid()) return invalid('trigger config');
  // The limit in force is worked out from the base after the base has been checked.
  const dailyLimit = getCulinaryEffectiveDailyLimit(baseLimit);
  return { isDish: element.category === 'dish', interval, dailyLimit, weights, grade };
}

/**
 * Every condition must hold, including a recipe id that is not empty; a missing one means that the
 * discovery did not come from a known recipe.
 */
function counts(discovery: CulinaryDiscovery, category: string): boolean {
  return (
    discovery.tutorialCompleted &&
    discovery.isFirstDiscovery &&
    discovery.recipeId !== '' &&
    discovery.unlockSource === getCulinaryConfigText('eligible_unlock_source') &&
    getCulinaryConfigList('eligible_categories').includes(category)
  );
}

/**
 * The eligible source may not be among the excluded ones, and neither list may be empty. A maximum
 * of 0 passes here, so that the caller can answer `ineligible` instead of `invalid_config`.
 */
function areEligibilitySettingsValid(): boolean {
  const source = getCulinaryConfigText('eligible_unlock_source');
  const excludedSources = getCulinaryConfigList('excluded_unlock_sources');
  return (
    source !== '' &&
    excludedSources.length > 0 &&
    !excludedSources.includes(source) &&
    getCulinaryConfigList('eligible_categories').length > 0 &&
    getCulinaryConfigText('trigger_context_table') === 'culinary_element_context_tags' &&
    getCulinaryConfigInteger('max_progress_per_synthesis') >= 0
  );
}

/**
 * Each of these settings has a single accepted value. Another value stops every trigger instead of
 * being ignored, so a change in the tables needs a change here.
 */
function areOptionSettingsValid(): boolean {
  return (
    areFreeOptionSettingsValid() &&
    getCulinaryConfigInteger('default_free_pick_count') === 1 &&
    getCulinaryConfigText('ordinary_ad_grade_rule') === 'same_as_encounter_grade' &&
    getCulinaryConfigText('ordinary_ad_payout_mode') === 'queued_delayed'
  );
}

/**
 * Returns the literal, so that callers can warn and leave in one statement.
 */
function invalid(what: string): 'invalid_config' {
  warnDataError(`invalid culinary ${what}`);
  return 'invalid_config';
}
