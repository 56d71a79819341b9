import { AppRuntime } from '../../app/AppRuntime';
import { GameDataManager } from '../../data/GameDataManager';
import type { AfterMergeBonuses } from '../merge/MergeResult';
import { handleSynthesizedElementCulinaryEncounter } from './trigger';

/** A new discovery may bring an encounter or a wheel; answers what delayed effects have paid for it at once. */
export function handleCulinaryEncounterAfterMerge(craft: {
  resultId: string;
  recipeId: string;
  isNewDiscovery: boolean;
}): AfterMergeBonuses {
  const { resultId, recipeId, isNewDiscovery } = craft;
  const { ok, reason, appliedRewards } = handleSynthesizedElementCulinaryEncounter({
    resultId,
    recipeId,
    isFirstDiscovery: isNewDiscovery,
    unlockSource: 'synthesis',
    tutorialCompleted: GameDataManager.instance.tutorialStateModel.isCompleted(),
  });
  if (!ok) {
    const logger = AppRuntime.getDebugRuntime().logger.child('CulinaryEncounter');
    logger.warn('failed to prepare culinary encounter', { resultId, reason });
  }
  return { culinaryRewards: appliedRewards };
}
