import { describe, expect, it } from 'vitest';
import { type BuiltWorld, buildWorld } from '../buildWorld.ts';
import { checkEverydayMixes } from '../everydayMixes.ts';
import type { Problem } from '../Problem.ts';
import { checkReleased, parseReleased } from '../released.ts';
import { checkAlcohol } from './alcohol.ts';
import { checkBook } from './book.ts';
import { checkIdentity } from './identity.ts';
import { checkNames } from './names.ts';
import { checkPurchases } from './purchases.ts';
import { checkRecipes } from './recipes.ts';
import { checkSupply } from './supply.ts';
import { checkVariety } from './variety.ts';
import { checkWords } from './words.ts';

const TAGS = 'tea mixed fresh daily';

/** A small bar in which nothing is wrong, and one row more. */
function barWith(extra: Record<string, string>): BuiltWorld {
  const shelf: Record<string, string> = {
    'elements/base': [
      'water | 水 | start | 清。',
      'ice | 冰 | start | 凉。',
      'ice_water | 冰水 | ice+water | 激灵。',
    ].join('\n'),
    'elements/tea': 'leaf | 叶子 | 100@3 | 绿。',
    'elements/dairy': 'milk | 牛奶 | 40@1 | 白。\ncream | 淡奶 | 100@3 | 滑。',
    'elements/tool': 'teapot | 茶壶 | start | 圆。\ngaiwan | 盖碗 | 120@3 | 烫。',
    'dishes/teahouse': `leaf_tea | 叶茶 | gaiwan+leaf+water | 香。 | ${TAGS}`,
    'dishes/milk_tea': `cream_tea | 滑茶 | cream+leaf | 软。 | ${TAGS}`,
  };
  const sources = new Map(Object.entries(shelf));
  for (const [file, row] of Object.entries(extra))
    sources.set(file, [sources.get(file), row].filter(Boolean).join('\n'));
  return buildWorld(sources);
}

const added = (problems: readonly Problem[]) => problems.map(({ origin, message }) => `${origin} ${message}`);

describe.each([
  ['identity', checkIdentity],
  ['recipes', checkRecipes],
  ['words', checkWords],
  ['names', checkNames],
])('the check of %s', (_name, check) => {
  it('finds nothing in a sound bar', () => expect(added(check(barWith({})))).toEqual([]));
});

it.each([
  ['an id in capitals', checkIdentity, `Latte | 拿铁 | cream+water | 困。 | ${TAGS}`],
  ['an id that means something else', checkIdentity, `element_tea | 拿铁 | cream+water | 困。 | ${TAGS}`],
  ['a name that is taken', checkIdentity, `other | 滑茶 | cream+water | 困。 | ${TAGS}`],
  ['a name too long for a card', checkIdentity, `other | 一二三四五六七八九 | cream+water | 困。 | ${TAGS}`],
  ['a description without an end', checkIdentity, `other | 拿铁 | cream+water | 困 | ${TAGS}`],
  ['a trade name', checkIdentity, `other | 美禄 | cream+water | 困。 | ${TAGS}`],
  ['a trade name in passing', checkIdentity, `other | 拿铁 | cream+water | 像喜茶。 | ${TAGS}`],
  ['a description that repeats the name', checkIdentity, `other | 拿铁 | cream+water | 拿铁提神。 | ${TAGS}`],
  ['an input that does not exist', checkRecipes, `other | 拿铁 | cream+coffee | 困。 | ${TAGS}`],
  ['a combination that is taken', checkRecipes, `other | 拿铁 | leaf+cream | 困。 | ${TAGS}`],
  ['tools alone', checkRecipes, `other | 拿铁 | gaiwan+teapot | 困。 | ${TAGS}`],
  ['water beside ice water', checkRecipes, `other | 拿铁 | cream+ice_water+water | 困。 | ${TAGS}`],
  ['an input that stands twice', checkRecipes, `other | 拿铁 | cream+cream | 困。 | ${TAGS}`],
  ['a drink that needs itself', checkRecipes, `other | 拿铁 | cream+other | 困。 | ${TAGS}`],
  ['a given drink made of something else', checkRecipes, `milk_tea | 拿铁 | cream+water | 困。 | ${TAGS}`],
  ['a drink that nothing makes', checkRecipes, `other | 拿铁 | 100@3 | 困。 | ${TAGS}`],
  ['a hidden gin', checkWords, `original | 拿铁 | cream+water | 困。 | ${TAGS}`],
  ['an iced drink that counts as hot', checkWords, 'other | 姜奶 | cream+ice | 困。 | tea iced fresh daily'],
  ['a hot drink with a cold name', checkWords, 'other | 冰糖奶 | cream+water | 困。 | tea boil fresh daily'],
  ['alcohol that is not there', checkWords, `other | 奶酒 | cream+water | 困。 | ${TAGS}`],
  ['a milk tea without tea', checkWords, `other | 奶茶 | cream+water | 困。 | ${TAGS}`],
  ['fruit that is only in the words', checkWords, `other | 拿铁 | cream+water | 结果困。 | ${TAGS}`],
  ['a drink that passes for tea leaves', checkWords, `other | 好茶叶 | leaf+water | 困。 | ${TAGS}`],
])('finds %s', (_case, check, row) => {
  const problems = check(barWith({ 'dishes/milk_tea': row }));
  expect([...new Set(problems.map((problem) => problem.origin))]).toEqual(['dishes/milk_tea.txt:2']);
});

