import { engine } from '@engine';
import { startHeadless } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import { FunnelTelemetryService } from '@loader/debug/FunnelTelemetryService';
import { GameEvent } from '@loader/event/GameEvent';
import { ShopCatNaigaiService } from '@loader/service/cat/ShopCatNaigaiService';
import { Phase2BarService } from '@loader/service/counter/Phase2BarService';
import { SevenDayOpeningService } from '@loader/service/daily/SevenDayOpeningService';
import { TodayBusinessService } from '@loader/service/daily/TodayBusinessService';
import { EncounterPlayer } from '@loader/service/encounter/testing/EncounterPlayer';
import { claimFortune, drawDailyFortune } from '@loader/service/fortune/dailyFortune';
import { RegularGuestStoryService } from '@loader/service/guest/RegularGuestStoryService';
import { StreetBlackboardService } from '@loader/service/street/blackboard/StreetBlackboardService';
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { afterAll, describe, expect, it } from 'vitest';
import { realTables } from '../../tests/realTables';
import { fillEveryRecord } from './testing/fillEveryRecord';
import { playSave, recordOf } from './testing/playSave';

const ACCOUNT = 'player';
const sound = await playSave(40, fillEveryRecord);
const sections = Object.keys(sound.commonData);
const soundRecord = recordOf(sound, ACCOUNT);

const game = startHeadless();
const world = await FixtureWorld.create({ tables: realTables() });
SystemTimeManager.init(engine.clock.deviceNowMs());
const player = new EncounterPlayer(world, 0);
const key = [...world.store.keys()].find((name) => name.endsWith(':player_save_v2'))!;
afterAll(() => {
  AppRuntime.clear();
  game.dispose();
});

/** Launches the rules on this record, where no channel has another one. Answers what became of it. */
async function launchOn(record: string) {
  world.store.clear();
  world.store.set(key, record);
  let askedToBeginAnew = 0;
  await world.restart({
    resolvePlayerData: async (local) => ({ success: true, data: local }),
    confirmNewStart: async () => ++askedToBeginAnew > 0,
  });
  expect(askedToBeginAnew).toBe(0);
  world.emitted.length = 0;
  world.events.emit(GameEvent.SCENE_MAIN_READY, {});
  return {
    archive: world.data.requireLocalStorage().exportPlayerData(),
    notices: world.payloadsOf(GameEvent.UI_TOP_PRIORITY_DIALOG_REQUESTED).map(({ data }) => data.title),
  };
}

/** Writes every feature's record. */
async function playAnotherDay(): Promise<void> {
  SevenDayOpeningService.onSessionEnter();
  claimFortune(drawDailyFortune());
  Phase2BarService.ensureActiveOrder();
  RegularGuestStoryService.activateOrderBoostAd();
  ShopCatNaigaiService.petNaigai();
  StreetBlackboardService.autoRecommendAndSave();
  TodayBusinessService.markActivityDone('street_idle');
  FunnelTelemetryService.recordAdView('ad_fortune_reroll');
  await player.merge();
}

const withSection = (name: string, value: unknown) => ({
  ...sound,
  commonData: { ...sound.commonData, [name]: value as string },
});

describe('a section', () => {
  const DAMAGES: [name: string, damage: (text: string) => unknown][] = [
    ['torn in the middle', (text) => text.slice(0, text.length / 2)],
    ['overwritten at its start', (text) => `\0\0\0\0${text.slice(4)}`],
    ['replaced by a number', () => '5'],
    ['replaced by null', () => 'null'],
    ['replaced by a list or a record', (text) => (text.startsWith('[') ? '{}' : '[]')],
    ['stored as a value', (text) => JSON.parse(text)],
    ['lost but for its name', () => null],
  ];

  describe.each(DAMAGES)('%s', (_, damage) => {
    it.each(sections)('costs nothing beyond "%s"', async (name) => {
      const damaged = recordOf(withSection(name, damage(sound.commonData[name]!)), ACCOUNT);
      const { archive, notices } = await launchOn(damaged);
      const others = sections.filter((other) => other !== name);
      for (const other of others) expect.soft(archive.commonData[other], other).toBe(sound.commonData[other]);
      expect(archive.playerProfile).toEqual(sound.playerProfile);
      // Feature records of another form are read as none.
      const isMended = world.store.has(`${key}:invalid_backup`);
      expect(notices).toEqual(isMended ? ['存档已修复'] : []);
      expect((await launchOn(world.store.get(key)!)).notices).toEqual([]);
    });
  });
});

