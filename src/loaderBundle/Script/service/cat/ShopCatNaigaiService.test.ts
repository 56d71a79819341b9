import { engine } from '@engine';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { DAY_MS, MINUTE_MS } from '../../common/timeUnits';
import { smallMenu } from '../guest/testing/smallMenu';
import { getAdRuleInfo } from '../shared/adQuota';
import { HOSTILE } from '../testing/FixtureWorld';
import { SmallBar } from '../testing/smallBar';
import { PURR_LINES } from './catLines';
import { INSTANT_RETURN_AD } from './outings';
import type { PetZone } from './petNaigai';
import { ShopCatNaigaiService as cat } from './ShopCatNaigaiService';

const TEA = { id: 'black_tea', name: '红茶' };

let bar: SmallBar;

beforeEach(async () => {
  bar = await SmallBar.open(smallMenu);
});
afterEach(() => bar.close());

const now = () => engine.clock.deviceNowMs();
const pass = (ms: number) => bar.game.setDeviceTime(now() + ms);

const store = (record: object) => bar.remember('shopCatNaigai', record);

describe('affinity', () => {
  it.each([
    [4, 0, { level: 1, ratio: 0.8, nextThreshold: 5 }, 'none'],
    [1, 1, { level: 2, title: '好奇小团子', ratio: 0 }, 'none'],
    [15, 0, { level: 3 }, 'bell'],
    [299, 0, { level: 8 }, 'apron'],
    [0, 75, { level: 9 }, 'beret'],
    [900, 0, { level: 12, isMaxLevel: true, ratio: 1, nextThreshold: 800 }, 'crown'],
  ])('of %i pets and %i clues', (pets, clues, progress, accessoryId) => {
    const affinity = cat.getAffinityProgress(pets, clues);
    expect(affinity).toMatchObject(progress);
    expect(cat.getCatPerks(affinity.level).accessoryId).toBe(accessoryId);
  });

  it('pays three pets a day, a fourth from level 3, and counts them all', () => {
    store({ totalPets: 10 });
    const pets = Array.from({ length: 7 }, () => cat.petNaigai());
    expect(pets.map(({ coinReward }) => coinReward)).toEqual([15, 15, 15, 0, 0, 15, 0]);
    expect(pets[4]).toMatchObject({ leveledUp: true, dailyPetLimit: 4 });
    expect([bar.coins, cat.hasNotificationBadge()]).toEqual([60, false]);
    pass(DAY_MS);
    expect(cat.loadState()).toMatchObject({ totalPets: 17, dailyPetCount: 0 });
    expect(cat.hasNotificationBadge()).toBe(true);
  });

  it.each<[number, PetZone, number, string]>([
    [3, 'head', 5, PURR_LINES.super[1]],
    [3, 'belly', 1, PURR_LINES.belly[1]],
    [3, 'button', 2, PURR_LINES.head[2]],
    [4, 'button', 2, PURR_LINES.belly[3]],
    [19, 'button', 1, PURR_LINES.affection[1]],
  ])('purrs after %i pets, touched at the %s in a combo of %i', (totalPets, zone, combo, line) => {
    store({ totalPets, dailyPetCount: 4 });
    expect(cat.petNaigai(zone, combo).purrText).toBe(line);
  });

  it('meets her on the street once a day', () => {
    expect([cat.claimStreetPatrolBonus(), cat.claimStreetPatrolBonus()]).toMatchObject([
      { ok: true },
      { ok: false, coins: 0 },
    ]);
    expect([bar.coins, bar.world.data.getCurrency('fame'), cat.loadState().totalPets]).toEqual([10, 40, 1]);
    pass(DAY_MS);
    expect(cat.hasStreetPatrolReadyToday()).toBe(true);
  });
});

