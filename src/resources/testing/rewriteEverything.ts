import { GameDataManager } from '@loader/data/GameDataManager';
import { loadCatState, saveCatState } from '@loader/service/cat/catState';
import { loadCounterState, saveCounterState } from '@loader/service/counter/counterState';
import { loadRetentionState, saveRetentionState } from '@loader/service/daily/retentionState';
import { loadBusinessState, saveBusinessState } from '@loader/service/daily/todayBusinessState';
import { loadFortuneRecord, saveFortuneRecord } from '@loader/service/fortune/fortuneRecord';
import { loadGuestState, saveGuestState } from '@loader/service/guest/guestState';
import { loadJournalState, saveJournalState } from '@loader/service/journal/journalState';
import { StreetBlackboardService } from '@loader/service/street/blackboard/StreetBlackboardService';
import { loadWeekState, saveWeekState } from '@loader/service/street/week/weeklyProgress';

/** Stores every section and record as the game has read it, as play does sooner or later. */
export function rewriteEverything(): void {
  const data = GameDataManager.instance;
  data.savePlayerStateAndDiscovery();
  data.saveTutorial();
  data.saveCollection();
  data.saveFoodStreet();
  saveCatState(loadCatState());
  saveCounterState(loadCounterState());
  saveRetentionState(loadRetentionState());
  saveBusinessState(loadBusinessState());
  saveFortuneRecord(loadFortuneRecord());
  saveGuestState(loadGuestState());
  saveJournalState(loadJournalState());
  StreetBlackboardService.saveState(StreetBlackboardService.loadState());
  saveWeekState(loadWeekState());
}
