import { engine } from '@engine';

export function warnDataError(message: string, detail?: unknown): void {
  engine.log.warn(`[GameDataManager] ${message}`, detail);
}
