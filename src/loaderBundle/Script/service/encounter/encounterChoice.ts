import type { CulinaryElementContextTagsRow, CulinaryEncounterRow } from '../../config/ConfigTypes';
import { splitIds } from '../../config/splitIds';
import { CULINARY_GRADES, type CulinaryGrade } from '../../model/culinaryRecords';
import { toNonNegativeInteger } from '../../model/records';
import { culinaryRecord, culinaryTables, getCulinaryConfigInteger, getCulinaryConfigList } from './culinaryRuntime';
import { pickWeighted } from './draws';

const WHEEL_ENCOUNTER_ID = 'encounter_hundred_flavors_wheel';
/** The cooldown gives way when it would leave fewer encounters than this to choose from. */
const MIN_CANDIDATES = 2;

/** Rarer discoveries bring better grades, and a run of the lowest grade is ended. Undefined with bad settings. */
export function selectCulinaryEncounterTier(
  rarity: string,
  smokeStreak: number,
  roll: number,
): CulinaryGrade | undefined {
  const weights = getCulinaryConfigList(`grade_weights_${rarity.trim().toLowerCase() || 'common'}`).map(Number);
  const pityStreak = getCulinaryConfigInteger('smoke_pity_streak');
  const areWeightsValid =
    weights.length === CULINARY_GRADES.length && weights.every((weight) => Number.isFinite(weight) && weight >= 0);
  if (!areWeightsValid || Number.isNaN(pityStreak)) return undefined;
  if (pityStreak > 0 && smokeStreak >= pityStreak) weights[0] = 0;
  return pickWeighted(CULINARY_GRADES, (grade) => weights[CULINARY_GRADES.indexOf(grade)]!, roll);
}

export function isOrdinaryEncounter({ encounter_id, presentation_type, enabled }: CulinaryEncounterRow): boolean {
  return enabled > 0 && encounter_id !== WHEEL_ENCOUNTER_ID && presentation_type !== 'wheel';
}

/** The encounters that suit a discovery, without those that the player has just seen. */
export function getCulinaryEncounterCandidates(tags: CulinaryElementContextTagsRow): CulinaryEncounterRow[] {
  const groups = splitIds(tags.eligible_event_groups);
  const preferredIds = splitIds(tags.preferred_event_ids);
  const suitable = culinaryTables()
    .getEnabledEncounters()
    .filter((row) => isOrdinaryEncounter(row) && preferredIds.includes(row.encounter_id))
    .filter((row) => groups.length === 0 || groups.includes(row.encounter_group));
  const newestFirst = [...culinaryRecord().getRecentEncounterIds()].reverse();
  const rested = suitable.filter(
    (row) => !newestFirst.slice(0, toNonNegativeInteger(row.repeat_cooldown_instances)).includes(row.encounter_id),
  );
  return rested.length >= MIN_CANDIDATES ? rested : suitable;
}

/** A pick by weight, followed by the others in turn in case it cannot be built. */
export function orderCulinaryEncounterRetryCandidates(
  candidates: readonly CulinaryEncounterRow[],
  roll: number,
): CulinaryEncounterRow[] {
  const weighted = candidates.filter((row) => row.base_weight > 0);
  const picked = pickWeighted(weighted, (row) => row.base_weight, roll);
  if (!picked) return [];
  const index = weighted.indexOf(picked);
  return [...weighted.slice(index), ...weighted.slice(0, index)];
}
