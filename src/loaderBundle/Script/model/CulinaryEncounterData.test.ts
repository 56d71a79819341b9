/*
 * Exercises the culinary record without its services: the queue of effects, the task bonuses bound
 * to it, and the way to the saved form and back. Effects are added in order, and only the oldest
 * of a type can be consumed, so the order of calls decides the results.
 */
import { expect, it } from 'vitest';
import { CulinaryEncounterData } from './CulinaryEncounterData';
import type { CulinaryEffectInstance } from './culinaryRecords';

const bonus = (effectInstanceId: string, remainingCount: number): CulinaryEffectInstance => ({
  effectInstanceId,
  effectId: 'effect_task_bonus_i',
  effectType: 'task_bonus',
  tierId: 'I',
  value: 20_000,
  remainingCount,
  remainingValue: 300,
  targetElementIds: [],
  sourceInstanceId: '',
  sourceOptionId: '',
});

it('uses effects of one type up in the order in which they were gained', () => {
  const record = new CulinaryEncounterData();
  const inForce = () => record.getCurrentEffect('task_bonus');
  // The cap of 2 cuts the five uses of 'first' to two; 'empty' has none and is refused.
  expect([bonus('empty', 0), bonus('first', 5), bonus('second', 1)].map((it) => record.addEffect(it, 2))).toEqual([
    false,
    true,
    true,
  ]);
  // This is the state object itself. It stays as it was because every change puts a new object in
  // its place.
  const untouched = record.getRuntimeSnapshot();

  expect(record.consumeCurrentEffect('task_bonus', 'second')).toBe(false);
  // One of two uses goes, and the value stops at 0 instead of falling to 300 - 400.
  expect(record.consumeCurrentEffectWithValue('task_bonus', 'first', 1, 400)).toBe(true);
  expect(inForce()).toMatchObject({ effectInstanceId: 'first', remainingCount: 1, remainingValue: 0 });
  // The last use removes 'first' from the queue, which brings 'second' into force.
  record.consumeCurrentEffect('task_bonus', 'first');
  expect(inForce()).toEqual(bonus('second', 1));

  record.restoreRuntimeSnapshot(untouched);
  expect(inForce()).toEqual(bonus('first', 2));
});

it('lets a claim take only the bonus that its task holds', () => {
  const record = new CulinaryEncounterData();
  record.addEffect(bonus('first', 2));
  record.addEffect(bonus('second', 1));
  record.addTaskBonusBinding('held', 'first');
  record.addTaskBonusBinding('early', 'second');
  // The effect id is compared before anything is consumed, so a mismatch costs neither the use nor
  // the binding.
  expect(record.consumeTaskBonus('held', 'another_effect', 50)).toBe(false);
  // 'second' still waits behind 'first', so its binding stays as well.
  expect(record.consumeTaskBonus('early', 'effect_task_bonus_i', 50)).toBe(false);
  // A task without a binding has nothing to take, and its claim may go on.
  expect(record.consumeTaskBonus('unbound', '', 0)).toBe(true);
  expect(record.consumeTaskBonus('held', 'effect_task_bonus_i', 50)).toBe(true);
  expect(record.getSnapshot()).toMatchObject({
    ae: [
      { n: 1, v: 250 },
      { n: 1, v: 300 },
    ],
    tb: [{ tk: 'early', ei: 'second' }],
  });
});

it('gives back what it loaded, but never a settlement key', () => {
  const option = { id: 'effect_unlock_method_i', tg: ['shake'] };
  const saved = {
    ae: [{ i: 'a:b', id: 'effect_purchase_gift_i', n: 2, v: 300, tg: ['rum'] }],
    p: {
      t: 'e',
      e: 'encounter_spice_caravan',
      g: 'II',
      i: 'tea:encounter:1:1',
      f: [option, { ...option, c: 160 }],
      a: option,
    },
    tb: [{ tk: 'daily_try_3', ei: 'a:b' }],
    day: { date: '1', encounterCount: 2, adCount: 3, wheelAdCount: 1 },
    progress: 7,
    baseline: 30,
    streak: 2,
    recent: ['a', 'b', 'a'],
    lastPremium: 'task_bonus',
  };
  const record = new CulinaryEncounterData(saved);
  // Settlement keys live in the state only, so the saved form must come out without this one.
  record.addSettlementKey('restored:wheel:1:2|spin_index_1');
  expect(JSON.parse(JSON.stringify(record.getSnapshot()))).toEqual(saved);
});

// Converting the first value to a string or number throws, as neither method is callable. The row
// [[]] is spread into arguments, so the test receives an empty array.
it.each([{ toString: 1, valueOf: 1 }, [[]], null, -3])('loads %j in every place as nothing', (junk) => {
  const day = { date: [junk], encounterCount: junk, adCount: junk, wheelAdCount: junk };
  const section = {
    ae: [{ i: junk, n: junk, v: junk, tg: junk }],
    p: { t: 'e', g: junk, i: junk },
    tb: [junk],
    day,
    progress: junk,
  };
  expect(new CulinaryEncounterData(section).getSnapshot()).toMatchObject({
    ae: [{ n: 0, tg: [] }],
    p: null,
    tb: [],
    day: { date: '', encounterCount: 0, adCount: 0, wheelAdCount: 0 },
    progress: 0,
  });
});
