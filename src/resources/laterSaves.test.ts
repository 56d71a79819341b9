/*
 * Checks that data from a later version survives in a save which this version loads and writes.
 * One played save is the base for everything. In the first group of cases a single addition is put
 * into it, the save is launched and the written archive is searched for that addition. In the last
 * case additions sit in all places at once and the game plays another day, so that the records are
 * really rewritten. The played saves and the launcher are made once, before the tests run, and
 * shared by them.
 */
import { FunnelTelemetryService } from '@loader/debug/FunnelTelemetryService';
import { ShopCatNaigaiService } from '@loader/service/cat/ShopCatNaigaiService';
import { Phase2BarService } from '@loader/service/counter/Phase2BarService';
import { SevenDayOpeningService } from '@loader/service/daily/SevenDayOpeningService';
import { TodayBusinessService } from '@loader/service/daily/TodayBusinessService';
import type { EncounterPlayer } from '@loader/service/encounter/testing/EncounterPlayer';
import { claimFortune, drawDailyFortune } from '@loader/service/fortune/dailyFortune';
import { RegularGuestStoryService } from '@loader/service/guest/RegularGuestStoryService';
import { StreetBlackboardService } from '@loader/service/street/blackboard/StreetBlackboardService';
import { recordWeeklyTaskProgress } from '@loader/service/street/week/weeklyProgress';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { afterAll, describe, expect, it } from 'vitest';
import { fillEveryRecord } from './testing/fillEveryRecord';
import { playSave, recordOf } from './testing/playSave';
import { createSaveLauncher } from './testing/SaveLauncher';
import { closeArchive, listValues, memberAt, openArchive, replaceMembers } from './testing/saveMembers';

const sound = await playSave(40, fillEveryRecord);
const played = openArchive(sound);
/**
 * The names of the sections come from the played save, so a new section is covered without a
 * change here.
 */
const sections = Object.keys(sound.commonData);

/** Writes every feature's record. */
async function playAnotherDay(player: EncounterPlayer): Promise<void> {
  // The clock moves first, so that the calls below act on a new day instead of finding the day's
  // work done.
  SystemTimeManager.init(SystemTimeManager.getNowMs() + 24 * 3_600_000);
  SevenDayOpeningService.onSessionEnter();
  claimFortune(drawDailyFortune());
  Phase2BarService.ensureActiveOrder();
  RegularGuestStoryService.activateOrderBoostAd();
  ShopCatNaigaiService.petNaigai();
  StreetBlackboardService.autoRecommendAndSave();
  TodayBusinessService.markActivityDone('street_idle');
  FunnelTelemetryService.recordAdView('ad_fortune_reroll');
  recordWeeklyTaskProgress('counter_orders');
  await player.merge();
}

/**
 * A section that is a list comes back unchanged, since a list has no named members. An object gets
 * the member at its end: {"x":1} becomes {"x":1,"later":{"a":[1]}} when called with that addition.
 */
const addTo = (record: string, member: string, value: unknown) =>
  record.startsWith('[') ? record : JSON.stringify({ ...JSON.parse(record), [member]: value });
/**
 * The section named other is itself an object of records, one for each feature, and is taken apart
 * here to treat them singly.
 */
const records = Object.entries(JSON.parse(sound.commonData.other!)) as [string, object][];

/** The save with something new in every section and record. */
function addEverywhere(): unknown {
  // This covers the plain sections. The entries for discoverySources and other are overwritten
  // just below, as they need additions of their own shape.
  const later = Object.fromEntries(sections.map((name) => [name, addTo(sound.commonData[name]!, 'later', { a: [1] })]));
  // A list can grow in two ways: by a pair of the familiar form with an unexpected content, and by
  // an entry of another form altogether.
  later.discoverySources = JSON.stringify([...JSON.parse(sound.commonData.discoverySources!), ['milk', 3], { b: 2 }]);
  // Every record is given its own name as the addition, so a value that ended up in the wrong
  // record would show.
  later.other = JSON.stringify({
    ...Object.fromEntries(records.map(([name, record]) => [name, { ...record, later: [name] }])),
    newFeature: { c: 3 },
  });
  // Sections are stored as JSON text, so the new one is a string too, while era stands outside the
  // sections.
  later.newSection = '{"d":4}';
  return { ...sound, commonData: later, era: 5 };
}

