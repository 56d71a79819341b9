import type { BasePlatform } from '../../channel/BasePlatform';
import { type FeatureSection, setExtensionSectionListener } from '../../data/ExtensionSectionStore';
import { EventManager } from '../../event/EventManager';
import { GameEvent } from '../../event/GameEvent';
import {
  registerBarJournalAchievementBridge,
  resetRuntimeAchievementState,
  trySyncTapAchievements,
} from './achievements';

/** After each of these a milestone may stand further. */
const PROGRESS_EVENTS = [
  GameEvent.APP_RUNTIME_READY,
  GameEvent.STORAGE_PLAYER_STATE_LOADED,
  GameEvent.STORAGE_PLAYER_STATE_SAVED,
  GameEvent.DISCOVERY_UPDATED,
  GameEvent.BAR_JOURNAL_UPDATED,
] as const;

/** The guests and the cat save without an event. */
const PROGRESS_SECTIONS: readonly string[] = ['regularGuestStory', 'shopCatNaigai'] satisfies FeatureSection[];

const listener = {};

/** From now on the milestones go to the channel's achievements, first those reached before this launch. */
export function connectPlatformAchievements(platform: BasePlatform): void {
  resetRuntimeAchievementState();
  registerBarJournalAchievementBridge({
    supportsAchievements: () => platform.supportsAchievements,
    unlockAchievement: (id) => Boolean(platform.callUnique('unlockAchievement', id)),
    incrementAchievement: (id, steps) => Boolean(platform.callUnique('incrementAchievement', id, steps)),
    showAchievements: () => Boolean(platform.callUnique('showAchievements')),
    setAchievementCallback: (handler) => platform.setAchievementCallback(handler),
  });
  EventManager.targetOff(listener);
  for (const event of PROGRESS_EVENTS) EventManager.on(event, () => trySyncTapAchievements(), listener);
  EventManager.on(GameEvent.GAME_DATA_RESET, resetRuntimeAchievementState, listener);
  setExtensionSectionListener((section) => {
    if (PROGRESS_SECTIONS.includes(section)) trySyncTapAchievements();
  });
  trySyncTapAchievements();
}
