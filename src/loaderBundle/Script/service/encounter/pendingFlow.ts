import { GameDataManager } from '../../data/GameDataManager';
import { warnDataError } from '../../data/warnDataError';
import type { CulinaryPendingEncounter, CulinaryPendingWheel } from '../../model/culinaryRecords';
import { buildPendingCulinaryWheel } from './buildWheel';
import { createCulinaryInstanceId, culinaryRecord } from './culinaryRuntime';
import { ensureCulinaryDailyState } from './dailyLimits';
import { trySettlement } from './payments';
import { createCulinaryTargetResolutionContext } from './targets';

export type CulinaryWheelCreateResult =
  | { ok: true; pendingWheel: CulinaryPendingWheel }
  | { ok: false; reason: 'not_initialized' | 'flow_pending' | 'daily_limit' | 'invalid_config' | 'storage_failed' };

/** The encounter to show; none while a wheel waits, which goes first. */
export function getCulinaryEncounterDialogData(): CulinaryPendingEncounter | null {
  ensureCulinaryDailyState();
  if (!GameDataManager.instance.isInitialized() || culinaryRecord().getPendingWheel()) return null;
  return culinaryRecord().getPendingEncounter();
}

export function getCulinaryWheelDialogData(): CulinaryPendingWheel | null {
  return GameDataManager.instance.isInitialized() ? culinaryRecord().getPendingWheel() : null;
}

/** Gives the encounter up unpaid. False while it is still pending. */
export function abandonCulinaryEncounter(instanceId: string): boolean {
  return abandon('encounter', instanceId);
}

/** Gives up the spins that are left. False while the wheel is still pending. */
export function abandonCulinaryWheel(instanceId: string): boolean {
  return abandon('wheel', instanceId);
}

function abandon(kind: 'encounter' | 'wheel', instanceId: string): boolean {
  const data = GameDataManager.instance;
  data.assertPlayerDataWritable();
  if (!data.isInitialized()) return false;
  const record = culinaryRecord();
  const pending = kind === 'wheel' ? record.getPendingWheel() : record.getPendingEncounter();
  if (!pending) return true;
  if (pending.instanceId !== instanceId) return false;
  const isAbandoned = trySettlement(`abandon culinary ${kind}`, () => {
    if (kind === 'wheel') record.setPendingWheel(null);
    else record.setPendingEncounter(null);
    return true;
  });
  return isAbandoned ?? false;
}

/** A wheel without a discovery, to try it out. It counts for today and replaces an encounter of the same element. */
export function createPendingCulinaryWheel(elementId: string, dailyLimit: number): CulinaryWheelCreateResult {
  const data = GameDataManager.instance;
  data.assertPlayerDataWritable();
  if (!data.isInitialized()) return { ok: false, reason: 'not_initialized' };
  const record = culinaryRecord();
  const waitingWheel = record.getPendingWheel();
  if (waitingWheel) return { ok: true, pendingWheel: waitingWheel };
  const encounter = record.getPendingEncounter();
  if (encounter && encounter.triggerElementId !== elementId) return { ok: false, reason: 'flow_pending' };
  if (!elementId) {
    warnDataError('create culinary wheel failed: invalid creation context');
    return { ok: false, reason: 'invalid_config' };
  }
  if (!record.canTriggerEncounterToday(dailyLimit)) return { ok: false, reason: 'daily_limit' };

  const identity = { instanceId: createCulinaryInstanceId(elementId, 'wheel'), triggerElementId: elementId };
  const context = createCulinaryTargetResolutionContext();
  const pendingWheel = buildPendingCulinaryWheel(identity, context, 'manual_wheel_config_failed');
  const created = trySettlement<CulinaryWheelCreateResult>('create culinary wheel', () => {
    record.setPendingEncounter(null);
    record.setPendingWheel(pendingWheel);
    record.recordEncounterTriggered();
    return { ok: true, pendingWheel };
  });
  return created ?? { ok: false, reason: 'storage_failed' };
}