const afterAnotherDay = await playSave(40, async (player) => {
  const { store } = player.world;
  // The key is found by its ending, because its beginning depends on the account.
  const key = [...store.keys()].find((name) => name.endsWith(':player_save_v2'))!;
  store.set(key, recordOf(addEverywhere(), 'player'));
  // The game has to read the altered record before it plays on; otherwise it would go on with the
  // data it already holds in memory.
  await player.restart();
  await playAnotherDay(player);
});

const launcher = await createSaveLauncher();
afterAll(() => launcher.end());

/** What a later version may have put into a save, by its place. A list gets it at its end. */
const ADDITIONS: [place: string, addition: unknown][] = [
  ['discovery', 'moon_tea'],
  ['discoverySources', ['moon_tea', 3]],
  ['economy.currencies.moon_coin', 7],
  ['progress.discoveredRecipeIds', 'recipe_moon_tea'],
  ['progress.counters.moon_tea_count', 2],
  ['task.claimedTaskIds', 'moon_task'],
  ['task.precompletedGoalIds', 'moon_goal'],
  ['task.dailyCounters.moon_tea_count', 2],
  ['rewardClaims.rewardClaimStates', 1],
  ['uiState.settings.moonlightEnabled', false],
  ['uiState.sortingModeId', 'by_moon'],
  ['uiState.favoriteElementIds', 'moon_tea'],
  ['uiState.newElementBadgeRemainCounts.moon_tea', 3],
  ['tutorial.doneStepIds', 'moon_step'],
  ['tutorial.claimedRewardRefs', 'moon_reward'],
  ['collection.claimed_collection_group_ids', 'moon_volume'],
  ['collection.claimed_collection_category_ids', 'moon'],
  ['culinaryEncounter.ae', { i: 'gift:9', id: 'effect_moon_i', n: 3, v: 5, tg: ['moon_tea'] }],
  ['foodStreet.shops.moon_shop', { level: 2, projects: { tableware: 1 } }],
  ['foodStreet.shops.food_street_shop_cafe.projects.moonroof', 2],
  ['foodStreet.shops.food_street_shop_cafe.window', 'round'],
  ['foodStreet.menus.moon_shop', { signature: ['moon_tea'], support: ['latte'] }],
  ['foodStreet.menus.food_street_shop_cafe.dessert', ['moon_cake']],
  ['foodStreet.idle.moonlight', 8],
  ['foodStreet.banquet.guests', ['moon_rabbit']],
  ['foodStreet.banquetBook.bestRecords.moon_party', { score: 90 }],
  ['other.regularGuestStory.guests.moon_rabbit', { completedEpisodes: 2, lastServedDrinkId: 'moon_tea' }],
  ['other.regularGuestStory.guests.zhou.letters', ['moon_letter']],
  ['other.shopCatNaigai.collar', { color: 'silver' }],
  ['other.phase2Bar.ownedDecorIds', 'decor_moon_lamp'],
  ['other.phase2Bar.signatures.0.glass', 'moon_glass'],
  ['other.barJournal.equippedTitleId', 'moon_title'],
  ['other.barJournal.claimedMilestones', 'moon_milestone'],
  ['other.barJournal.unlockedTapAchievementIds', 'moon_achievement'],
  ['other.barJournal.reportedTapAchievementSteps.moon_achievement', 4],
  ['other.todayBusiness.claimedTierIds', 'chest_moon'],
  ['other.todayBusiness.markedActivities', 'moon_walk'],
  ['other.phase3Street.moonTasks', { seen: 1 }],
  ['other.streetBlackboard.border', 'moon'],
  ['other.dailyFortune.moonPhase', 'full'],
  ['other.v11Retention.legacyUpgradeGift.moonCoins', 60],
  ['other.v11Retention.claimedMoonDays', [8, 9]],
  ['other.v11Telemetry.adViewsByPlacement.ad_moon', 1],
  ['other.moonlight', { isOn: true }],
  ['moonlight', { a: [1] }],
];

