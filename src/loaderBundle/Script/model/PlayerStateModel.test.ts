/*
 * Drives the player model through its public methods and reads the results back from answers and
 * snapshots. One model in a shared variable is rebuilt before each test, so no case depends on
 * another. The cases cover how a loaded record is cleaned, how balances are clamped, and how
 * badges, recipe hints, failed merges, goals, settings, days and one-time rewards change. Several
 * of them chain calls inside one array literal, where the order of the entries is the order of the
 * calls and thus part of the expectation.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { PlayerStateModel } from './PlayerStateModel';
import { RewardClaimId } from './RewardClaimTypes';

let player: PlayerStateModel;

beforeEach(() => {
  player = new PlayerStateModel();
  player.hydrate();
});

describe('what comes from a save', () => {
  it('is brought into form', () => {
    player.hydrate({
      favoriteElementIds: [' a ', 'a', '', null, 5],
      currencies: { fame: '7', bad: 'x', gone: null },
      rewardClaimStates: ['1', 9],
      settings: { bgmEnabled: 'false', sfxEnabled: 0, shakeEnabled: false },
      energy: 7.9,
    });
    const { favoriteElementIds, currencies, rewardClaimStates, settings, energy } = player.getSnapshot();
    // Trimming makes ' a ' and 'a' the same id, the empty text and null fall out, and the number 5
    // is kept as text.
    expect(favoriteElementIds).toEqual(['a', '5']);
    expect(currencies).toEqual({ fame: 7, bad: 0, gone: 0 });
    // The text '1' counts as claimed, the unknown 9 as unclaimed, and the list is filled up to
    // three places.
    expect(rewardClaimStates).toEqual([1, 0, 0]);
    // Neither the text 'false' nor 0 is the boolean false, so both switches stay on;
    // ambientEnabled was not stored at all.
    expect(settings).toEqual({ bgmEnabled: true, sfxEnabled: true, ambientEnabled: true, shakeEnabled: false });
    expect(energy).toBe(7);
  });

  it('is handed out as a copy', () => {
    player.addCurrency('fame', 1);
    const snapshot = player.getSnapshot();
    snapshot.currencies.fame = 99;
    snapshot.settings.bgmEnabled = false;
    snapshot.claimedTaskIds.push('x');
    expect(player.getSnapshot()).toMatchObject({ currencies: { fame: 1 }, settings: { bgmEnabled: true } });
    expect(player.isTaskClaimed('x')).toBe(false);
  });
});

describe('a balance', () => {
  // A currency and the energy both go through each row. 30 - 50 stops at 0, 12.7 is cut to 12, and
  // a delta that is no finite number counts as 0.
  it.each([
    [30, -50, 0],
    [10, 2.7, 12],
    [30, Number.NaN, 30],
    [30, undefined as unknown as number, 30],
    [30, Number.POSITIVE_INFINITY, 30],
  ])('of %d changed by %d is %d', (balance, delta, result) => {
    player.setCurrency('soft_currency', balance);
    player.addCurrency(' soft_currency ', delta);
    player.setEnergy(balance);
    expect([player.getCurrency('soft_currency'), player.addEnergy(delta)]).toEqual([result, result]);
  });

  it('pays in full or not at all', () => {
    player.setCurrency('fame', 30);
    // An empty id costs nothing and an amount of 0 is affordable, so both answer true without
    // touching the 30 fame.
    expect([
      player.consumeCurrency('fame', 31),
      player.consumeCurrency('', 5),
      player.consumeCurrency('fame', 0),
    ]).toEqual([false, true, true]);
    expect(player.getCurrency('fame')).toBe(30);
    expect([player.consumeCurrency('fame', 30), player.getCurrency('fame')]).toEqual([true, 0]);
  });

  // The currency entry 9 beats the energy field 7; without an entry the initial 20 replaces the 7;
  // a configured currency of 5 beats the initial 20. The second call finds nothing left to change.
  it.each([
    [{ energy: 7, currencies: { energy: 9 } }, {}, undefined, 9],
    [{ energy: 7 }, {}, 20, 20],
    [{}, { energy: 5 }, 20, 5],
  ])('of energy starts from %o with the configured %o and %s', (stored, currencies, initialEnergy, energy) => {
    player.hydrate(stored);
    expect(player.applyConfiguredEconomyDefaults(currencies, initialEnergy)).toBe(true);
    expect(player.getSnapshot()).toMatchObject({ energy, currencies: { energy } });
    expect(player.applyConfiguredEconomyDefaults(currencies, initialEnergy)).toBe(false);
  });
});

describe('new elements', () => {
  it('show their badge a few times', () => {
    for (const id of ['a', 'b', 'c', 'd', 'e', 'f']) player.markNewElement(id, 5, 2);
    const { newElementIds, newElementBadgeRemainCounts } = player.getSnapshot();
    expect(newElementIds).toEqual(['f', 'e', 'd', 'c', 'b']);
    expect(newElementBadgeRemainCounts).toEqual({ b: 2, c: 2, d: 2, e: 2, f: 2 });
    // f goes from 2 displays to 1, then to 0 and off the list. After that it answers 0, like a,
    // which the limit of 5 had pushed out.
    expect(['f', 'f', 'f', 'a'].map((id) => player.consumeNewElementBadgeDisplay(id))).toEqual([1, 0, 0, 0]);
    expect(player.getSnapshot().newElementIds).not.toContain('f');
  });
});

describe('recipe hints', () => {
  it('are forgotten by element and by recipe', () => {
    player.markRecipeInputRevealed('r:x', 'y');
    player.markRecipeInputRevealed('r', 'z');
    player.markRecipeInputRevealed('q', 'y');
    expect(player.clearRevealedRecipeHintKeysByElement('y')).toBe(true);
    expect(player.getSnapshot().revealedRecipeHintKeys).toEqual(['r:z']);
    expect(player.clearRevealedRecipeHintKeysByRecipeIds(['q'])).toBe(false);
    expect(player.clearRevealedRecipeHintKeysByRecipeIds(['r'])).toBe(true);
  });
});

it('counts failed merges whatever the order of the inputs', () => {
  player.recordFailedMerge(['b', ' a']);
  expect(player.recordFailedMerge(['a', 'b', ''])).toBe(2);
  player.clearFailedMerge(['b', 'a']);
  expect([player.getFailedMergeCount(['a', 'b']), player.recordFailedMerge([' '])]).toEqual([0, 0]);
});

it('forgets the failed merges that were tried longest ago, also those of a save that holds thousands', () => {
  const mixes = Array.from({ length: 2000 }, (_, index) => `mix_${index}`);
  player.hydrate({ failedMergeAttempts: Object.fromEntries(mixes.map((id) => [id, 1])) });
  expect(player.recordFailedMerge(['mix_0'])).toBe(2);
  // mix_0 moves to the end when it fails again, so the 300 kept keys are mix_1701 to mix_1999 and
  // then mix_0.
  expect(Object.keys(player.getSnapshot().failedMergeAttempts)).toEqual([...mixes.slice(-299), 'mix_0']);
});

it('tells whether the goals in sight have changed, in their order too', () => {
  // The second list comes down to a, b again and so is no change; the third has the same ids in
  // another order and is one.
  const lists = [['a', 'b'], [' a', 'b', 'a', ''], ['b', 'a'], ['b']];
  expect(lists.map((ids) => player.setActiveTargetGoalIds(ids))).toEqual([true, false, true, true]);
  expect(['a', ' b '].map((id) => player.isActiveTargetGoal(id))).toEqual([false, true]);
});

it('takes back one mark or one switch and leaves the others', () => {
  player.hydrate({ precompletedGoalIds: ['a', 'b'], exhaustedElementIds: ['a', 'b'], settings: { sfxEnabled: false } });
  player.clearPrecompletedGoal(' a ');
  player.clearExhaustedElement(' b ');
  player.setSettings({ bgmEnabled: false });
  expect(['a', 'b'].map((id) => player.isGoalPrecompleted(id))).toEqual([false, true]);
  expect(player.getSnapshot()).toMatchObject({
    exhaustedElementIds: ['a'],
    settings: { bgmEnabled: false, sfxEnabled: false, shakeEnabled: true },
  });
});

it('starts a day once, and keeps what is not daily', () => {
  player.markTaskClaimed('daily');
  player.markTaskClaimed('goal');
  player.setManualTrackedTaskId('daily');
  player.incrementDailyCounter('ad');
  player.incrementCounter('merges');
  expect(player.resetDailyTaskState('1', ['daily'])).toBe(true);
  player.incrementDailyCounter('ad');
  // The padded ' 1 ' is the day already started, so neither the claim of 'goal' nor the new daily
  // count is touched.
  expect(player.resetDailyTaskState(' 1 ', ['goal'])).toBe(false);
  expect(player.getSnapshot()).toMatchObject({
    claimedTaskIds: ['goal'],
    manualTrackedTaskId: '',
    dailyCounters: { ad: 1 },
    counters: { merges: 1 },
  });
});

it('claims a one-time reward once, also one that an older save does not know', () => {
  expect(player.markRewardClaimed(RewardClaimId.CollectGame)).toBe(true);
  expect([player.markRewardClaimed(5), player.markRewardClaimed(5), player.markRewardClaimed(-1)]).toEqual([
    true,
    false,
    false,
  ]);
  expect(player.getSnapshot().rewardClaimStates).toEqual([1, 0, 0, 0, 0, 1]);
});