it.each([
  ['a hidden rum', 'drum | 大鼓 | 100@3 | 响。'],
  ['a spirit that the cup does not know', 'clear_spirit | 白酒 | 100@3 | 香。'],
  ['ice that the cup does not know', 'cold_brick | 冰砖 | 100@3 | 透。'],
  ['juice that sounds of ice', 'leaf_juice | 叶汁 | leaf+juicer | 绿。'],
])('finds %s among the ingredients', (_case, row) => {
  const problems = checkWords(barWith({ 'elements/fruit': row }));
  expect(problems.map((problem) => problem.origin)).toEqual(['elements/fruit.txt:1']);
});

it.each([
  ['ice in the name alone', '冰滑茶 | cream_tea+water', true],
  ['ice in the name alone, as Hong Kong says it', '冻滑茶 | cream_tea+water', true],
  ['a sugar that only sounds cold', '冰滑茶 | cream_tea+rock_sugar', true],
  ['ice in the water', '冰滑茶 | cream_tea+ice_water', false],
  ['something bought frozen', '冰滑茶 | cream_tea+frozen', false],
  ['a tool that is filled with ice', '冰滑茶 | cream_tea+cold_drip_tower', false],
  ['a tool that breaks ice', '冰滑茶 | cream_tea+ice_mallet', true],
  ['rock sugar in the name', '冰糖滑茶 | cream_tea+rock_sugar', false],
  ['a style that the name hides', '街坊滑茶 | cream_tea+gongfu', true],
  ['a style that the name tells', '功夫滑茶 | cream_tea+gongfu', false],
])('judges %s', (_case, drink, misleads) => {
  const bar = barWith({
    'elements/sweetener': 'rock_sugar | 冰糖 | 100@3 | 甜。\nfrozen | 香草冰淇淋 | 100@3 | 冷。',
    'elements/style': 'gongfu | 功夫茶风格 | 100@3 | 慢。',
    'elements/tool': 'cold_drip_tower | 冰滴塔 | 100@3 | 高。\nice_mallet | 碎冰锤 | 100@3 | 沉。',
    'dishes/milk_tea': `other | ${drink} | 困。 | ${TAGS}`,
  });
  expect(checkNames(bar).map((problem) => problem.origin)).toEqual(misleads ? ['dishes/milk_tea.txt:2'] : []);
});

it.each([
  ['a bought spirit', 'cream+whisky', '威士忌'],
  ['a spirit inside a made thing', 'cream+speakeasy', '威士忌'],
  ['a wine of the menu inside another drink', 'cream+hot_wine', '热葡萄酒, 葡萄酒'],
  ['grapes and yeast', 'red_grape+yeast', undefined],
])('asks a drink with %s for its domain', (_case, inputs, found) => {
  const barOf = (domain: string) =>
    barWith({
      'elements/spirit':
        'whisky | 威士忌 | 100@3 | 烈。\nyeast | 酵母 | 100@3 | 活。\nred_grape | 红葡萄 | 100@3 | 圆。',
      'elements/style': 'speakeasy | 暗门风格 | teapot+whisky | 静。',
      'dishes/wine_bar': `wine | 葡萄酒 | red_grape+yeast | 醉。 | ${TAGS}\nhot_wine | 热葡萄酒 | gaiwan+wine | 醉。 | ${TAGS}`,
      'dishes/milk_tea': `other | 睡前奶 | ${inputs} | 困。 | ${TAGS} ${domain}`,
    });
  const message = expect.stringContaining(`睡前奶 is made with ${found}, but its domain is milk_tea`);
  expect(checkAlcohol(barOf(''))).toEqual(found ? [{ rule: 'alcohol', origin: 'dishes/milk_tea.txt:2', message }] : []);
  expect(checkAlcohol(barOf('d:spirits'))).toEqual([]);
});

