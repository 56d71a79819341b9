import type { ConfigRuntime } from '../../config/ConfigRuntime';
import { resolveNewBadgeKeepCount } from '../../config/newBadgeKeepCount';
import type { GameDataManager } from '../../data/GameDataManager';

/** Gives an element that was unlocked for the first time its badge and counts it; the caller saves. */
export function noteNewElement(config: ConfigRuntime, { playerStateModel }: GameDataManager, elementId: string): void {
  playerStateModel.markNewElement(elementId, undefined, resolveNewBadgeKeepCount(config, elementId));
  playerStateModel.countAction('first_unlock_count');
}
