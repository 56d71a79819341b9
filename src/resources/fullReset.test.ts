/*
 * Fills a game with progress, resets it through the settings and checks that a new game begins
 * with nothing left of the old one. The reset stops in the frame that replaces the save, which
 * leaves a gap before the upload. The tests use that gap to move the clock, deliver late answers
 * or spoil the upload. What follows is then checked through the screen, the local data and, where
 * there is a service, its stored save.
 */
import { GameDataManager } from '@loader/data/GameDataManager';
import { ShopCatNaigaiService } from '@loader/service/cat/ShopCatNaigaiService';
import { loadRetentionState } from '@loader/service/daily/retentionState';
import { unlockAllStreetComboShops } from '@loader/service/debugPanel/debugStreet';
import { RegularGuestStoryService } from '@loader/service/guest/RegularGuestStoryService';
import { loadJournalState } from '@loader/service/journal/journalState';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { type AnyPhone, browserPhone, SAVE_SERVICES, type SaveService, TapTapService } from '../../tests/hosts/phones';
import { DRINKS, discover } from './testing/discoverDrinks';
import { PhonePlayer } from './testing/PhonePlayer';

const DAY_MS = 24 * 3_600_000;
const data = GameDataManager.instance;

let player: PhonePlayer;

beforeEach(() => {
  player = new PhonePlayer();
});
afterEach(() => player.leave());

/** Every feature of the bar is open and has a record. */
async function playLong(phone: AnyPhone): Promise<void> {
  await player.launchOn(phone);
  // DRINKS[0] is among these eighty, and expectNewStart later looks for it in the uploaded save as
  // a trace of the old game.
  discover(DRINKS.slice(0, 80));
  unlockAllStreetComboShops();
  ShopCatNaigaiService.petNaigai();
  ShopCatNaigaiService.startOuting({ id: DRINKS[0]!, name: '茶' });
  RegularGuestStoryService.loadState();
  await player.launchOn(phone);
  await player.lookAway();
}

/** Ends in the frame in which the save has been replaced; the next one uploads it. */
async function reset(): Promise<void> {
  await player.tap('SettingButton');
  await player.tap('resetProgressBtn');
  // The countdown has to run out before the confirming button is tapped, hence ten steps of one
  // second.
  for (let countdown = 10; countdown > 0; countdown--) player.game.step(1);
  await player.tap('sureBtn');
  // Goes on by single frames, since a longer run could pass the upload that the tests want to
  // disturb.
  while (!data.isWaitingForRestart()) await player.game.run(1 / 60);
}

/**
 * The old scene is remembered before the game runs on, for its loss is the proof that a restart
 * took place. Without a service, as in a browser, the check of the uploaded save is left out.
 */
async function expectNewStart(service?: SaveService): Promise<void> {
  const oldScene = player.game.scene;
  await player.game.run(3.1);
  expect(oldScene.isValid).toBe(false);
  await player.waitForBar();
  expect([player.sees('tutorialGuideLayer'), data.foodStreetData.getData().shops]).toEqual([true, {}]);
  expect([data.hasPendingSaveReview(), ShopCatNaigaiService.loadState().totalPets]).toEqual([false, 0]);
  if (service) expect(service.storedSave()!.serializedData).not.toContain(DRINKS[0]);
}

it('restarts in a browser, where nothing is uploaded', async () => {
  await playLong(browserPhone());
  await reset();
  await expectNewStart();
});

it.each(SAVE_SERVICES)('restarts on %s although a new day begins before the upload', async (_, createService) => {
  const service = createService();
  await playLong(service.newPhone());
  await reset();
  // The day changes exactly between the replaced save and its upload.
  SystemTimeManager.init(SystemTimeManager.getNowMs() + DAY_MS);
  await expectNewStart(service);
});

it('restarts although the store answers about achievements of the old game meanwhile', async () => {
  const service = new TapTapService();
  const phone = service.newPhone();
  // Set before the long game is played, so that the answers about its achievements are held back
  // while other operations are answered at once.
  phone.app.answers.usually = (operation) => (operation.endsWith('Achievement') ? 'late' : 'prompt');
  await playLong(phone);
  await reset();
  // The held answers arrive after the save was replaced and must not be entered in the journal of
  // the new game.
  phone.app.answers.deliverLate();
  expect(loadJournalState().reportedTapAchievementSteps).toEqual({});
  await expectNewStart(service);
});

it('counts a game that goes on after an upload in doubt as a new one, not as that of an old hand', async () => {
  const phone = new TapTapService().newPhone();
  await playLong(phone);
  await reset();
  // The next update gets a wrong answer, so the game cannot tell whether the upload arrived. It
  // keeps the reset save on the phone and says so in a dialog.
  phone.app.answers.plan('update', 'wrong');
  await player.game.run(0.6);
  expect(player.game.textOf('commonDialog')).toContain('本机重置档已保留');

  // Twenty drinks make the new game look well played at the next launch, which must still not take
  // it for one from before the upgrade and offer the gift.
  discover(DRINKS.slice(0, 20));
  await player.launchOn(phone);
  expect(loadRetentionState()).toMatchObject({ isLegacyGrandfathered: false, legacyUpgradeGift: { eligible: false } });
});
