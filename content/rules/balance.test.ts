import { expect, it } from 'vitest';
import { allTables } from '../allTables.ts';
import { buildWorld } from '../generator/buildWorld.ts';
import { readSources } from '../generator/readSources.ts';
import { canPlease, fits } from './checks/street.ts';

/** The middle of the game: the street is open, and most of its shops are still small. */
const DRINKS = 400;

const { world } = buildWorld(readSources());
const tables = allTables(world);

it("pays a shop's pair at least as well as its two rarest drinks", () => {
  const values = new Map(tables.food_street_dish_values.map((row) => [row.rarity, row.base_popularity]));
  const owned = world.dishes.slice(0, DRINKS).map((dish) => ({ ...dish, value: values.get(dish.rarity)! }));
  const sum = (drinks: typeof owned) => drinks.reduce((total, { value }) => total + value, 0);
  const worthless = tables.food_street_synergies.filter(({ shop_id, dish_a_id, dish_b_id, bonus_bp }) => {
    const pair = owned.filter(({ id }) => id === dish_a_id || id === dish_b_id);
    const own = owned.filter(({ family }) => shop_id === `food_street_shop_${family}`);
    const rarest = own.sort((a, b) => b.value - a.value).slice(0, 2);
    return pair.length === 2 && sum(pair) * (1 + bonus_bp / 10000) < sum(rarest);
  });
  expect(worthless.map((pair) => pair.synergy_name)).toEqual([]);
});

it('leaves about half of the parties in need of a bonus for full marks', () => {
  const owned = tables.dish_context_tags.slice(0, DRINKS);
  const unsolved = tables.food_street_banquet_templates.filter(({ template_id }) => {
    const wishes = tables.food_street_banquet_dimensions.filter((wish) => wish.template_id === template_id);
    return !canPlease(wishes, owned);
  });
  expect(unsolved.length).toBeGreaterThanOrEqual(12);
  expect(unsolved.length).toBeLessThanOrEqual(18);
});

it("asks in a party's goals for what that party likes, but for one drink of another theme", () => {
  const dishes = new Map(tables.dish_context_tags.map((dish) => [dish.dish_id, dish]));
  const strays = tables.food_street_banquet_templates.flatMap(({ template_id, template_name }) => {
    const wish = tables.food_street_banquet_dimensions.find((row) => row.template_id === template_id)!;
    return tables.tasks
      .filter(({ title }) => title.startsWith(`${template_name}·`))
      .filter(({ target_ids }) => target_ids.split('|').filter((id) => !fits(dishes.get(id)!, wish)).length > 1);
  });
  expect(strays.map(({ id }) => id)).toEqual([]);
});

it.each([
  ['咖啡粉', '热水', '黑咖啡'],
  ['浓缩咖啡', '牛奶', '拿铁'],
  ['美式咖啡', '冰', '冰美式'],
  ['牛奶', '火', '热奶'],
  ['红茶', '冰', '冰红茶'],
  ['红茶', '柠檬', '柠檬红茶'],
  ['冰红茶', '柠檬', '柠檬冰红茶'],
  ['牛奶咖啡', '冰', '冰牛奶咖啡'],
  ['柠檬', '水', '柠檬水'],
  ['奶茶', '草莓', '草莓奶茶'],
])('makes of %s and %s what everybody expects: %s', (one, other, name) => {
  const inputs = world.elements.find((element) => element.name === name)?.inputs ?? [];
  expect(inputs.map((id) => world.byId.get(id)?.name).sort()).toEqual([one, other].sort());
});
