import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { PlayerSaveHistory } from './PlayerSaveHistory';
import { FaultyDriver } from './testing/FaultyDriver';
import { savePayload } from './testing/savePayload';

const KEY = 'history';
const START_MS = Date.UTC(2026, 7, 12);
const DAY_MS = 86_400_000;

let game: HeadlessGame;
let driver: FaultyDriver;

beforeEach(() => {
  game = startHeadless({ deviceNowMs: START_MS });
  driver = new FaultyDriver();
});
afterEach(() => game.dispose());

const openHistory = () => new PlayerSaveHistory(driver, KEY, 'player');
const saveOf = (discoveries: number, revision = discoveries) =>
  savePayload({ discovery: Array.from({ length: discoveries }, (_, index) => `e${index}`) }, { revision });
const revisionsOf = (history: PlayerSaveHistory) => history.list().map(({ payload }) => payload.revision);

describe('the history of saves', () => {
  it('takes a snapshot every five minutes, of new saves only', async () => {
    const history = openHistory();
    history.capture(saveOf(1), 'a');
    history.capture(saveOf(2), 'b');
    expect(revisionsOf(history)).toEqual([1]);
    await game.run(301);
    history.capture(saveOf(1), 'b');
    history.capture(saveOf(2), 'b');
    expect(revisionsOf(history)).toEqual([2, 1]);
  });

  it('goes on after the device clock was set back, and keeps the newest first', async () => {
    const history = openHistory();
    history.capture(saveOf(1), 'a');
    game.setDeviceTime(START_MS - DAY_MS);
    history.capture(saveOf(2), 'b');
    expect(revisionsOf(history)).toEqual([1]);
    await game.run(301);
    history.capture(saveOf(2), 'b');
    expect(revisionsOf(history)).toEqual([2, 1]);

    const nextRun = openHistory();
    nextRun.capture(saveOf(3), 'c');
    expect(revisionsOf(nextRun)).toEqual([3, 2, 1]);
  });

  it('replaces an entry of the same save when forced', () => {
    const history = openHistory();
    history.capture(saveOf(1), 'a');
    const { id } = history.list()[0]!;
    history.capture(saveOf(2), 'b', true);
    history.capture(saveOf(1, 9), 'c', true);
    expect(history.list().map((entry) => [entry.source, entry.id === id])).toEqual([
      ['c', true],
      ['b', false],
    ]);
  });

  it.each([
    ['the newest eight', [1, 2, 3, 4, 5, 6, 7, 8, 9, 10], [10, 9, 8, 7, 6, 5, 4, 3]],
    ['and the one with the most progress', [20, 2, 3, 4, 5, 6, 7, 8, 9, 10], [10, 9, 8, 7, 6, 5, 4, 3, 20]],
  ])('keeps %s', (_, captured, kept) => {
    const history = openHistory();
    for (const discoveries of captured) history.capture(saveOf(discoveries), 'a', true);
    expect(revisionsOf(history)).toEqual(kept);
  });

  it('keeps the save that the player gave up last longer than newer ones, also without room for eight', () => {
    const history = openHistory();
    const capture = (revision: number, length: number, isGivenUp = false) => {
      const save = savePayload({ other: `${revision}`.repeat(length) }, { revision });
      history.capture(save, 'a', true, undefined, isGivenUp);
    };
    capture(1, 500_000, true);
    capture(2, 500_000, true);
    for (let revision = 3; revision <= 9; revision++) capture(revision, 10_000);
    expect(revisionsOf(history)).toEqual([9, 8, 7, 6, 5, 4, 3, 2]);
    capture(10, 350_000);
    expect(revisionsOf(history)).toEqual([10, 9, 8, 7, 6, 2]);
    capture(11, 370_000);
    expect(revisionsOf(history)).toEqual([11, 2]);
  });

  it('drops old entries for room, but never the new one', () => {
    const history = openHistory();
    const bigSave = (letter: string, length: number) =>
      savePayload({ other: letter.repeat(length) }, { revision: length });
    history.capture(bigSave('a', 700_000), 'a', true);
    history.capture(bigSave('b', 1_000_000), 'b', true);
    expect(history.list()[0]!.payload).toEqual(bigSave('b', 1_000_000));
    expect(revisionsOf(history)).toEqual([1_000_000]);
    expect(() => history.capture(bigSave('c', 1_300_000), 'c', true)).toThrow('player_save_history_capacity');
    expect(revisionsOf(history)).toEqual([1_000_000]);
  });

  it.each([
    ['of another version', (text: string) => text.replace('"version":1', '"version":2'), []],
    ['of another account', (text: string) => text.replaceAll('"player"', '"other"'), []],
    ['that is no JSON', (text: string) => text.slice(1), []],
    ['with a changed save', (text: string) => text.replace('"e1', '"e9'), [1]],
    ['with a save twice', (text: string) => text.replace(/"entries":.(.*).}/, '"entries":[$1,$1]}'), [2, 1]],
  ])('sets a record %s aside, keeps its sound entries and goes on', (_, damage, kept) => {
    const before = openHistory();
    for (const discoveries of [1, 2]) before.capture(saveOf(discoveries), 'a', true);
    const damaged = damage(driver.texts.get(KEY)!);
    driver.texts.set(KEY, damaged);
    const history = openHistory();
    expect(revisionsOf(history)).toEqual(kept);
    history.capture(saveOf(3), 'b', true);
    expect([revisionsOf(history), revisionsOf(openHistory())]).toEqual([
      [3, ...kept],
      [3, ...kept],
    ]);
    expect(driver.texts.get(`${KEY}:invalid_backup`)).toBe(damaged);
  });
});
