import { engine } from '@engine';
import { startHeadless } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import { PlatformManager } from '@loader/channel/PlatformManager';
import { TestPlatform } from '@loader/channel/testing/TestPlatform';
import { GameDataManager } from '@loader/data/GameDataManager';
import { validatePlayerDataArchiveObject } from '@loader/data/GameDataTypes';
import { FunnelTelemetryService } from '@loader/debug/FunnelTelemetryService';
import { ShopCatNaigaiService } from '@loader/service/cat/ShopCatNaigaiService';
import { collectionRedPointData } from '@loader/service/collection/CollectionRedPointData';
import { Phase2BarService } from '@loader/service/counter/Phase2BarService';
import { SevenDayOpeningService } from '@loader/service/daily/SevenDayOpeningService';
import { TodayBusinessService } from '@loader/service/daily/TodayBusinessService';
import { buildCulinaryEffectCards, describeCulinaryProgress } from '@loader/service/encounter/effectCards';
import { EncounterPlayer } from '@loader/service/encounter/testing/EncounterPlayer';
import { drawDailyFortune } from '@loader/service/fortune/dailyFortune';
import { RegularGuestStoryService } from '@loader/service/guest/RegularGuestStoryService';
import { BarJournalService } from '@loader/service/journal/BarJournalService';
import { StreetBlackboardService } from '@loader/service/street/blackboard/StreetBlackboardService';
import { FoodStreetOpeningRedPoint } from '@loader/service/street/FoodStreetOpeningRedPoint';
import { getIdleOffer } from '@loader/service/street/idleClaim';
import { getBanquetResult } from '@loader/service/street/party/partyClaim';
import { getFoodStreetMainPerkSummary } from '@loader/service/street/streetPerks';
import { Phase3StreetLoopService } from '@loader/service/street/week/Phase3StreetLoopService';
import { taskRuntimeService } from '@loader/service/task/TaskRuntimeService';
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { describe, expect, it } from 'vitest';
import { browserPhone } from '../../tests/hosts/phones';
import { realTables } from '../../tests/realTables';
import { fillEveryRecord } from './testing/fillEveryRecord';
import { Monkey } from './testing/Monkey';
import { PhonePlayer } from './testing/PhonePlayer';
import { playSave, putSave, recordOf } from './testing/playSave';
import { ROUTES } from './testing/routes';
import {
  closeArchive,
  hasMembers,
  listMembers,
  type MemberPath,
  memberAt,
  openArchive,
  replaceMembers,
} from './testing/saveMembers';

const UNCONVERTIBLE = { toString: 1, valueOf: 1 };
const DAMAGES: [name: string, value: unknown][] = [
  ['a record that cannot be converted', UNCONVERTIBLE],
  ['a list of such a record', [UNCONVERTIBLE]],
  ['null', null],
  ['a huge number', 1e308],
  ['a negative number', -7],
  ['"__proto__"', '__proto__'],
];

const DATES = /^(day|date|dayKey|weekKey|dailyTaskDate)$/;

/** What rightly follows from a damage. */
const CONSEQUENCES = [
  // A stored name is shown as it is, and a stored id that names nothing has no picture.
  /__proto__|1e\+308|: -7/,
  // Who has lost the balances gets the starting ones.
  /hint_ticket paid without a mark/,
  /a copy is kept/,
];

const save = openArchive(await playSave(40, fillEveryRecord));
/** The members of each section and of each feature's record, beginning with the whole. */
const groups: MemberPath[][] = [
  ...Object.keys(save).flatMap((name) => (name === 'other' ? [[[name]]] : [listMembers(save[name], [name])])),
  ...Object.entries(save.other as object).map(([name, record]) => listMembers(record, ['other', name])),
];
const damage = (paths: readonly MemberPath[], value: unknown) => closeArchive(replaceMembers(save, paths, value));
const isReadable = (archive: unknown) => validatePlayerDataArchiveObject(archive) !== null;

/** What the screens ask of the rules. */
const readEverything = () => [
  SevenDayOpeningService.onSessionEnter(),
  SevenDayOpeningService.getSnapshot(),
  TodayBusinessService.getSnapshot(),
  taskRuntimeService.buildViewData(),
  collectionRedPointData.hasEntryRedPoint(),
  buildCulinaryEffectCards(),
  describeCulinaryProgress(),
  BarJournalService.loadJournalState(),
  BarJournalService.getActiveAdvisorSummaryText(),
  BarJournalService.getActiveWeather(),
  drawDailyFortune(),
  Phase2BarService.ensureActiveOrder(),
  Phase2BarService.getSignatureList(),
  Phase2BarService.getDecorSummary(),
  RegularGuestStoryService.loadState(),
  RegularGuestStoryService.hasPendingStoryToday(),
  ShopCatNaigaiService.loadState(),
  StreetBlackboardService.getSnapshot(),
  Phase3StreetLoopService.getWeeklySnapshot(),
  getIdleOffer(),
  getFoodStreetMainPerkSummary(),
  getBanquetResult(SystemTimeManager.getTodayKey()),
  new FoodStreetOpeningRedPoint().hasAnyRedPoint(SystemTimeManager.getNowMs()),
  FunnelTelemetryService.getPendingReviewMilestone(1, 40),
];

