import { engine } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import type { RecipeRow } from '../../config/ConfigTypes';
import { FixtureWorld } from '../testing/FixtureWorld';
import { dishTags, elementRow, type FixtureTables, recipeRow } from '../testing/fixtureTables';
import { getCatPerks } from './catPerks';
import { formatMaskedTargetName, resolveHiddenInputHints } from './clueHints';
import { generateClueScrap } from './generateClueScrap';
import { findShopTargets } from './priorityTargets';

const elements = [
  ...['water', 'leaf', 'tea', 'rare', 'plain', 'kin', 'child', 'near', 'far', 'goal'].map((id) =>
    elementRow(id, id, 'dish'),
  ),
  elementRow('mint', '薄荷叶', 'seasoning', { purchase_price: 30 }),
  elementRow('brewing', '冲泡', 'method'),
];
const dish_context_tags = [
  dishTags('tea', { cuisine_domain: 'tea' }),
  dishTags('kin', { cuisine_domain: 'tea', flavor_tag: 'mellow' }),
  dishTags('plain', { cuisine_domain: 'soda' }),
];
const RECIPES = {
  plain: recipeRow('plain', 'water', 'water'),
  kin: recipeRow('kin', 'water', 'leaf'),
  child: recipeRow('child', 'tea', 'water'),
  brewing: recipeRow('brewing', 'leaf', 'leaf'),
  near: recipeRow('near', 'mint', 'water', 'leaf', 'tea'),
  far: recipeRow('far', 'rare', 'tea'),
  goal: recipeRow('goal', 'leaf', 'leaf', 'leaf'),
};

let game: HeadlessGame;
beforeEach(() => {
  game = startHeadless();
});
afterEach(() => {
  vi.restoreAllMocks();
  game.dispose();
});

const worldWith = (recipes: RecipeRow[], more: FixtureTables = {}) =>
  FixtureWorld.create({
    tables: { elements, dish_context_tags, recipes, ...more },
    discovered: ['water', 'leaf', 'tea'],
  });

/** The draws to come; 0 after them. */
function draw(...values: number[]): void {
  vi.spyOn(engine.random, 'next').mockImplementation(() => values.shift() ?? 0);
}

it.each<[string, (keyof typeof RECIPES)[], number[], string]>([
  ['a drink like the sniffed one', ['plain', 'child', 'kin'], [0], 'kin'],
  ['then one that is made of it', ['plain', 'child', 'kin'], [0.4], 'child'],
  ['what can be made at once', ['far', 'near', 'plain'], [0.99], 'plain'],
  ['else what is one purchase away', ['far', 'near'], [0], 'near'],
  ['and nothing beside it', ['far', 'near'], [0.99], 'near'],
  ['else anything', ['far'], [0], 'far'],
  ['now and then a technique first', ['kin', 'brewing'], [0.34, 0], 'brewing'],
  ['but not always', ['kin', 'brewing'], [0.35, 0], 'kin'],
])('prefers %s', async (_, names, draws, targetId) => {
  await worldWith([recipeRow('goal', 'tea'), ...names.map((name) => RECIPES[name])]);
  draw(...draws);
  expect(generateClueScrap('tea')?.targetId).toBe(targetId);
});

it('shows known inputs and describes the others, as they stand today', async () => {
  const world = await worldWith([RECIPES.near]);
  const clue = generateClueScrap('tea')!;
  expect(clue).toMatchObject({ inputCount: 4, revealedInputIds: ['water', 'leaf'], targetTagLabel: '神秘特调' });
  expect(clue.hiddenInputHints[1]).toEqual({
    id: 'mint',
    categoryLabel: '小料',
    charCount: 3,
    firstChar: '薄',
    isUnlocked: false,
  });
  world.data.discoveryModel.markDiscovered('mint');
  expect(resolveHiddenInputHints(clue)[1]?.isUnlocked).toBe(true);
  expect(['珍珠奶茶', '茶', ' '].map(formatMaskedTargetName)).toEqual(['珍？？？', '？？', '？？']);
});

it.each([
  [8, 0.1, 0],
  [9, 0.49, 20],
  [9, 0.5, 0],
])('shows no input after a stroll; at level %i and a draw of %f it is worth %i', async (level, luck, bonusCoins) => {
  await worldWith([RECIPES.kin]);
  draw(0, 0, luck);
  const clue = generateClueScrap('tea', false, getCatPerks(level));
  expect(clue).toMatchObject({ revealedInputIds: [], isStroll: true, targetTagLabel: '茶饮 · 温润', bonusCoins });
});

it.each([
  ['far | goal', 'what can be made at once', 'goal'],
  ['far | near', 'else what is one purchase away', 'near'],
  ['far', 'else anything', 'far'],
  ['tea', 'and for any drink when all is found', 'kin'],
])('goes for a task that asks for %s on the first energetic outing of a crowned cat: %s', async (ids, _, wanted) => {
  const recipes = [RECIPES.kin, RECIPES.goal, RECIPES.near, RECIPES.far];
  const world = await worldWith(recipes, { tasks: [{ id: 'task', target_ids: ids }] });
  draw();
  const target = (isEnergetic: boolean, level: number, isFirst: boolean) =>
    generateClueScrap('tea', isEnergetic, getCatPerks(level), isFirst)?.targetId;
  world.data.playerStateModel.setManualTrackedTaskId('task');
  expect([target(true, 12, true), target(true, 12, false), target(true, 11, true), target(false, 12, true)]).toEqual([
    wanted,
    'kin',
    'kin',
    'kin',
  ]);
  world.data.playerStateModel.setManualTrackedTaskId('');
  expect(target(true, 12, true)).toBe('kin');
  world.data.playerStateModel.setActiveTargetGoalIds(['task']);
  expect(target(true, 12, true)).toBe(wanted);
});

it('prefers a shop’s dishes while the shop can still grow', async () => {
  const { config, data } = await FixtureWorld.create({ tables: realTables() });
  const street = config.foodStreetConfigRepo;
  const shopId = street.getShopIds()[0]!;
  const dish = config.elementConfigRepo
    .getAll()
    .find(({ id }) => street.getDishBusinessTag(id) === street.getShopById(shopId)?.business_tag)!;
  const isWantedAt = (level: number) => {
    data.foodStreetData.load({ shops: { [shopId]: { level } } });
    return findShopTargets()(dish.id);
  };
  expect([findShopTargets()(dish.id), isWantedAt(1), isWantedAt(street.getShopMaxLevel(shopId))]).toEqual([
    false,
    true,
    false,
  ]);
});
