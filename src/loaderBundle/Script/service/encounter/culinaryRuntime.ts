import { engine } from '@engine';
import { AppRuntime } from '../../app/AppRuntime';
import type { CulinaryEncounterConfigRepo } from '../../config/CulinaryEncounterConfigRepo';
import { meansYes } from '../../config/GameConfigRepo';
import { splitIds } from '../../config/splitIds';
import { GameDataManager } from '../../data/GameDataManager';
import type { CulinaryEncounterData } from '../../model/CulinaryEncounterData';
import { SystemTimeManager } from '../../time/SystemTimeManager';

const SECTION = 'culinary_encounter';
/** Discoveries from one encounter to the next. */
export const INTERVAL_SETTING = 'trigger_interval_synthesized_elements';
/** Encounters and wheels a day, before adverts add to them. */
export const DAILY_LIMIT_SETTING = 'daily_event_limit';

export function culinaryTables(): CulinaryEncounterConfigRepo {
  return AppRuntime.getConfigRuntime().culinaryEncounterConfigRepo;
}

export function culinaryRecord(): CulinaryEncounterData {
  return GameDataManager.instance.culinaryEncounterData;
}

/** A setting of the encounters, trimmed; empty when it is missing. */
export function getCulinaryConfigText(key: string): string {
  return (AppRuntime.getConfigRuntime().gameConfigRepo.getValue(SECTION, key) ?? '').trim();
}

export function getCulinaryConfigList(key: string): string[] {
  return splitIds(getCulinaryConfigText(key));
}

/** NaN unless it is a whole number from 0 up, so that every comparison with a bad setting fails. */
export function getCulinaryConfigInteger(key: string): number {
  const value = Number(getCulinaryConfigText(key) || Number.NaN);
  return Number.isInteger(value) && value >= 0 ? value : Number.NaN;
}

/** Undefined when the setting is neither a yes nor a no. */
export function getCulinaryConfigBoolean(key: string): boolean | undefined {
  const text = getCulinaryConfigText(key).toLowerCase();
  if (meansYes(text)) return true;
  return ['0', 'false', 'no'].includes(text) ? false : undefined;
}

export function createCulinaryInstanceId(triggerElementId: string, kind: 'encounter' | 'wheel'): string {
  return [triggerElementId, kind, SystemTimeManager.getNowSec(), culinaryRecord().nextInstanceSequence()].join(':');
}

export function logCulinaryFlow(message: string, fields?: object): void {
  engine.log.info(`[GameDataManager][奇遇流程] ${message}`, fields);
}