function refuseNonsense(name: string, value: unknown): unknown {
  const isNonsense = typeof value === 'string' ? /\[object|undefined|NaN|Infinity/.test(value) : Number.isNaN(value);
  if (isNonsense) throw new Error(`${name} is ${value}`);
  return value;
}

it('starts from a save that holds every section and every record', () => {
  expect(groups.map(([whole]) => whole!.at(-1)).sort()).toEqual(
    ['playerProfile', 'economy', 'progress', 'task', 'rewardClaims', 'uiState', 'discovery', 'discoverySources']
      .concat('tutorial', 'collection', 'culinaryEncounter', 'foodStreet', 'other', 'barJournal', 'phase2Bar')
      .concat('dailyFortune', 'regularGuestStory', 'shopCatNaigai', 'todayBusiness', 'v11Retention', 'v11Telemetry')
      .concat('streetBlackboard', 'phase3Street')
      .sort(),
  );
});

describe.each(DAMAGES)('with %s', (_, value) => {
  /** One member of every section and record at a time, so that no damage hides the one beside it. */
  const rounds = Array.from({ length: Math.max(...groups.map((group) => group.length)) }, (_, index) =>
    groups.flatMap((group) => group.slice(index, index + 1)).filter((path) => isReadable(damage([path], value))),
  ).flatMap((paths, index) => (index === 0 ? paths.map((path) => [path]) : [paths]));

  it('in place of any member, the rules answer and a merge works', async () => {
    const game = startHeadless();
    const world = await FixtureWorld.create({ tables: realTables() });
    SystemTimeManager.init(engine.clock.deviceNowMs());
    const player = new EncounterPlayer(world, 0);
    const key = [...world.store.keys()].find((name) => name.endsWith(':player_save_v2'))!;
    const faults: string[] = [];
    for (const paths of rounds) {
      world.store.set(key, recordOf(damage(paths, value), 'player'));
      try {
        await player.restart();
        PlatformManager.instance.setPlatform(new TestPlatform(undefined, 'player'));
        JSON.stringify(readEverything(), refuseNonsense);
        await player.merge();
        JSON.stringify(readEverything(), refuseNonsense);
        const complaints = game.logs
          .splice(0)
          .filter(({ level, text }) => level !== 'info' && !/a copy is kept/.test(text));
        if (complaints.length > 0) throw new Error(complaints.map(({ text }) => text).join('\n'));
      } catch (error) {
        faults.push(`${(error as Error).stack!.split('\n', 3).join('')} with ${paths.map((path) => path.join('.'))}`);
      }
    }
    AppRuntime.clear();
    game.dispose();
    expect(faults).toEqual([]);
  });

  // A record of another day is hardly read at all.
  const innermost = rounds.flat().filter((path) => !hasMembers(memberAt(save, path)) && !DATES.test(path.at(-1)!));
  // ALL_DAMAGES=1 launches the whole game for each round, which takes some minutes.
  const launches = process.env.ALL_DAMAGES ? [innermost, ...rounds] : [innermost];

  it.each(launches.map((paths) => [paths.length, paths] as const))(
    'in %i places, the game can be played',
    async (_, paths) => {
      const phone = browserPhone();
      putSave(phone, damage(paths, value));
      const monkey = new Monkey(1, phone);
      monkey.tolerated = new RegExp(CONSEQUENCES.map(({ source }) => source).join('|'));
      try {
        await monkey.restart();
        await monkey.goBack();
        const countDiscoveries = () => GameDataManager.instance.discoveryModel.getSnapshot().length;
        const before = countDiscoveries();
        await monkey.mixSomethingNew();
        expect(countDiscoveries()).toBeGreaterThan(before);
        for (const route of ROUTES) {
          await monkey.goBack();
          await monkey.follow(route);
        }
        expect([...monkey.seenDialogs]).toEqual(
          expect.arrayContaining([
            'BarJournalDialog',
            'RegularGuestDialog',
            'ShopCatDialog',
            'TodayBusinessBoardDialog',
            'FoodStreetMain',
            'TaskDialog',
            'CollectionMain',
          ]),
        );
      } catch (cause) {
        throw new Error(`Damaged: ${paths.map((path) => path.join('.')).join(' ')}\n${monkey.lastSteps}`, { cause });
      } finally {
        monkey.leave();
      }
    },
  );

  it('in place of a whole section that must have another form, the player is told and plays on', async () => {
    const damaged = groups.flat().filter((path) => !isReadable(damage([path], value)));
    const phone = browserPhone();
    putSave(phone, damage(damaged.slice(0, 1), value));
    const player = new PhonePlayer();
    await player.launchOn(phone);
    expect(player.reads('commonDialog')).toContain('存档已修复');
    expect(player.sees('tutorialGuideLayer')).toBe(false);
    expect(GameDataManager.instance.discoveryModel.count).toBeGreaterThan(40);
    player.leave();
  });
});
