import { beforeEach, describe, expect, it } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import type { CulinaryGrade } from '../../model/culinaryRecords';
import { buildPendingCulinaryEncounter, buildPendingCulinaryEncounterWithRetry } from './buildEncounter';
import { culinaryTables } from './culinaryRuntime';
import { buildCulinaryV3DelayedReward } from './delayedOffers';
import { createCulinaryRandomSequence, pickUniform, shuffleCulinaryValues } from './draws';
import { getCulinaryEncounterCandidates, selectCulinaryEncounterTier } from './encounterChoice';
import {
  type CulinaryTargetCandidate,
  type CulinaryTargetContext,
  createCulinaryTargetResolutionContext,
  selectCulinaryFreeUnlockTarget,
} from './targets';
import { withRows, withSettings } from './testing/EncounterPlayer';
import { SoloPlayer } from './testing/SoloPlayer';

let player: SoloPlayer;

const NO_TASKS = { trackedMissingIds: [], availableTaskRewardAmounts: [] };

const locked = (elementId: string, facts: Partial<CulinaryTargetCandidate> = {}): CulinaryTargetCandidate => ({
  elementId,
  category: 'ingredient',
  tier: 1,
  progressionOrder: 0,
  purchasable: true,
  purchasePrice: 100,
  isCraftable: false,
  ...facts,
});
const contextOf = (candidates: CulinaryTargetCandidate[], facts: Partial<CulinaryTargetContext> = {}) => ({
  ...NO_TASKS,
  candidates,
  discoveredDishCount: 0,
  ...facts,
});
const requestOf = (context: CulinaryTargetContext, seed = 0.5, grade: CulinaryGrade = 'I') => ({
  triggerElementId: 'milk_tea',
  triggerRecipeId: '',
  grade,
  seed,
  context,
});

it('draws a fixed sequence from a seed and a text', () => {
  // Worked out with exact whole numbers, of which a careless product would lose the lower bits.
  let state = 0x7fffffffn;
  for (const letter of '茶a') state = ((state ^ BigInt(letter.charCodeAt(0))) * 16777619n) % 2n ** 32n;
  const expected = [1, 2, 3].map(() => {
    state = (state * 1664525n + 1013904223n) % 2n ** 32n;
    return Number(state) / 2 ** 32;
  });
  const draw = createCulinaryRandomSequence(0.5, '茶a');
  expect([draw(), draw(), draw()]).toEqual(expected);

  const draws = [0, 0.9, 0.1, 0.7];
  const next = () => draws.shift()!;
  expect([
    shuffleCulinaryValues(['a', 'b', 'c'], next),
    pickUniform([], next),
    pickUniform(['one'], next),
    draws,
  ]).toEqual([['c', 'b', 'a'], undefined, 'one', [0.7]]);
});

it('rolls better grades for rarer discoveries and ends a run of the lowest', async () => {
  player = await SoloPlayer.start(
    withSettings(realTables(), { grade_weights_rare: '100|0|0', grade_weights_epic: '1|2' }),
  );
  const cases = [
    ['common', 3, 0.79, 'I'],
    ['', 0, 0.8, 'II'],
    ['Common', 0, 1, 'III'],
    ['common', 4, 0, 'II'],
    ['common', 4, 0.96, 'III'],
    ['legendary', 0, 0, 'II'],
    ['rare', 4, 0.5, undefined],
    ['epic', 0, 0.5, undefined],
  ] as const;
  expect(cases.map(([rarity, streak, roll]) => selectCulinaryEncounterTier(rarity, streak, roll))).toEqual(
    cases.map((it) => it[3]),
  );
});

it('lets an encounter rest, unless that would leave no choice', async () => {
  player = await SoloPlayer.start();
  const tags = culinaryTables().getElementContextByElementId('milk_tea')!;
  const candidates = () => getCulinaryEncounterCandidates(tags).map((row) => row.encounter_id);
  const [first, second, third] = candidates() as [string, string, string];
  player.record.recordRecentEncounter(first, 10);
  expect(candidates()).toEqual([second, third]);
  player.record.recordRecentEncounter(second, 10);
  expect(candidates()).toEqual([first, second, third]);
  player.record.recordRecentEncounter('another', 10);
  expect(candidates()).toEqual([first, third]);
});

