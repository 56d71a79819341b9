import { startHeadless } from '@engine/testing';
import { expect, it } from 'vitest';
import { allTables } from '../../../../../content/allTables';
import { buildWorld } from '../../../../../content/generator/buildWorld';
import { countsAsHot } from '../../../../../content/generator/checks/words';
import { readSources } from '../../../../../content/generator/readSources';
import { TAG_WORDS } from '../../../../../content/generator/tags';
import { CATEGORIES } from '../../../../../content/generator/World';
import { matchesFlavorBuffDish } from '../counter/schools';
import { filterDiscoveredDrinksByCategory } from '../guest/drinkCategories';
import { getDiscoveredDrinkOptions } from '../guest/drinkOptions';
import { ENCORE_ORDER_TEMPLATES } from '../guest/stories/encores';
import { REGULAR_GUEST_SPECS } from '../guest/stories/guests';
import { GUEST_ADVISOR_SPECS } from '../journal/advisorSpecs';
import { matchesAdvisorDiscount } from '../journal/advisors';
import { buildDailyTrends } from '../street/blackboard/blackboardTrends';
import { FLAVOR_WEEK_THEMES } from '../street/week/flavorWeekTables';
import { FixtureWorld } from '../testing/FixtureWorld';
import { isHotDrinkElement } from './hotDrinks';

const { world } = buildWorld(readSources());
const tables = allTables(world);

it.each<[promise: string, counts: (id: string) => boolean, yes: string, no: string]>([
  ['a hot drink', isHotDrinkElement, '拿铁 可可奶茶 冰糖菊花茶', '冰拿铁 冷泡绿茶 阿芙佳朵 脏咖啡 煮 焦糖 姜'],
  ['a cup of the warm school', (id) => matchesFlavorBuffDish(id, 'warm_brew'), '拿铁 冰糖雪梨', '煮 焦糖'],
  ['a cup of the iced school', (id) => matchesFlavorBuffDish(id, 'iced_chill'), '冰拿铁 冷泡绿茶', '冷萃 冰糖雪梨'],
  ['fruity or fizzy for a guest', isFruitOrSoda, '草莓汁 柠檬气泡水 茉莉葡萄茶', '茉莉花茶 桂花拿铁'],
  ['cool for a sunny blackboard', (id) => buildDailyTrends('', 'clear')[0]!.matches(id), '冰拿铁 冷泡绿茶', '冰糖雪梨'],
  [
    'cheaper for coffee and alcohol',
    (id) => matchesAdvisorDiscount(GUEST_ADVISOR_SPECS.get('zhou')!, id),
    '意式咖啡机 酒曲 韩式酒曲',
    '绿豆 榨汁机',
  ],
])('counts what a player would call %s', async (_, counts, yes, no) => {
  const game = startHeadless();
  await FixtureWorld.create({ tables, discovered: world.dishes.map(({ id }) => id) });
  const idOf = (name: string) => world.elements.find((element) => element.name === name)!.id;
  expect(`${yes} ${no}`.split(' ').filter((name) => counts(idOf(name)))).toEqual(yes.split(' '));
  game.dispose();
});

it('and the check of the menu agree on which drinks are hot', async () => {
  const game = startHeadless();
  await FixtureWorld.create({ tables });
  const disputed = world.dishes.filter((dish) => isHotDrinkElement(dish.id) !== countsAsHot(dish));
  expect(disputed.map(({ name }) => name)).toEqual([]);
  game.dispose();
});

it('has every kind and tag by which a guest, an advisor or a week chooses', () => {
  const orders = [...REGULAR_GUEST_SPECS.flatMap(({ episodes }) => episodes), ...ENCORE_ORDER_TEMPLATES];
  const words = [
    ...orders.flatMap(({ rule: { nameKeywords, ...tags } }) => Object.values(tags).flat()),
    ...[...GUEST_ADVISOR_SPECS.values()].flatMap((perk) => [perk.purchaseDomains ?? [], perk.purchaseCategories ?? []]),
    ...FLAVOR_WEEK_THEMES.flatMap((week) => [week.domains, week.cookingTags, week.sceneTags]),
  ].flat();
  const known = new Set<string>([...CATEGORIES, ...Object.values(TAG_WORDS).flat()]);
  expect(words.filter((word) => !known.has(word))).toEqual([]);
});

function isFruitOrSoda(id: string): boolean {
  return filterDiscoveredDrinksByCategory(getDiscoveredDrinkOptions(), 'fruit_soda').some(
    ({ element }) => element.id === id,
  );
}
