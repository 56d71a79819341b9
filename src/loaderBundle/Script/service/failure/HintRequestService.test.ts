/*
 * Checks what the hint service answers to free, paid and impossible requests. Every test gets a
 * fresh world whose player holds a single hint ticket, so exactly one paid hint can be bought. The
 * service works on the world's own player state and data, which lets the tests read the balance
 * there.
 */
import { beforeEach, expect, test } from 'vitest';
import { RecipeQueryService } from '../merge/RecipeQueryService';
import { FixtureWorld } from '../testing/FixtureWorld';
import { HintRequestService } from './HintRequestService';

/**
 * These texts are the triggers that the service looks up in the config, so they must match the
 * tables exactly.
 */
const PAID = 'player_click_locked_element';
const FREE = 'same_combo_fail_count>=2';

let world: FixtureWorld;
let service: HintRequestService;

beforeEach(async () => {
  world = await FixtureWorld.create({ currencies: { hint_ticket: 1 } });
  const { gameplayConfigRepo, recipeConfigRepo } = world.config;
  const recipes = new RecipeQueryService(recipeConfigRepo);
  service = new HintRequestService(gameplayConfigRepo, recipes, world.data.playerStateModel, world.data);
});

test('a free hint gives the heaviest text of the nearest recipe’s group', () => {
  expect(service.request({ inputs: ['water', 'ice'], trigger: FREE })).toEqual({
    ok: true,
    title: '免费提示',
    text: '先试试加热',
    hintLevel: 1,
    costCurrency: 'none',
    costAmount: 0,
    remainingCurrency: 0,
    recipeId: 'recipe_hot_water',
    failHintGroup: 'basic_pair',
  });
});

test('a paid hint takes a card, and refuses when there is none left', () => {
  const request = { inputs: ['black_tea', 'milk'], trigger: PAID };
  // The same request is sent twice: the first takes the balance from 1 to 0, the second is refused
  // and names the price of 1.
  expect(service.request(request)).toMatchObject({ ok: true, title: '配方卡提示', remainingCurrency: 0 });
  expect(service.request(request)).toMatchObject({
    ok: false,
    title: '提示',
    reason: 'insufficient_currency',
    costCurrency: 'hint_ticket',
    costAmount: 1,
    remainingCurrency: 0,
  });
});

test('a save that fails is a refusal and gives the card back', () => {
  // The balance must read 1 and not 0 afterwards, so the card taken for the hint has to come back
  // when the save fails.
  world.isStoreFull = true;
  expect(service.request({ inputs: ['black_tea', 'milk'], trigger: PAID })).toMatchObject({ ok: false });
  expect(world.data.getCurrency('hint_ticket')).toBe(1);
});

// A blank input does not count, which leaves one in the first row. The second row names no
// trigger, so no rule applies. In the last one the text is put together from the recipe's own
// ingredients and result.
test.each([
  ['one input', { inputs: ['milk', ' '], trigger: FREE }, { ok: false, reason: 'need_inputs' }],
  ['a trigger without a rule', { inputs: ['milk', 'ice'] }, { ok: false, reason: 'hint_unavailable' }],
  [
    'a group that only has hint texts',
    { inputs: ['milk', 'ice'], trigger: FREE, failHintGroup: 'hidden_recipe' },
    { ok: true, text: '找找灵感' },
  ],
  [
    'a group without texts: the recipe’s own hint',
    { inputs: ['black_tea', 'ice', 'sugar'], trigger: FREE },
    { ok: true, text: 'black_tea加ice加sugar就是iced_tea。', failHintGroup: 'advanced_triplet' },
  ],
])('answers %s', (_, request, expected) => {
  expect(service.request(request)).toMatchObject(expected);
});