describe('what a later version has added', () => {
  it.each(ADDITIONS)('as %s stays when this one writes the save', async (place, addition) => {
    const path = place.split('.');
    // Where the place holds a list, the addition is appended: discovery gets moon_tea after its
    // present entries. Elsewhere it becomes the member itself, so uiState.sortingModeId turns into
    // by_moon and a missing member is created.
    const list = memberAt(played, path);
    const value = Array.isArray(list) ? [...list, addition] : addition;
    const save = replaceMembers(played, [path], value);
    const { archive, notices } = await launcher.launch(recordOf(closeArchive(save), launcher.accountKey));
    // The listed values carry no list index in their path, so the index is cut from the place:
    // other.phase2Bar.signatures.0.glass is looked for as .other.phase2Bar.signatures.glass.
    const added = listValues(addition, `.${place.replace(/\.\d/, '')}`);
    // Both saves are narrowed down to the added values. Other changes that a launch makes do not
    // matter, and an equal value that was there before counts on both sides.
    const [given, kept] = [save, openArchive(archive)].map((all) =>
      listValues(all).filter((one) => added.includes(one)),
    );
    expect(kept).toEqual(given);
    // Keeping the addition is not enough: the launch must not bother the player with a notice
    // about it either.
    expect(notices).toEqual([]);
  });

  it("keeps its place on a shop's menu when it is a drink", async () => {
    const menu = 'foodStreet.menus.food_street_shop_cafe'.split('.');
    const save = replaceMembers(played, [menu], { signature: ['moon_tea'], support: ['moon_milk'] });
    // The drinks on the menu are also entered as discovered, so the save is consistent in itself
    // and the menu names nothing the player does not own.
    save.discovery = [...(played.discovery as string[]), 'moon_tea', 'moon_milk'];
    const { archive, notices } = await launcher.launch(recordOf(closeArchive(save), launcher.accountKey));
    // The whole menu is compared, so a drink that moved from signature to support would fail too.
    expect(memberAt(openArchive(archive), menu)).toEqual(memberAt(save, menu));
    expect(notices).toEqual([]);
  });

  it('stays in the save while this one plays on', () => {
    const { commonData, era } = afterAnotherDay;
    // Sections whose names begin with discovery or other are left out here, because they were
    // given additions of another kind or none.
    for (const name of sections.filter((section) => !/^(discovery|other)/.test(section))) {
      expect.soft(JSON.parse(commonData[name]!).later, name).toEqual({ a: [1] });
    }
    const other = JSON.parse(commonData.other!);
    for (const [name, record] of records) {
      expect.soft(other[name].later, name).toEqual([name]);
      // Proves that the played day reached this record. toEqual ignores undefined members, so
      // later drops out of the comparison; if the rest equals the old record, nothing rewrote it
      // and the check above means little. A new feature therefore needs a call in playAnotherDay.
      expect.soft({ ...other[name], later: undefined }, `${name} is not written`).not.toEqual(record);
    }
    // The unknown section is compared as text, so even a new formatting of its JSON would be
    // noticed.
    expect([other.newFeature, commonData.newSection, era]).toEqual([{ c: 3 }, '{"d":4}', 5]);
    // The day that was played may add sources of its own, hence a check for the two entries and
    // not for the whole list.
    expect(JSON.parse(commonData.discoverySources!)).toEqual(expect.arrayContaining([['milk', 3], { b: 2 }]));
  });
});
