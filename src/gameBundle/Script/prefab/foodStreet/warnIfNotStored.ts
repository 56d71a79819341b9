import { engine } from '@engine';
import type { StreetResult } from '@loader/service/street/changeStreet';

/** Logs an action on the street whose save failed. Its other refusals show in what is drawn next. */
export function warnIfNotStored(result: StreetResult, message: string): void {
  if (!result.ok && result.reason === 'storage_failed') engine.log.warn(message, result.error);
}
