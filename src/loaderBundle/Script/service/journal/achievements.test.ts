import { afterEach, beforeEach, expect, it } from 'vitest';
import { TestPlatform } from '../../channel/testing/TestPlatform';
import { writeExtensionSection } from '../../data/ExtensionSectionStore';
import { SmallBar } from '../testing/smallBar';
import {
  openTapAchievementWall,
  registerBarJournalAchievementContextProvider,
  trySyncTapAchievements,
} from './achievements';
import { connectPlatformAchievements } from './connectPlatformAchievements';
import { loadJournalState } from './journalState';

class StoreWithAchievements extends TestPlatform {
  requests: string[] = [];
  isSignedIn = true;
  /** Runs inside every request. */
  onRequest = (_id: string) => {};

  override get supportsAchievements(): boolean {
    return true;
  }

  unlockAchievement(id: string): boolean {
    return this.request(id, id);
  }

  incrementAchievement(id: string, steps: number): boolean {
    return this.request(id, `${id}+${steps}`);
  }

  showAchievements(): boolean {
    return this.isSignedIn;
  }

  private request(id: string, text: string): boolean {
    if (this.isSignedIn) this.requests.push(text);
    this.onRequest(id);
    return this.isSignedIn;
  }
}

let bar: SmallBar;
let store: StoreWithAchievements;
const context = { completedGuestsCount: 0, catAffinityLevel: 1 };

beforeEach(async () => {
  bar = await SmallBar.open({ discovered: [] });
  store = new StoreWithAchievements();
  Object.assign(context, { completedGuestsCount: 0, catAffinityLevel: 1 });
  registerBarJournalAchievementContextProvider(() => context);
  connectPlatformAchievements(store);
});
afterEach(() => bar.close());

function attempt(count: number): void {
  bar.world.data.playerStateModel.setCounter('attempt_recipe_count', count);
  bar.world.data.savePlayerState();
}

/** What a sync sends now. */
function sync(): string[] {
  store.requests = [];
  trySyncTapAchievements();
  return store.requests;
}

it('reports new steps whenever the player is saved, up to the target and never twice', async () => {
  attempt(4);
  attempt(12);
  attempt(13);
  expect(store.requests).toEqual(['achCraft10+4', 'achCraft10+6']);
  await bar.world.restart();
  expect([sync(), loadJournalState().unlockedTapAchievementIds]).toEqual([[], ['achCraft10']]);
});

it('hears of the guests and the cat, who save without an event', () => {
  Object.assign(context, { completedGuestsCount: 1, catAffinityLevel: 3 });
  writeExtensionSection('todayBusiness', '', {});
  expect(store.requests).toEqual([]);
  writeExtensionSection('shopCatNaigai', '', {});
  expect(store.requests).toEqual(['achCatLv3', 'achGuest1', 'achGuest3+1']);
});

it('sends again what failed, matching answers to requests in their order', () => {
  context.catAffinityLevel = 3;
  attempt(4);
  attempt(10);
  store.notifyAchievementResult({ achievementId: 'achCraft10', success: true, currentSteps: 4 });
  store.notifyAchievementResult({ achievementId: 'achCraft10', success: false });
  store.notifyAchievementResult({ achievementId: 'achCraft10', success: false });
  store.notifyAchievementResult({ achievementId: 'achCatLv3', success: false });
  expect(sync()).toEqual(['achCraft10+6', 'achCatLv3']);
});

it('skips the steps that the platform has already', () => {
  store.notifyAchievementResult({ achievementId: 'achCraft10', success: true, currentSteps: 7 });
  attempt(9);
  expect(store.requests).toEqual(['achCraft10+2']);
});

it('applies an answer that comes during the sync after it', () => {
  store.onRequest = (achievementId) => store.notifyAchievementResult({ achievementId, success: false });
  attempt(3);
  store.onRequest = () => {};
  expect(sync()).toEqual(['achCraft10+3']);
});

it('waits for the account', () => {
  store.isSignedIn = false;
  attempt(3);
  expect(openTapAchievementWall()).toBe(false);
  store.isSignedIn = true;
  expect([openTapAchievementWall(), store.requests]).toEqual([true, ['achCraft10+3']]);
});

it('does not start itself again when asking for the context writes a record', () => {
  let asked = 0;
  registerBarJournalAchievementContextProvider(() => {
    if (++asked < 5) writeExtensionSection('shopCatNaigai', '', { asked });
    return context;
  });
  sync();
  expect(asked).toBe(1);
});

it('does not repeat steps that it cannot remember', () => {
  bar.world.data.playerStateModel.setCounter('attempt_recipe_count', 3);
  bar.world.isStoreFull = true;
  expect([sync(), sync()]).toEqual([['achCraft10+3'], []]);
});

it('takes no answer about the old game into a save that was reset', () => {
  attempt(3);
  bar.world.data.resetAllGameData();
  store.notifyAchievementResult({ achievementId: 'achCraft10', success: true, currentSteps: 3 });

  expect(bar.world.data.getOtherExtensionData('barJournal')).toBeNull();
});

it('does nothing on a channel without achievements', () => {
  connectPlatformAchievements(new TestPlatform());
  attempt(3);
  expect([trySyncTapAchievements().supported, bar.world.data.getOtherExtensionData('barJournal')]).toEqual([
    false,
    null,
  ]);
});
