/*
 * Runs the unlock service against a fixture world: purchases, both kinds of reveal, refusals,
 * failed saves and the starting elements. The checks look at the player's balance and state as
 * well as at the answers, because a refusal or a failed save must leave both as they were.
 */
import { beforeEach, expect, test } from 'vitest';
import { ElementLockState } from '../drawer/ElementLockState';
import { FixtureWorld } from '../testing/FixtureWorld';
import { ElementUnlockService } from './ElementUnlockService';
import { purchaseTip } from './purchaseTip';

let world: FixtureWorld;
let service: ElementUnlockService;

beforeEach(async () => {
  // The balances are tight on purpose for the tests below: 45 coins pay for milk once, and the
  // single card pays for one reveal.
  world = await FixtureWorld.create({ discovered: ['water'], currencies: { soft_currency: 45, hint_ticket: 1 } });
  service = new ElementUnlockService(world.config, world.data);
});

test('buying a revealed element unlocks it, takes its price and forgets what was revealed of it', async () => {
  // Both kinds of reveal are set up first, so that the purchase has something to clear.
  world.data.playerStateModel.markLockedElementRevealed('milk');
  world.data.playerStateModel.markRecipeInputRevealed('recipe_milk_tea', 'milk');
  expect(service.getLockState('milk')).toBe(ElementLockState.Revealed);
  // Revealed is not enough for merging; only an unlocked element may be used.
  expect(service.canUseInMerge('milk')).toBe(false);

  expect(service.purchaseLockedElement(' milk ')).toEqual({ ok: true, elementId: 'milk', culinaryRewards: [] });
  await world.restart();
  expect(service.getLockState('milk')).toBe(ElementLockState.Unlocked);
  // 45 coins less the price of 40 leave 5, and both reveal lists end up empty.
  expect(world.data.playerStateModel.getSnapshot()).toMatchObject({
    currencies: { soft_currency: 5 },
    newElementIds: ['milk'],
    newElementBadgeRemainCounts: { milk: 3 },
    revealedLockedElementIds: [],
    revealedRecipeHintKeys: [],
    counters: { first_unlock_count: 1 },
  });
});

test('the tip after a purchase calls the element by its name', () => {
  const buy = (id: string) => purchaseTip(service.purchaseLockedElement(id), world.config.elementConfigRepo);
  expect(buy('milk')).toBe('采购成功！已解锁【牛奶】');
  // The second attempt is refused because milk is unlocked by now; it gets the general text, while
  // a lack of coins has a text of its own.
  expect(buy('milk')).toBe('当前暂无法购买该材料');
  expect(buy('sugar')).toBe('金币不足，先多调几杯或喂奶盖赚金币吧~');
});

test.each([
  ['milk_tea', { reason: 'not_purchasable' }],
  ['water', { reason: 'already_unlocked' }],
  ['sugar', { reason: 'insufficient_currency', costCurrencyId: 'soft_currency' }],
  ['moon', { reason: 'invalid_element' }],
])('does not sell %s', (elementId, refusal) => {
  // The balance is compared as well, so a refusal that still took coins would fail here.
  expect(service.purchaseLockedElement(elementId)).toEqual({ ok: false, elementId, ...refusal });
  expect(world.data.getCurrency('soft_currency')).toBe(45);
});

test('a recipe card reveals an element once', () => {
  expect(service.revealLockedElement('milk_tea')).toEqual({ ok: true, elementId: 'milk_tea' });
  expect(service.getLockState('milk_tea')).toBe(ElementLockState.Revealed);
  expect(world.data.getCurrency('hint_ticket')).toBe(0);
  // The card is already spent, yet the answer is not a lack of cards: the lock state is checked
  // before payment.
  expect(service.revealLockedElement('milk_tea')).toMatchObject({ ok: false, reason: 'already_revealed' });
  expect(service.revealLockedElement('water')).toMatchObject({ ok: false, reason: 'already_unlocked' });
  // This element passes the checks and fails only at the payment, so the answer names the currency
  // that is short.
  expect(service.revealLockedElement('iced_tea')).toEqual({
    ok: false,
    elementId: 'iced_tea',
    reason: 'insufficient_currency',
    costCurrencyId: 'hint_ticket',
  });
});

test('a recipe card reveals one input of a recipe', () => {
  // Water is no input of this recipe. The refusal must not use up the only card, or the next
  // reveal would fail.
  expect(service.revealRecipeInput('recipe_milk_tea', 'water')).toMatchObject({ ok: false });
  expect(service.revealRecipeInput('recipe_milk_tea', 'black_tea')).toMatchObject({ ok: true });
  expect(service.isRecipeInputRevealed('recipe_milk_tea', 'black_tea')).toBe(true);
  // Revealing one input says nothing about the other inputs of the same recipe.
  expect(service.isRecipeInputRevealed('recipe_milk_tea', 'milk')).toBe(false);
  expect(service.revealRecipeInput('recipe_milk_tea', 'black_tea')).toMatchObject({ reason: 'already_revealed' });
});

test('a save that fails gives back the card and the coins', () => {
  // From here on saving fails, so each of the three paid actions has to throw and undo its own
  // changes.
  world.isStoreFull = true;
  const before = world.data.playerStateModel.getSnapshot();
  expect(() => service.revealLockedElement('milk_tea')).toThrow();
  expect(() => service.revealRecipeInput('recipe_milk_tea', 'milk')).toThrow();
  expect(() => service.purchaseLockedElement('milk')).toThrow();
  expect(world.data.playerStateModel.getSnapshot()).toEqual(before);
  // The lock state also depends on the discovery model, so this shows that the purchase left no
  // discovery behind.
  expect(service.getLockState('milk')).toBe(ElementLockState.Locked);
});

test('everybody starts with the configured elements', () => {
  expect(service.unlockConfiguredInitialElements()).toEqual(['fire', 'ice', 'black_tea_leaf', 'teapot']);
  // Only newly discovered ids are answered, so a repeated call gives an empty list.
  expect(service.unlockConfiguredInitialElements()).toEqual([]);
});
