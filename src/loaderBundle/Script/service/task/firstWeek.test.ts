/*
 * Plays seven days on the real tables with a simple automatic player, to show that tasks open, pay
 * once and make room for others. Each day sets the clock to just after midnight, prepares the
 * daily state, takes its turns, moves the clock to just before midnight, claims what waits and
 * restarts the world from its save. Only the `goals` list is carried over in the test itself, so
 * repeats across days are noticed.
 */
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import { RecipeConfigRepo } from '../../config/RecipeConfigRepo';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { ElementUnlockService } from '../element/ElementUnlockService';
import { MergeService } from '../merge/MergeService';
import { FixtureWorld } from '../testing/FixtureWorld';
import { taskRuntimeService } from './TaskRuntimeService';
import type { TaskItemData } from './TaskViewData';

const MERGES_A_DAY = 25;
const COINS = 'soft_currency';
const LESSON = [
  ['water', 'fire'],
  ['black_tea_leaf', 'hot_water'],
  ['black_tea', 'milk'],
];

let game: HeadlessGame;
let world: FixtureWorld;
beforeEach(async () => {
  game = startHeadless();
  world = await FixtureWorld.create({ tables: realTables() });
});
afterEach(() => {
  SystemTimeManager.dispose();
  game.dispose();
});

const tasks = () => taskRuntimeService.buildViewData().categories.flatMap((category) => category.tasks);
const daily = () => tasks().filter((task) => task.scope === 'daily');
const isFound = (id: string) => world.data.discoveryModel.has(id);

/**
 * Fails the test at once if a merge is refused, so a turn cannot pass without effect.
 */
function merge(inputs: readonly string[]): void {
  const prepareDay = () => taskRuntimeService.prepareDailyState();
  expect(new MergeService(world.config, world.data, world.events, prepareDay).merge(inputs).ok).toBe(true);
}

/** Mixes what can be mixed; buys the cheapest missing ingredient when nothing new can be made. */
function playOn(): void {
  const recipes = world.config.recipeConfigRepo
    .getAll()
    .filter(({ result }) => !isFound(result))
    .map((recipe) => RecipeConfigRepo.extractInputs(recipe));
  // The results found already are filtered out above, so each merge made here aims at something
  // new.
  const possible = recipes.find((inputs) => inputs.every(isFound));
  if (possible) {
    merge(possible);
    return;
  }
  const prices = recipes
    .map((inputs) => inputs.filter((id) => !isFound(id)))
    .flatMap(([id, ...others]) => (id && others.length === 0 ? (world.config.elementConfigRepo.getById(id) ?? []) : []))
    .filter(({ purchasable }) => purchasable > 0)
    .sort((a, b) => a.purchase_price - b.purchase_price);
  // Buying uses up the whole turn; the mix that it makes possible can follow in the next one.
  new ElementUnlockService(world.config, world.data).purchaseLockedElement(prices[0]!.id);
}

/** Takes every reward that waits and answers the tasks that paid it. */
function claimAll(): TaskItemData[] {
  const claimed: TaskItemData[] = [];
  // The view is built anew after each claim, because a claim can change which tasks are in sight.
  // The loop ends when nothing claimable is left.
  for (let task = tasks().find(({ canClaim }) => canClaim); task; task = tasks().find(({ canClaim }) => canClaim)) {
    const before = world.data.getCurrency(COINS);
    expect(taskRuntimeService.claimTask(task.id)).toMatchObject({ ok: true });
    expect(world.data.getCurrency(COINS) - before).toBe(task.rewards[0]!.amount);
    // A second claim must be refused and leave the balance as it was, so the reward is paid once.
    expect(taskRuntimeService.claimTask(task.id)).toMatchObject({ ok: false });
    expect(world.data.getCurrency(COINS) - before).toBe(task.rewards[0]!.amount);
    claimed.push(task);
  }
  return claimed;
}

it('leads a new player through the first week', async () => {
  new ElementUnlockService(world.config, world.data).unlockConfiguredInitialElements();
  world.data.playerStateModel.setCurrency(COINS, 200);
  const goals: string[] = [];
  for (let day = 0; day < 7; day++) {
    // The time is local and months count from 0; both clock settings of a round fall on the same
    // day.
    SystemTimeManager.init(new Date(2026, 2, 2 + day, 0, 1).getTime());
    taskRuntimeService.prepareDailyState();
    if (day === 0) {
      // Before the tutorial is done, its four tasks are the whole view.
      expect(tasks().map(({ progressText }) => progressText)).toEqual(['0/1', '0/1', '0/1', '0/1']);
      // Milk is an ingredient of the last lesson, so it is bought before the lessons are mixed.
      new ElementUnlockService(world.config, world.data).purchaseLockedElement('milk');
      LESSON.forEach(merge);
      expect(claimAll().map(({ scope }) => scope)).toEqual(Array(4).fill('tutorial'));
      // Opens the daily tasks and goals, so the checks at the end of the round hold for the first
      // day too.
      world.data.tutorialStateModel.markCompleted();
    } else {
      // Read before the day's first merge: the dish task already stands at 1/1, while the other
      // two start from 0.
      expect(daily().map(({ id, progressText }) => `${id} ${progressText}`)).toEqual([
        'daily_dish_1 1/1',
        'daily_try_3 0/3',
        'daily_new_1 0/1',
      ]);
    }
    for (let turn = 0; turn < MERGES_A_DAY; turn++) {
      playOn();
      // Building the view comes before the snapshot is read, so the id saved as last tracked must
      // agree with the task on the bar, or be empty when there is none.
      const tracked = tasks().find(({ isTracked }) => isTracked);
      expect(tracked?.id ?? '').toBe(world.data.playerStateModel.getSnapshot().lastAutoTrackedTaskId);
    }

    SystemTimeManager.init(new Date(2026, 2, 2 + day, 23, 59).getTime());
    const claimed = claimAll();
    expect(claimed.filter(({ scope }) => scope === 'daily')).toHaveLength(3);
    // Claimed daily tasks leave the view and nothing replaces them that day.
    expect(daily()).toEqual([]);
    const reached = claimed.filter(({ scope }) => scope === 'goal');
    expect(reached.flatMap(({ targetItems }) => targetItems).every(({ id }) => isFound(id))).toBe(true);
    goals.push(...reached.map(({ id }) => id));
    const open = tasks().filter(({ scope }) => scope === 'goal');
    expect(open).toHaveLength(5);
    // `goals` holds the claims of all days so far, so a goal paid earlier in the week may not come
    // back either.
    expect(open.some(({ id }) => goals.includes(id))).toBe(false);
    // The next day starts from what was saved, not from what is in memory.
    await world.restart();
  }
  // Equal sizes mean that no goal was claimed twice.
  expect(new Set(goals).size).toBe(goals.length);
  expect(goals.length).toBeGreaterThan(20);
});
