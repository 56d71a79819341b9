import { GameDataManager } from '@loader/data/GameDataManager';
import { countLoginDays, loadRetentionState } from '@loader/service/daily/retentionState';
import { BarFeatureUnlockService } from '@loader/service/journal/BarFeatureUnlockService';
import { afterEach, expect, it } from 'vitest';
import { browserPhone } from '../../tests/hosts/phones';
import { PhonePlayer } from './testing/PhonePlayer';

const LATE_EVENING = new Date(2025, 5, 16, 23, 59, 30).getTime();
const NEXT_MORNING = new Date(2025, 5, 17, 8).getTime();

let player: PhonePlayer;
afterEach(() => player.leave());

const state = () => ({
  loginDays: countLoginDays(loadRetentionState()),
  offersFortune: player.sees('FortuneClaimBtn'),
});

const stayAwake = () => player.game.run(31);

async function sleep(): Promise<void> {
  player.game.hide();
  player.game.setDeviceTime(NEXT_MORNING);
  player.game.show();
  await player.game.run(1);
}

it.each([
  ['awake', stayAwake],
  ['asleep', sleep],
])('a game that is %s at midnight counts the new day, and its open journal turns to it', async (_, passMidnight) => {
  player = new PhonePlayer();
  const phone = browserPhone();
  player.game.setDeviceTime(LATE_EVENING);
  await player.launchOn(phone);
  GameDataManager.instance.transact(() => GameDataManager.instance.tutorialStateModel.markCompleted());
  BarFeatureUnlockService.setGmForceUnlockAll(true);
  player.game.setDeviceTime(LATE_EVENING);
  await player.launchOn(phone);

  await player.tap('BarJournalEntryBtn');
  await player.press('FortuneClaimBtn');
  expect(state()).toEqual({ loginDays: 1, offersFortune: false });
  await passMidnight();
  expect(state()).toEqual({ loginDays: 2, offersFortune: true });
});
