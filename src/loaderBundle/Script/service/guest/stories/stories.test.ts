import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { realTables } from '../../../../../../tests/realTables';
import { GUEST_ADVISOR_SPECS } from '../../journal/advisorSpecs';
import { holdsAlcohol } from '../../shared/barTables';
import { FixtureWorld } from '../../testing/FixtureWorld';
import { RegularGuestStoryService as guests } from '../RegularGuestStoryService';
import { ENCORE_ORDER_TEMPLATES } from './encores';
import { REGULAR_GUEST_SPECS } from './guests';

const ORDERS = [...REGULAR_GUEST_SPECS.flatMap(({ episodes }) => episodes), ...ENCORE_ORDER_TEMPLATES];

let game: HeadlessGame;
beforeEach(() => {
  game = startHeadless();
});
afterEach(() => game.dispose());

it('lets every story be served to its end with real drinks, and every encore', async () => {
  const tables = realTables();
  const world = await FixtureWorld.create({ tables, discovered: tables.elements!.map(({ id }) => id!) });
  const drinks = guests.getDiscoveredDrinkOptions();
  // By its tags alone: a lucky word in a description is no drink that a player could think of.
  const choose = ({ rule }: (typeof ORDERS)[number], offered = drinks) =>
    offered.find((drink) => guests.evaluateDrinkForRule(drink, { ...rule, nameKeywords: [] }));
  expect(ORDERS.filter((order) => !choose(order)).map(({ title }) => title)).toEqual([]);

  let day = 0;
  for (const guest of REGULAR_GUEST_SPECS) {
    const offered = guest.refusalOfAlcohol ? drinks.filter(({ element }) => !holdsAlcohol(element)) : drinks;
    for (const episode of guest.episodes) {
      if (!guests.hasPendingStoryToday()) game.setDeviceTime(Date.UTC(2025, 6, ++day, 4));
      expect(guests.serveDrinkToGuest(guest, choose(episode, offered)!).message).toBe(episode.perfectReaction);
    }
  }
  expect(guests.getCompletedGuestCount()).toBe(12);
  expect(['soft_currency', 'hint_ticket'].map((id) => world.data.getCurrency(id))).toEqual([12 * 375, 12]);
});

it('has lines that fit the bubble, and says none of them twice', () => {
  const misfits = ORDERS.filter(
    ({ openingLine, perfectReaction, missHint }) =>
      openingLine.length < 30 || openingLine.length > 50 || perfectReaction.length > 36 || missHint.length > 36,
  );
  expect(misfits).toEqual([]);
  const lines = ORDERS.flatMap((order) => [order.openingLine, order.clueText, order.perfectReaction, order.missHint]);
  expect(lines.filter((line, index) => lines.indexOf(line) !== index)).toEqual([]);
});

it('offers only cocktails without alcohol that are on the menu', () => {
  const names = realTables().elements!.map(({ name }) => name!);
  const offered = ORDERS.filter(({ missHint }) => missHint.includes('无醇')).flatMap(
    ({ missHint }) => missHint.match(/马天尼|莫吉托|得其利|玛格丽特|椰林飘香/g) ?? [missHint],
  );
  const missing = offered.filter((word) => !names.some((name) => name.startsWith('无醇') && name.endsWith(word)));
  expect([offered.length > 0, missing]).toEqual([true, []]);
});

it('knows the same people as the advisors’ table', () => {
  const advisors = [...GUEST_ADVISOR_SPECS.values()].map(({ guestId, guestName }) => [guestId, guestName]);
  expect(REGULAR_GUEST_SPECS.map(({ id, name }) => [id, name])).toEqual(advisors);
});