it('tries the next encounter when one is broken, and the neighbours when all are', async () => {
  player = await SoloPlayer.start();
  const build = () =>
    buildPendingCulinaryEncounterWithRetry(requestOf(createCulinaryTargetResolutionContext(), 0))?.encounterId;
  const suitable = ['encounter_spice_caravan', 'encounter_stove_master'];
  const tables = withRows(realTables(), 'culinary_element_context_tags', () => ({
    eligible_event_groups: '',
    preferred_event_ids: suitable.join('|'),
  }));
  const built: unknown[] = [];
  for (const broken of [[], suitable.slice(0, 1), suitable, [...suitable, 'encounter_neighborhood_tasting']]) {
    player = await SoloPlayer.start(
      withRows(
        tables,
        'culinary_event_options',
        (row) => broken.includes(row.encounter_id) && row.option_order === 2 && { enabled: 0 },
      ),
    );
    built.push(build());
  }
  expect(built).toEqual([...suitable, 'encounter_neighborhood_tasting', undefined]);
});

it('gives away what could be made before what could be bought, from the grade’s own tiers down', () => {
  const pick = (grade: CulinaryGrade, candidates: CulinaryTargetCandidate[], discoveredDishCount = 0) =>
    selectCulinaryFreeUnlockTarget(
      'ingredient',
      grade,
      contextOf(candidates, { discoveredDishCount }),
      ['taken'],
      () => 0,
    )?.elementId;
  const low = locked('low', { isCraftable: true });
  const middle = locked('middle', { tier: 8 });
  expect(pick('III', [low, middle])).toBe('middle');
  expect(pick('I', [middle, locked('bought'), low])).toBe('low');
  expect(pick('I', [middle, locked('taken'), locked('tool', { category: 'method' })])).toBeUndefined();
  expect([69, 70].map((drinks) => pick('I', [locked('green_tea_leaf')], drinks))).toEqual([
    undefined,
    'green_tea_leaf',
  ]);
});

describe('the options of an encounter', () => {
  const build = (context: CulinaryTargetContext, seed: number) =>
    buildPendingCulinaryEncounter(requestOf(context, seed), culinaryTables().getEnabledEncounters()[0]!, 'id')!;
  const seeds = Array.from({ length: 40 }, (_, i) => i / 40);
  const offered = (context: CulinaryTargetContext) =>
    new Set(seeds.map((seed) => build(context, seed).premiumOption.reward.effectType));
  beforeEach(async () => {
    player = await SoloPlayer.start();
  });

  it('follow from the seed, and are coins only where no element is left', () => {
    const context = createCulinaryTargetResolutionContext(NO_TASKS);
    expect(build(context, 0.3)).toEqual(build(context, 0.3));
    expect(build(context, 0.3)).not.toEqual(build(context, 0.4));
    const candidates = context.candidates.filter(({ category }) => category === 'dish' || category === 'method');
    for (const seed of seeds) {
      const texts = build({ ...context, candidates }, seed).freeOptions.map(({ reward }) => reward.displayText);
      expect(texts).toEqual([expect.stringMatching(/^解锁工艺：./), '获得160金币', '获得160金币']);
    }
  });

  it('offer for an advert what the player needs, but never the same twice in a row', () => {
    const context = createCulinaryTargetResolutionContext({ ...NO_TASKS, availableTaskRewardAmounts: [400] });
    expect(offered(context)).toContain('task_bonus');
    expect(offered({ ...context, trackedMissingIds: ['rum'] })).toEqual(
      new Set(['purchase_gift', 'purchase_discount']),
    );
    player.record.setLastPremiumEffectType('task_bonus');
    expect(offered(context)).not.toContain('task_bonus');
    player.world.data.setCurrency('hint_ticket', 1);
    expect(offered(context)).toEqual(new Set(['exploration_ticket']));
  });
});

