import { firstText } from '../../common/firstText';
import type { CulinaryEncounterRow, CulinaryEventOptionRow } from '../../config/ConfigTypes';
import { warnDataError } from '../../data/warnDataError';
import type { CulinaryGrade, CulinaryPendingEncounter } from '../../model/culinaryRecords';
import {
  createCulinaryInstanceId,
  culinaryTables,
  getCulinaryConfigInteger,
  getCulinaryConfigList,
  getCulinaryConfigText,
} from './culinaryRuntime';
import { createCulinaryRandomSequence } from './draws';
import {
  getCulinaryEncounterCandidates,
  isOrdinaryEncounter,
  orderCulinaryEncounterRetryCandidates,
} from './encounterChoice';
import { buildCulinaryV3FreeOptions, buildCulinaryV3PremiumOption, FREE_OPTION_COUNT, isFreeRow } from './options';
import type { CulinaryTargetContext } from './targets';

const LAST_RESORT_ENCOUNTER_ID = 'encounter_neighborhood_tasting';

export interface EncounterRequest {
  triggerElementId: string;
  triggerRecipeId: string;
  grade: CulinaryGrade;
  /** In [0, 1): the same seed gives the same player the same encounter. */
  seed: number;
  context: CulinaryTargetContext;
}

/** One of the encounters that suit the discovery; the neighbours drop in when none of them can be built. */
export function buildPendingCulinaryEncounterWithRetry(
  request: EncounterRequest,
): CulinaryPendingEncounter | undefined {
  const { triggerElementId, grade, seed } = request;
  const cause = `element=${triggerElementId}, tier=${grade}`;
  const tags = culinaryTables().getElementContextByElementId(triggerElementId);
  if (!tags) warnDataError(`create culinary encounter failed: no context for element=${triggerElementId}`);
  const candidates = tags ? orderCulinaryEncounterRetryCandidates(getCulinaryEncounterCandidates(tags), seed) : [];
  for (const row of candidates) {
    const encounter = buildPendingCulinaryEncounter(request, row);
    if (encounter) return encounter;
    warnDataError(`retry culinary encounter candidate failed: event=${row.encounter_id}, ${cause}`);
  }
  if (candidates.length > 0) warnDataError(`create culinary encounter failed: all candidates invalid ${cause}`);

  const lastResort = culinaryTables().getEncounterById(LAST_RESORT_ENCOUNTER_ID);
  if (!lastResort || !isOrdinaryEncounter(lastResort) || candidates.includes(lastResort)) return undefined;
  const encounter = buildPendingCulinaryEncounter(request, lastResort);
  if (encounter) warnDataError(`culinary encounter default fallback activated: ${cause}`);
  else warnDataError(`culinary encounter default fallback failed: event=${LAST_RESORT_ENCOUNTER_ID}, ${cause}`);
  return encounter;
}

/** Fixes the four choices of one encounter; stores nothing. */
export function buildPendingCulinaryEncounter(
  { triggerElementId, triggerRecipeId, grade, seed, context }: EncounterRequest,
  row: CulinaryEncounterRow,
  instanceId?: string,
): CulinaryPendingEncounter | undefined {
  const { encounter_id: encounterId } = row;
  const freeRows = culinaryTables().getFreeOptionsByEncounterId(encounterId);
  const premiumRow = culinaryTables().getPremiumOptionByEncounterId(encounterId);
  if (!premiumRow || !isCulinaryV3FreeCandidateConfigValid(freeRows))
    return refuse(`invalid options event=${encounterId}`);

  const source = { grade, context, draw: createCulinaryRandomSequence(seed, encounterId) };
  const freeOptions = buildCulinaryV3FreeOptions(freeRows, source);
  const premiumOption = buildCulinaryV3PremiumOption(premiumRow, source);
  if (freeOptions.length === 0 || !premiumOption) return refuse(`invalid rewards event=${encounterId}`);
  if (getCulinaryConfigInteger('default_free_pick_count') !== 1) return refuse('invalid free pick count');
  return {
    instanceId: instanceId ?? createCulinaryInstanceId(triggerElementId, 'encounter'),
    triggerElementId,
    triggerRecipeId,
    tierId: grade,
    ...describeEncounter(row),
    freeOptions,
    premiumOption,
  };
}

export function describeEncounter({ encounter_id, encounter_name, story_text, art_key }: CulinaryEncounterRow) {
  return {
    encounterId: encounter_id,
    title: firstText(encounter_name, encounter_id, '街角奇遇'),
    storyText: story_text.trim(),
    artKey: firstText(art_key, encounter_id),
  };
}

/** Whether the settings ask for three free options out of several, as they are built here. */
export function areFreeOptionSettingsValid(): boolean {
  return (
    getCulinaryConfigInteger('ordinary_free_option_count') === FREE_OPTION_COUNT &&
    getCulinaryConfigInteger('ordinary_free_candidate_count') >= FREE_OPTION_COUNT &&
    getCulinaryConfigText('ordinary_free_selection_rule') !== '' &&
    getCulinaryConfigList('ordinary_free_category_pool').length > 0
  );
}

function isCulinaryV3FreeCandidateConfigValid(rows: readonly CulinaryEventOptionRow[]): boolean {
  const pool = getCulinaryConfigList('ordinary_free_category_pool');
  const selectionRule = getCulinaryConfigText('ordinary_free_selection_rule');
  const areDistinct = (texts: readonly string[]) => new Set(texts.filter(Boolean)).size === texts.length;
  return (
    areFreeOptionSettingsValid() &&
    rows.length === getCulinaryConfigInteger('ordinary_free_candidate_count') &&
    areDistinct(rows.map((row) => row.option_id)) &&
    areDistinct(rows.map((row) => row.candidate_category)) &&
    rows.every(
      (row) =>
        isFreeRow(row, selectionRule) &&
        pool.includes(row.effect_type) &&
        row.candidate_tier_rule === 'encounter_grade_band_then_lower_band',
    )
  );
}

function refuse(reason: string): undefined {
  warnDataError(`create culinary encounter failed: ${reason}`);
  return undefined;
}
