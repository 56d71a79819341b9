import { GameDataManager } from '../../data/GameDataManager';

/** The testers' actions fail with a code as the error's message. */
export function requireGameData(): GameDataManager {
  if (!GameDataManager.instance.isInitialized()) throw new Error('game_data_not_initialized');
  return GameDataManager.instance;
}