it('brings back the drinks of a lost list of discoveries', async () => {
  const { archive } = await launchOn(recordOf(withSection('discovery', 'null'), ACCOUNT));
  const drinks = realTables().elements!.filter(({ category }) => category === 'dish');
  const countDrinks = (text: string) => drinks.filter(({ id }) => JSON.parse(text).includes(id)).length;
  expect(countDrinks(archive.commonData.discovery!)).toBeGreaterThan(0.9 * countDrinks(sound.commonData.discovery!));
});

describe('a record', () => {
  const lengthOf = (name: string) => JSON.stringify(sound.commonData[name]).length;
  const placeOf = (name: string) => soundRecord.indexOf(`"${name}":${JSON.stringify(sound.commonData[name])}`);
  const PARTS = Array.from({ length: 24 }, (_, index) => (index + 1) / 25);

  it.each(PARTS)('of which only the first %f are left keeps what is in them', async (part) => {
    const end = Math.floor(soundRecord.length * part);
    const { archive, notices } = await launchOn(soundRecord.slice(0, end));
    const whole = sections.filter((name) => placeOf(name) + name.length + 3 + lengthOf(name) <= end);
    for (const name of whole) expect.soft(archive.commonData[name], name).toBe(sound.commonData[name]);
    expect(notices).toEqual(['存档已修复']);
  });

  it.each(PARTS)('with rubbish after %f of it loses one section at most', async (part) => {
    const start = Math.floor(soundRecord.length * part);
    const { archive } = await launchOn(`${soundRecord.slice(0, start)}\0"{\\}[\0${soundRecord.slice(start + 7)}`);
    const hurt = sections.filter((name) => archive.commonData[name] !== sound.commonData[name]);
    expect(hurt.length).toBeLessThanOrEqual(1);
  });

  it.each<[string, string]>([
    ['of another account', recordOf(sound, 'somebody')],
    ['with a wrong checksum', soundRecord.replace(/"checksum":"./, '"checksum":"')],
    ['with a revision that is none', soundRecord.replace('"revision":1', '"revision":-1.5')],
    ['without its frame', JSON.stringify(sound)],
    ['behind a few bytes of something else', `\uFEFF\0${soundRecord}`],
    ['with something else behind it', `${soundRecord}}]`],
  ])('%s loses nothing', async (_, record) => {
    const { archive, notices } = await launchOn(record);
    expect([archive, notices]).toEqual([sound, ['存档已修复']]);
  });
});

describe('what a later version has added', () => {
  const addTo = (record: string, member: string, value: unknown) =>
    record.startsWith('[') ? record : JSON.stringify({ ...JSON.parse(record), [member]: value });

  it('stays in the save while this one plays on', async () => {
    const records = Object.entries(JSON.parse(sound.commonData.other!)) as [string, object][];
    const later = Object.fromEntries(
      sections.map((name) => [name, addTo(sound.commonData[name]!, 'later', { a: [1] })]),
    );
    later.discoverySources = JSON.stringify([...JSON.parse(sound.commonData.discoverySources!), ['milk', 3], { b: 2 }]);
    later.other = JSON.stringify({
      ...Object.fromEntries(records.map(([name, record]) => [name, { ...record, later: [name] }])),
      newFeature: { c: 3 },
    });
    later.newSection = '{"d":4}';
    const { notices } = await launchOn(recordOf({ ...sound, commonData: later, era: 5 }, ACCOUNT));
    expect(notices).toEqual([]);

    SystemTimeManager.init(SystemTimeManager.getNowMs() + 24 * 3_600_000);
    await playAnotherDay();
    const { commonData, era } = world.data.requireLocalStorage().exportPlayerData();
    for (const name of sections.filter((section) => !/^(discovery|other)/.test(section))) {
      expect.soft(JSON.parse(commonData[name]!).later, name).toEqual({ a: [1] });
    }
    const other = JSON.parse(commonData.other!);
    for (const [name, record] of records) {
      expect.soft(other[name].later, name).toEqual([name]);
      expect.soft({ ...other[name], later: undefined }, `${name} is not written`).not.toEqual(record);
    }
    expect([other.newFeature, commonData.newSection, era]).toEqual([{ c: 3 }, '{"d":4}', 5]);
    expect(JSON.parse(commonData.discoverySources!)).toEqual(expect.arrayContaining([['milk', 3], { b: 2 }]));
  });
});
