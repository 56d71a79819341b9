import { GameDataManager } from '../../data/GameDataManager';
import { capUses } from '../../model/CulinaryEncounterData';
import type { CulinaryEffectInstance } from '../../model/culinaryRecords';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { buildPendingCulinaryWheel } from './buildWheel';
import { culinaryRecord, culinaryTables } from './culinaryRuntime';
import { restorePendingCulinaryEncounter } from './restoreEncounter';
import { isUsable, resolveCulinaryEffectStackLimit, resolveCulinaryEffectValue } from './rewards';
import { createCulinaryTargetResolutionContext } from './targets';

/**
 * Once after the save is loaded: completes what it holds of the encounters from today's tables and drops what they no
 * longer allow. Saves when that changed anything; an error of that save ends the launch. One change, since the tasks that
 * are asked on the way may save as well, when the waiting encounter is not back yet.
 */
export function initializeCulinaryEncounterLoginState(todayKey = SystemTimeManager.getTodayKey()): void {
  const data = GameDataManager.instance;
  data.runUnplayed(() => data.transact(() => repairEncounters(todayKey)));
}

function repairEncounters(todayKey: string): void {
  const data = GameDataManager.instance;
  const record = culinaryRecord();
  const effects = record.getActiveEffects();
  record.replaceActiveEffects(effects.flatMap(rebuildEffect));
  record.setLaterEffects(effects.filter(({ effectId }) => effectId && !culinaryTables().getEffectById(effectId)));
  record.resetDailyState(todayKey);
  pruneTaskBonusBindings();
  restoreSavedFlow(todayKey);
  if (!data.culinaryEncounterArchiveExisted && data.otherPlayerArchiveExisted) {
    record.setBaselineSynthesizedElementCount(countSynthesizedElements());
  }
  data.saveCulinaryEncounter();
}

/** An effect without uses would never leave its queue, and block all behind it. */
function rebuildEffect(saved: CulinaryEffectInstance): CulinaryEffectInstance | [] {
  const row = culinaryTables().getEffectById(saved.effectId);
  if (!isUsable(row) || saved.remainingCount < 1) return [];
  return {
    ...saved,
    effectType: row.effect_type,
    tierId: row.grade,
    value: resolveCulinaryEffectValue(row),
    remainingCount: capUses(saved.remainingCount, resolveCulinaryEffectStackLimit(row)),
  };
}

/** A wheel starts afresh; neither it nor an encounter counts for today again. */
function restoreSavedFlow(todayKey: string): void {
  const record = culinaryRecord();
  const saved = record.takeSavedFlow();
  if (!saved) return;
  const context = createCulinaryTargetResolutionContext();
  if (saved.t === 'e') {
    record.setPendingEncounter(restorePendingCulinaryEncounter(saved, context) ?? null);
    return;
  }
  const instanceId = `restored:wheel:${todayKey}:${record.getDailyState().encounterCount}`;
  const identity = { instanceId, triggerElementId: '' };
  record.setPendingWheel(buildPendingCulinaryWheel(identity, context, 'restore_wheel_config_failed'));
}

/** Only the bonus in force can be held, and by no more tasks than it has uses. */
function pruneTaskBonusBindings(): void {
  const record = culinaryRecord();
  const bonus = record.getCurrentEffect('task_bonus');
  const bindings = record.getTaskBonusBindings();
  const kept = bindings
    .filter(({ effectInstanceId }) => effectInstanceId === bonus?.effectInstanceId)
    .slice(0, bonus?.remainingCount);
  for (const binding of bindings) if (!kept.includes(binding)) record.removeTaskBonusBinding(binding.taskId);
}

function countSynthesizedElements(): number {
  const { discoveryModel } = GameDataManager.instance;
  return culinaryTables()
    .getElementContexts()
    .filter((row) => row.enabled > 0 && row.discovery_source === 'synthesis' && discoveryModel.has(row.element_id))
    .length;
}
