import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { GameEvent } from '../event/GameEvent';
import { commitPlayerDataChange } from './commitPlayerDataChange';
import { emitBarJournalUpdated } from './ExtensionSectionStore';
import type { GameDataManager } from './GameDataManager';
import { payForChange } from './settlePlayerChange';
import { TestDevice } from './testing/TestDevice';
import { tryChange } from './tryChange';

let game: HeadlessGame;
let device: TestDevice;
let data: GameDataManager;

beforeEach(async () => {
  game = startHeadless();
  device = new TestDevice(undefined, false);
  data = await device.start();
  data.addCurrency('soft_currency', 100);
  data.savePlayerState();
  data.saveOtherExtensionData('barJournal', { pages: 1 });
  device.takeAnnounced();
});
afterEach(() => game.dispose());

const revision = (): number => JSON.parse(device.driver.texts.get(device.driver.saveKey())!).revision;
const eventNames = () => device.takeAnnounced().map(([name]) => name);

function changeEverything(): void {
  data.consumeCurrency('soft_currency', 30);
  data.discoveryModel.markDiscovered('tea');
  data.culinaryEncounterData.resetDailyState('2026-05-04');
  const street = data.foodStreetData.getData();
  data.saveFoodStreet({ ...street, idle: { ...street.idle, amount: 7 } });
  data.saveOtherExtensionData('barJournal', { pages: 2 });
  data.saveOtherExtensionData('dailyFortune', { isClaimed: true });
}

const readEverything = () => [
  data.getCurrency('soft_currency'),
  data.discoveryModel.has('tea'),
  data.culinaryEncounterData.getDailyState().date,
  data.foodStreetData.getData().idle.amount,
  data.getOtherExtensionData('barJournal'),
  data.getOtherExtensionData('dailyFortune'),
];
const BEFORE = [100, false, '', 0, { pages: 1 }, null];
const AFTER = [70, true, '2026-05-04', 7, { pages: 2 }, { isClaimed: true }];

describe('one change', () => {
  it('is one revision, sees its own writes, and is announced after its commit', async () => {
    const start = revision();
    const revisionsHeard: number[] = [];
    device.on(GameEvent.PLAYER_CURRENCY_CHANGED, () => revisionsHeard.push(revision()));
    data.transact(() => {
      changeEverything();
      expect(readEverything()).toEqual(AFTER);
      expect([revision(), eventNames()]).toEqual([start, []]);
    });
    expect([revision(), revisionsHeard]).toEqual([start + 1, [start + 1]]);
    expect(eventNames()).toEqual(
      expect.arrayContaining([GameEvent.STORAGE_PLAYER_STATE_SAVED, GameEvent.DISCOVERY_ELEMENT_ADDED]),
    );
    data = await device.start();
    expect(readEverything()).toEqual(AFTER);
  });

  it.each([
    ['its write fails', () => Object.assign(device.driver, { fault: 'full' })],
    ['it throws', () => JSON.parse('{')],
  ])('leaves everything as it was when %s', async (_, fail) => {
    const told = vi.fn();
    const change = () => {
      changeEverything();
      data.afterCommit(told);
      fail();
    };
    expect(() => data.transact(change)).toThrow();
    expect(readEverything()).toEqual(BEFORE);
    expect(eventNames().filter((name) => !name.startsWith('ui/'))).toEqual([]);
    expect(told).not.toHaveBeenCalled();
    device.driver.fault = null;
    data = await device.start();
    expect(readEverything()).toEqual(BEFORE);
  });

  it('goes on when a change inside it fails, without the share and the events of that one', async () => {
    const inner = () => {
      changeEverything();
      emitBarJournalUpdated();
      throw new Error('broken');
    };
    data.transact(() => {
      data.addCurrency('hint_ticket', 2);
      expect(() => data.transact(inner)).toThrow('broken');
    });
    expect(eventNames()).toEqual([GameEvent.STORAGE_PLAYER_STATE_SAVED, GameEvent.PLAYER_CURRENCY_CHANGED]);
    data = await device.start();
    expect([data.getCurrency('hint_ticket'), ...readEverything()]).toEqual([2, ...BEFORE]);
  });

  it('stores nothing when nothing changed', () => {
    const start = revision();
    data.transact(() => data.saveOtherExtensionData('barJournal', { pages: 1 }));
    expect([revision(), eventNames()]).toEqual([start, []]);
  });

  it('takes the culinary record back with the price of a failed purchase', () => {
    device.driver.fault = 'full';
    const useDiscount = () => void data.culinaryEncounterData.resetDailyState('2026-05-04');
    expect(() => payForChange(data, 'soft_currency', 30, useDiscount)).toThrow();
    expect(readEverything()).toEqual(BEFORE);
  });

  it('is refused while no account is loaded', () => {
    const claim = vi.fn();
    expect(tryChange(claim, 'refused')).toBe('refused');
    expect(claim).not.toHaveBeenCalled();
  });
});

describe("a feature's record", () => {
  it('is changed neither through what was written nor through what was read', () => {
    const written = JSON.parse('{"days":[{"n":1}],"__proto__":{"n":1}}');
    const text = JSON.stringify(written);
    data.saveOtherExtensionData('week', written);
    written.days[0].n = 2;
    (data.getOtherExtensionData('week') as typeof written).days[0].n = 3;
    expect(JSON.stringify(data.getOtherExtensionData('week'))).toBe(text);
    expect(data.getOtherExtensionData('constructor')).toBeNull();
  });

  it('replaces an unreadable text only after a copy is kept, which a full reset removes', () => {
    const damaged = '[{"barJournal":{"pages":9}}]';
    const storage = data.requireLocalStorage();
    const archive = storage.peekPlayerDataShallow();
    archive.commonData.other = damaged;
    commitPlayerDataChange(storage, archive);
    expect(data.getOtherExtensionData('barJournal')).toBeNull();
    data.saveOtherExtensionData('dailyFortune', { isClaimed: true });
    data.saveOtherExtensionData('barJournal', { pages: 1 });
    expect([...device.driver.texts.values()]).toContain(damaged);
    data.resetAllGameData();
    expect([...device.driver.texts.values()]).not.toContain(damaged);
  });
});
