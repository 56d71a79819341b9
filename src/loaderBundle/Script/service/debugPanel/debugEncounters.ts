/*
 * Puts a test encounter or a test wheel in front of the player. The encounter is built from its
 * config row and a plausible trigger, then written straight into the record, with a function to
 * undo it. The wheel takes the regular path instead: what waits is abandoned, a new wheel is
 * created under the daily limit, and there is no undo. Failures are thrown as codes, often with
 * the id in question.
 */
import { engine } from '@engine';
import { AppRuntime } from '../../app/AppRuntime';
import { splitIds } from '../../config/splitIds';
import { CULINARY_GRADES, type CulinaryPendingEncounter } from '../../model/culinaryRecords';
import { toFiniteNumber, toTrimmedText } from '../../model/records';
import { buildPendingCulinaryEncounter } from '../encounter/buildEncounter';
import { culinaryTables, DAILY_LIMIT_SETTING, getCulinaryConfigText } from '../encounter/culinaryRuntime';
import { getCulinaryEffectiveDailyLimit } from '../encounter/dailyLimits';
import { abandonCulinaryEncounter, abandonCulinaryWheel, createPendingCulinaryWheel } from '../encounter/pendingFlow';
import { createCulinaryTargetResolutionContext } from '../encounter/targets';
import { findElement } from '../shared/barTables';
import { requireGameData } from './requireGameData';

/** Puts an encounter of the tester's choice in the place of whatever waits. Answers the function that undoes it. */
export function stageTestEncounter(idText: string, gradeText: string): () => void {
  const data = requireGameData();
  // Built before the transaction, so bad arguments throw while the waiting encounter is still in
  // place. A grade typed as 'i' is read as 'I', and so is an empty one.
  const encounter = buildTestEncounter(idText.trim(), gradeText.trim().toUpperCase() || 'I');
  const record = data.culinaryEncounterData;
  // Must be read before the transaction, or undoing would bring back the test encounter.
  const before = record.getRuntimeSnapshot();
  data.transact(() => {
    record.setPendingWheel(null);
    record.setPendingEncounter(encounter);
  });
  return () => data.transact(() => record.restoreRuntimeSnapshot(before));
}

/** Gives up whatever waits, for a wheel that counts towards the day's limit like any other. */
export function stageTestWheel(elementId: string): void {
  const record = requireGameData().culinaryEncounterData;
  // Checked before anything is abandoned, so a mistyped id does not cost the tester what waits.
  if (!findElement(elementId)) throw new Error(`wheel_test_element_unavailable:${elementId || 'empty'}`);
  const encounter = record.getPendingEncounter();
  if (encounter && !abandonCulinaryEncounter(encounter.instanceId)) throw new Error('abandon_pending_encounter_failed');
  const wheel = record.getPendingWheel();
  if (wheel && !abandonCulinaryWheel(wheel.instanceId)) throw new Error('abandon_pending_wheel_failed');
  if (toFiniteNumber(getCulinaryConfigText(DAILY_LIMIT_SETTING)) <= 0) throw new Error('invalid_culinary_daily_limit');
  const result = createPendingCulinaryWheel(elementId, getCulinaryEffectiveDailyLimit());
  if (!result.ok) throw new Error(`wheel_test_build_failed:${result.reason}`);
}

function buildTestEncounter(id: string, gradeName: string): CulinaryPendingEncounter {
  // Finding the grade in the list also narrows the plain string to the grade type.
  const grade = CULINARY_GRADES.find((known) => known === gradeName);
  if (!id || !grade) throw new Error('invalid_encounter_test_arguments');
  const row = culinaryTables().getEncounterById(id);
  // Written as a negation so that a missing or non-numeric value is refused too; enabled <= 0
  // would let it pass.
  if (!row || !(row.enabled > 0)) throw new Error(`encounter_config_unavailable:${id}`);
  if (toTrimmedText(row.presentation_type) === 'wheel') throw new Error(`wheel_encounter_requires_wheel_test:${id}`);
  const trigger = findTrigger(id);
  if (!trigger) throw new Error(`encounter_test_trigger_unavailable:${id}`);
  // A new seed is drawn on every call, so the same id and grade need not give the same encounter
  // twice.
  const request = { ...trigger, grade, seed: engine.random.next(), context: createCulinaryTargetResolutionContext() };
  // The device time tells repeated tests of one encounter apart.
  const encounter = buildPendingCulinaryEncounter(request, row, `test_encounter_${id}_${engine.clock.deviceNowMs()}`);
  if (!encounter) throw new Error(`encounter_test_build_failed:${id}:${grade}`);
  return encounter;
}

/** A discovery that could have brought the encounter; failing that, any that has a recipe. */
function findTrigger(encounterId: string): { triggerElementId: string; triggerRecipeId: string } | null {
  const recipeOf = (elementId: string) => AppRuntime.getConfigRuntime().recipeConfigRepo.findByResult(elementId)[0];
  // A row without an enabled value counts as enabled, and an element without a recipe cannot be a
  // trigger.
  const candidates = culinaryTables()
    .getElementContexts()
    .filter(({ element_id, enabled = 1 }) => enabled > 0 && findElement(element_id) && recipeOf(element_id));
  const tags = candidates.find((tags) => splitIds(tags.preferred_event_ids).includes(encounterId)) ?? candidates[0];
  // The non-null assertion holds because the filter kept only elements for which recipeOf finds a
  // recipe.
  return tags ? { triggerElementId: tags.element_id, triggerRecipeId: recipeOf(tags.element_id)!.id } : null;
}
