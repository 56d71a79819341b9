/*
 * Turns a drink of a played save into one this release does not know, and checks that its id
 * survives in every place after the game has loaded and rewritten the save. In a browser the same
 * phone is launched twice. With a save service the second launch is on another phone, which has to
 * get the save from the cloud.
 */
import { GameDataManager } from '@loader/data/GameDataManager';
import { afterEach, expect, it } from 'vitest';
import { type AnyPhone, browserPhone, SAVE_SERVICES } from '../../tests/hosts/phones';
import { fillEveryRecord } from './testing/fillEveryRecord';
import { PhonePlayer } from './testing/PhonePlayer';
import { playSave, putSave } from './testing/playSave';
import { rewriteEverything } from './testing/rewriteEverything';
import { listValues, openArchive } from './testing/saveMembers';

/** A drink of the next release. Before the first one another drink had this id. */
const LATER = 'brown_sugar_latte';

const save = await playSave(40, fillEveryRecord);
/**
 * The drink made last serves as the one to rename, since a played save mentions it in its records.
 */
const lastMade = JSON.parse(save.commonData.other!).barJournal.recentCrafts[0].resultId;
/**
 * An underscore counts as a word character, so the prefix recipe_ needs its own alternative beside
 * the word boundary, and $1 puts it back. If lastMade were latte, recipe_latte would become
 * recipe_brown_sugar_latte, while iced_latte and latte_art would stay as they are.
 */
const later = JSON.parse(JSON.stringify(save).replace(new RegExp(`(\\b|recipe_)${lastMade}\\b`, 'g'), `$1${LATER}`));

/** Without the day's records: on the next phone it may be another day. */
const listPlaces = (archive: typeof save) =>
  listValues(openArchive(archive)).filter((value) => value.includes(LATER) && !value.includes('daily'));

let player: PhonePlayer;
afterEach(() => player.leave());

// The outer function runs once per test and sets up the home; the inner one hands out a phone of
// it. The browser gives the same phone again, a service gives a new one that shares its cloud.
it.each<[string, () => () => AnyPhone]>([
  [
    'a browser',
    () => {
      const phone = browserPhone();
      return () => phone;
    },
  ],
  ...SAVE_SERVICES.map(([name, create]): [string, () => () => AnyPhone] => [
    `${name} and from its cloud`,
    () => {
      const service = create();
      return () => service.newPhone();
    },
  ]),
])('a drink of the next release stays what it is on %s', async (_, createHome) => {
  const takePhone = createHome();
  player = new PhonePlayer();
  const first = takePhone();
  putSave(first, later);
  // The save was put on the first phone alone, so what the second one holds has come through the
  // service or, in the browser, from the first round.
  for (const phone of [first, takePhone()]) {
    await player.launchOn(phone);
    rewriteEverything();
    await player.lookAway();
    // Compares against the renamed save on both rounds, so a loss on the first phone cannot pass
    // as the expected state of the second.
    expect(listPlaces(GameDataManager.instance.requireLocalStorage().exportPlayerData())).toEqual(listPlaces(later));
  }
});