it('sizes a delayed effect for the player, and offers none that could not be used up', async () => {
  player = await SoloPlayer.start();
  const forSale = (...prices: number[]) =>
    prices.map((purchasePrice, i) => locked(`e${prices.length - i}`, { purchasePrice, progressionOrder: i })).reverse();
  const toMake = (count: number, category = 'dish') =>
    Array.from({ length: count }, () => locked('milk_tea', { category, isCraftable: true }));
  const cases: [string, CulinaryTargetContext, string | undefined][] = [
    ['purchase_discount_i', contextOf(forSale(1000, 3000, 2000, 100)), '后续2次采购九折，预计省300金币'],
    ['purchase_discount_i', contextOf(forSale(1000, 3000)), undefined],
    [
      'task_bonus_i',
      contextOf([], { availableTaskRewardAmounts: [100, 150, 200, 90] }),
      '之后完成的3个任务奖励翻倍，最多多得300金币',
    ],
    ['task_bonus_i', contextOf([], { availableTaskRewardAmounts: [100, 150] }), undefined],
    ['new_dish_bounty_i', contextOf(toMake(4)), '后续4款新品各得80金币'],
    ['new_dish_bounty_i', contextOf([...toMake(3), ...toMake(5, 'ingredient')]), undefined],
    ['encounter_coin_bonus_i', contextOf(toMake(40)), '后续4次奇遇各得75金币'],
    ['encounter_coin_bonus_i', contextOf(toMake(39)), undefined],
    ['mentorship_promise_i', contextOf([...toMake(3), locked('milk')]), '再合成3个新元素，解锁牛奶'],
    ['mentorship_promise_i', contextOf([...toMake(2), locked('milk', { isCraftable: true })]), undefined],
    ['mentorship_promise_ii', contextOf([...toMake(3), locked('milk')]), undefined],
    ['exploration_ticket_i', contextOf(toMake(1)), undefined],
  ];
  const offer = (id: string, context: CulinaryTargetContext) =>
    buildCulinaryV3DelayedReward(culinaryTables().getEffectById(`effect_${id}`), context, () => 0);
  expect(cases.map(([id, context]) => offer(id, context)?.displayText)).toEqual(cases.map((it) => it[2]));

  const cheap = createCulinaryTargetResolutionContext(NO_TASKS).candidates.filter(
    ({ purchasePrice }) => purchasePrice > 245 && purchasePrice < 290,
  );
  const needed = cheap.at(-1)!.elementId;
  const context = contextOf(cheap, { trackedMissingIds: [needed] });
  expect(offer('purchase_gift_ii', context)).toBeUndefined();
  expect(offer('purchase_gift_iii', context)?.targetElementIds).toEqual([needed, expect.any(String)]);
});

it.each<[string, string, number[], number[], number[] | undefined]>([
  ['one element of the right price before any pair', 'iii', [250, 260, 500], [], [2]],
  ['the first pair whose prices fit together', 'iii', [100, 250, 400, 450], [], [0, 2]],
  ['a pair that begins with what the tracked task lacks', 'iii', [100, 250, 400, 450], [3], [3, 0]],
  ['no element twice', 'iii', [250, 50], [], undefined],
  ['no pair that is worth too much', 'iii', [300, 300], [], undefined],
  ['no pair at a lower grade', 'ii', [200, 210], [], undefined],
  ['one that two others earn', 'ii', [450, 100, 100], [], [0]],
  ['none that cannot be earned without buying it', 'ii', [450, 100], [], undefined],
])('gives for purchases %s', async (_, grade, prices, lacking, gifts) => {
  const ids = ['milk', 'sugar', 'lemon', 'honey'];
  const priceOf = (id: unknown) => prices[ids.indexOf(String(id))];
  player = await SoloPlayer.start(
    withRows(realTables(), 'elements', ({ id }) =>
      priceOf(id) ? { purchasable: 1, purchase_price: priceOf(id) } : {},
    ),
  );
  const idsAt = (places: number[]) => places.map((place) => ids[place]!);
  const forSale = prices.map((purchasePrice, place) => locked(ids[place]!, { purchasePrice, progressionOrder: place }));
  const context = contextOf(forSale, { trackedMissingIds: idsAt(lacking) });
  const effect = culinaryTables().getEffectById(`effect_purchase_gift_${grade}`);
  expect(buildCulinaryV3DelayedReward(effect, context, () => 0)?.targetElementIds).toEqual(gifts && idsAt(gifts));
});

it('never promises an element twice', async () => {
  player = await SoloPlayer.start();
  const effect = culinaryTables().getEffectByTypeAndGrade('purchase_gift', 'II')!;
  const fitting = createCulinaryTargetResolutionContext(NO_TASKS).candidates.filter(
    ({ purchasePrice }) => effect.target_value_min <= purchasePrice && purchasePrice <= effect.target_value_max,
  );
  for (const { elementId } of fitting.slice(1)) player.world.data.discoveryModel.markDiscovered(elementId);
  expect(player.gain(effect.effect_id).targetElementIds).toEqual([fitting[0]!.elementId]);
  expect(
    buildCulinaryV3DelayedReward(effect, createCulinaryTargetResolutionContext(NO_TASKS), () => 0),
  ).toBeUndefined();
});
