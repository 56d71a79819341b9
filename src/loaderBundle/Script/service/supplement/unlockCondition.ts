import type { GameConfigRepo } from '../../config/GameConfigRepo';
import { meansYes } from '../../config/GameConfigRepo';

/**
 * Whether the switches that a condition names stand as it asks: "ads_enabled=true&culinary_encounter.enabled=true".
 * A key without a section is looked up in "economy", then in "root"; a switch that is not configured is off.
 */
export function isUnlockConditionMet(gameConfig: GameConfigRepo, condition: string): boolean {
  return condition.split('&').every((clause) => {
    const [key = '', expected = ''] = clause.split('=').map((part) => part.trim());
    return key === '' || meansYes(readSwitch(gameConfig, key)) === meansYes(expected);
  });
}

function readSwitch(gameConfig: GameConfigRepo, key: string): string {
  const dot = key.indexOf('.');
  if (dot > 0) return gameConfig.getValue(key.slice(0, dot), key.slice(dot + 1)) ?? '';
  return gameConfig.getValue('economy', key) ?? gameConfig.getValue('root', key) ?? '';
}