it('believes a thing that says how it is made', () => {
  expect(checkWords(barWith({ 'elements/fruit': 'leaf_juice | 叶汁 | leaf+juicer | 绿。 | press' }))).toEqual([]);
});

it('finds an id that a row takes from another', () => {
  const { problems } = barWith({ 'dishes/milk_tea': `milk | 拿铁 | cream+water | 困。 | ${TAGS}` });
  expect(added(problems)).toEqual(['dishes/milk_tea.txt:2 the id milk is taken by 牛奶 (elements/dairy.txt:1)']);
});

it.each([
  ['nothing else', 'milk\r\nleaf_tea | uncommon\r\ngoal_1 | leaf_tea|cream_tea\r\n', undefined],
  ['both sides of a merge', 'goal_1 | cream_tea\ngoal_1 | cream_tea|leaf_tea', undefined],
  ['another thing', 'milk\ncoffeepot', 'coffeepot is gone'],
  ['a thing that is now a drink', 'leaf_tea', 'leaf_tea was released as no drink:'],
  ['another goal', 'goal_0 | leaf_tea', 'goal_0 is gone'],
  ['a goal with other drinks', 'goal_1 | leaf_tea|milk_tea', 'goal_1 was released with milk_tea, without cream_tea:'],
  [
    'a drink in another theme',
    'collection_drinks_teahouse_01 | leaf_tea|cream_tea',
    'collection_drinks_teahouse_01 was released with cream_tea:',
  ],
])('compares the bar with a release that had %s', (_case, text, message) => {
  const released = parseReleased(text);
  const { world } = barWith({ released: text });
  const problems = checkReleased(world, [{ id: 'goal_1', target_ids: 'leaf_tea|cream_tea' }], released);
  expect(problems.map((problem) => problem.message)).toEqual(message ? [expect.stringContaining(message)] : []);
});

it('misses an everyday drink that its plainest mix no longer makes', () => {
  const { world } = barWith({});
  const faults = (mix: string) => checkEverydayMixes(world, [mix]).map(({ message }) => message);
  expect(faults('滑茶 = 淡奶+叶子')).toEqual([]);
  expect(faults('滑茶 = 淡奶+水')).toEqual(['淡奶+水 should make 滑茶, not nothing']);
  expect(faults('奶茶 = 叶子+淡奶')).toEqual(['叶子+淡奶 should make 奶茶, not 滑茶']);
  expect(faults('滑茶 = 炼乳+叶子')).toEqual(['炼乳+叶子 should make 滑茶, not nothing']);
});

it('finds what does not pay to be bought or cannot be reached', () => {
  const problems = checkPurchases(
    barWith({
      'elements/fruit': 'plum | 李子 | 700@3 | 酸。 |\npear | 梨子 | 60@1 | 脆。 |',
      'dishes/cafe': `lost | 迷路 | nowhere+plum | 哎。 | ${TAGS}\nearly | 早鸟 | ice+teapot | 早。 | ${TAGS}`,
    }),
  ).map((problem) => problem.message);
  expect(problems).toContain('李子 costs 700');
  expect(problems).toContain('梨子 is bought for 0 recipes, 2 are the least');
  expect(problems).toContain('梨子 makes nothing new possible when it is bought in turn');
  expect(problems).toContain('迷路 cannot be reached');
  expect(problems).toContain("早鸟 comes before the first lesson's milk tea");
  expect(problems).toContain('milk_tea goes into 0 recipes, 10 are the least');
  expect(problems).toContain('boil has to be free after the first lesson');
  expect(problems.join()).toMatch(/the game names elements that do not exist: .*jianbing/);
});

it('finds themes without their cover, stretches without supply and a bar without variety', () => {
  const bar = barWith({ 'elements/fruit': 'plum | 李子 | 50@5 | 酸。\npear | 梨子 | 60@13 | 脆。' });
  expect(added(checkBook(bar)).join('\n')).toContain('名茶: no chrysanthemum_tea');
  const supply = added(checkSupply(bar)).join('\n');
  expect(supply).toContain('梨子 has tier 13');
  expect(supply).toContain('tier 3, recipes of 4: 0, 1 are needed');
  expect(supply).toContain('tiers 9-12, method to make: 0, 4 are needed');
  expect(supply).toContain('late elements for 390 to 488 coins: 0, 20 are needed');
  expect(supply).toContain('methods of a tool and water, fire or ice: 0, 20 are needed');
  expect(supply).toContain('0 % of the recipes of 2 look as the hints say');
  expect(supply).toContain('tiers 5-8 cost 50 on average, the tiers before them 90');
  expect(added(checkVariety(bar)).join('\n')).toContain('tiers 1-4, citrus: 0, 4 are needed');
});
