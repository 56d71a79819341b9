import { GameDataManager } from '@loader/data/GameDataManager';
import { countLoginDays, loadRetentionState } from '@loader/service/daily/retentionState';
import { BarFeatureUnlockService } from '@loader/service/journal/BarFeatureUnlockService';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { afterEach, expect, it } from 'vitest';
import { browserPhone, SAVE_SERVICES, ServerService } from '../../tests/hosts/phones';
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

const LOGINS = SAVE_SERVICES.flatMap(([name, create]) => [
  { name, create, moment: 'before it sleeps', isReadAsleep: true },
  { name, create, moment: 'once it is awake', isReadAsleep: false },
]);

it.each(LOGINS)(
  'a phone that sleeps during its login on $name, and reads the answer $moment, knows the time',
  async ({ create, isReadAsleep }) => {
    player = new PhonePlayer();
    const { game } = player;
    const service = create();
    const phone = service.newPhone();
    const hasServer = service instanceof ServerService;
    const setTime = (nowMs: number) => {
      game.setDeviceTime(nowMs);
      if (hasServer) service.server.nowMs = nowMs;
    };
    setTime(LATE_EVENING);
    await player.launchOn(phone);
    await player.lookAway();
    phone.app.answers.plan(hasServer ? '/User/Login' : 'login', 'late');
    await player.startOn(phone);
    await player.wait(2);
    if (player.sees('accountLogin')) await player.logIn();
    game.hide();
    if (isReadAsleep) phone.app.answers.deliverLate();
    await game.settle();
    setTime(NEXT_MORNING);
    game.show();
    phone.app.answers.deliverLate();
    await player.waitForBar();
    expect(Math.abs(SystemTimeManager.getNowMs() - NEXT_MORNING)).toBeLessThan(60_000);
  },
);