describe('outings', () => {
  function goOut() {
    const { state } = cat.startOuting(TEA);
    pass(state.outingDurationMs);
    return [state.outingDurationMs / MINUTE_MS, state.clue?.bonusCoins];
  }

  it('are three short ones with a bounty, then strolls; a treat buys one slow one with a bounty', () => {
    expect([goOut(), goOut(), goOut(), goOut(), goOut()]).toEqual([
      [3, 80],
      [3, 80],
      [3, 80],
      [8, 0],
      [8, 0],
    ]);
    expect(cat.grantAdEnergeticOuting()?.bonusOutingQuota).toBe(3);
    expect([goOut(), goOut()]).toEqual([
      [8, 80],
      [8, 0],
    ]);
  });

  it('end on time, and nobody sends a cat who is out', () => {
    cat.startOuting(TEA);
    pass(2 * MINUTE_MS - 1);
    expect(cat.startOuting(TEA)).toMatchObject({ ok: false, state: { dailyOutingCount: 1 } });
    expect(cat.formatCountdown(cat.getRemainingOutingMs(cat.loadState()))).toBe('01:01');
    pass(MINUTE_MS + 1);
    expect(cat.loadState().status).toBe('clue_ready');
  });

  it('end at once for an advert, which counts only while she is out', () => {
    cat.startOuting(TEA);
    expect([cat.instantReturnOuting()?.status, cat.instantReturnOuting()?.status]).toEqual([
      'clue_ready',
      'clue_ready',
    ]);
    expect(getAdRuleInfo(INSTANT_RETURN_AD).usedToday).toBe(1);
  });

  it('do not start when nothing is left to find', () => {
    bar.world.data.discoveryModel.markDiscovered('lemon_tea');
    expect(cat.startOuting(TEA)).toMatchObject({
      ok: false,
      message: '太厉害啦！图鉴里的饮品已经全部集齐，奶盖甘拜下风~',
    });
  });

  it.each([
    ['is missing', () => 0, 3 * MINUTE_MS],
    ['lies far ahead', () => now() + 2 * MINUTE_MS, 3 * MINUTE_MS],
    ['lies a little ahead', () => now() + MINUTE_MS / 2, 3.5 * MINUTE_MS],
  ])('whose stored start %s still end, and with a clue', (_, start, ms) => {
    store({ status: 'outing', outingStartedAt: start() });
    expect(cat.getRemainingOutingMs(cat.loadState())).toBe(ms);
    pass(ms);
    expect(cat.loadState()).toMatchObject({ status: 'clue_ready', clue: { targetId: 'lemon_tea' } });
  });
});

describe('a clue', () => {
  it.each([
    ['outing', { bonusCoins: 100 }, 100],
    ['clue_ready', { bonusCoins: 0 }, 80],
    ['clue_ready', { bonusCoins: 0, isStroll: true }, 0],
  ])('pays once, and only for its drink: %s %j', (status, clue, bounty) => {
    store({ status, outingStartedAt: now(), clue: { targetId: 'lemon_tea', ...clue } });
    const answers = ['milk_tea', 'lemon_tea', 'lemon_tea'].map((id) => cat.checkNewDiscoveryFulfillment(id).matched);
    expect([answers, bar.coins]).toEqual([[false, true, false], bounty]);
    expect(cat.loadState()).toMatchObject({ status: 'idle', clue: null, completedClues: 1 });
  });

  it('that is damaged can still be read', () => {
    const clue = {
      targetId: 'lemon_tea',
      targetName: HOSTILE,
      inputCount: 2.7,
      revealedInputIds: 'water',
      hiddenInputHints: null,
      bonusCoins: -5,
    };
    store({ status: 'clue_ready', totalPets: HOSTILE, sniffedDrinkId: HOSTILE, clue });
    const read = cat.loadState().clue!;
    expect(read).toMatchObject({
      targetName: '柠檬茶',
      inputCount: 2,
      revealedInputIds: [],
      revealedInputNames: [],
      bonusCoins: 0,
    });
    expect(cat.resolveHiddenInputHints(read).map(({ firstChar }) => firstChar)).toEqual(['红', '柠']);
  });

  it.each([
    [{ status: 'clue_ready', clue: { targetId: '' }, totalPets: 9 }, 9],
    [{ status: 'outing', sniffedDrinkId: 'lemon_tea', totalPets: 9 }, 0],
  ])('is gone from the record %j', (record, totalPets) => {
    store(record);
    expect(cat.loadState()).toMatchObject({ status: 'idle', clue: null, totalPets });
  });
});

it('remembers her pets though the name of the drink is damaged', () => {
  store({ sniffedDrinkId: 'lem\0n_tea', totalPets: 9 });
  expect(cat.loadState().totalPets).toBe(9);
});

it.each<[string, () => unknown, unknown]>([
  ['a pet', () => cat.petNaigai().coinReward, 0],
  ['the patrol', () => cat.claimStreetPatrolBonus().ok, false],
  ['an outing', () => cat.startOuting(TEA).ok, false],
  ['a treat', () => cat.grantAdEnergeticOuting(), null],
  ['a bounty', () => cat.checkNewDiscoveryFulfillment('lemon_tea').matched, false],
  ['giving a clue up', () => cat.discardClueToResetIdle().status, 'clue_ready'],
])('refuses %s that cannot be stored, and changes nothing', (_, act, refusal) => {
  store({ status: 'clue_ready', clue: { targetId: 'lemon_tea' } });
  const before = cat.loadState();
  bar.world.isStoreFull = true;
  expect([act(), cat.loadState(), bar.coins]).toEqual([refusal, before, 0]);
});
