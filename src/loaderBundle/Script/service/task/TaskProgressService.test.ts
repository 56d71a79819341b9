import { describe, expect, it } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import { createConfigRuntime } from '../../config/ConfigBootstrap';
import { ConfigManager } from '../../config/ConfigManager';
import type { ConfigTables, RecipeRow, TableName, TaskRow } from '../../config/ConfigTypes';
import { elementRow, type FixtureTables, recipeRow } from '../testing/fixtureTables';
import { TaskProgressService } from './TaskProgressService';
import type { TaskRuntimeState } from './TaskRuntimeState';

const NEWCOMER: TaskRuntimeState = {
  tutorialComplete: true,
  tutorialStep013Done: true,
  discoveredIds: ['water', 'tea'],
  newElementIds: [],
  counters: {},
  dailyCounters: {},
  claimedTaskIds: [],
  precompletedGoalIds: [],
  manualTrackedTaskId: '',
  lastAutoTrackedTaskId: '',
  activeSeasonalTheme: '',
  adaptiveOrderCountToday: 0,
};

const task = (columns: Partial<TaskRow>): TaskRow =>
  ({
    ...realTables().tasks!.find(({ id }) => id === 'daily_try_3')!,
    id: columns.type ?? '',
    target_count: '',
    ...columns,
  }) as TaskRow;

const goal = (id: string, style: string, ...targetIds: string[]) =>
  task({
    id,
    task_scope: 'goal',
    type: 'discover_specific_elements',
    presentation_style: style,
    target_ids: targetIds.join('|'),
  });

const forSale = { honey: 10, lemon: 20, mint: 30, cream: 40 };
const elements = [
  elementRow('water', '水', 'ingredient'),
  elementRow('tea', '茶', 'dish'),
  ...Object.entries(forSale).map(([id, purchase_price]) => elementRow(id, id, 'ingredient', { purchase_price })),
  ...Object.keys(forSale).map((id) => elementRow(`${id}_tea`, `${id}茶`, 'dish')),
  elementRow('chicken', '鸡', 'dish'),
  elementRow('egg', '蛋', 'dish'),
];
const recipes = [
  ...Object.keys(forSale).map((id) => recipeRow(`${id}_tea`, 'tea', id)),
  recipeRow('chicken', 'egg', 'water'),
  recipeRow('egg', 'chicken', 'water'),
];

/** The shipped rules over a few elements and the given tasks. */
function serviceWith(tasks: readonly TaskRow[], tables: FixtureTables = {}): TaskProgressService {
  const all = { ...realTables(), elements, recipes, tasks, ...tables };
  const manager = new ConfigManager(Object.entries(all) as [TableName, ConfigTables[TableName][]][]);
  const { gameplayConfigRepo, elementConfigRepo, recipeConfigRepo } = createConfigRuntime(manager);
  return new TaskProgressService(gameplayConfigRepo, elementConfigRepo, recipeConfigRepo);
}

describe('what is in sight', () => {
  const cuisine = ['chicken', 'cream_tea', 'honey_tea', 'mint_tea', 'lemon_tea'].map((id) =>
    goal(`to_${id}`, 'cuisine_goal', id),
  );
  const shown = (state: Partial<TaskRuntimeState>, tasks: readonly TaskRow[] = cuisine) =>
    serviceWith(tasks)
      .build({ ...NEWCOMER, ...state })
      .categories.flatMap((category) => category.tasks.map(({ id }) => id.replace('to_', '')));
  const found = (...ids: string[]) => ({ discoveredIds: [...NEWCOMER.discoveredIds, ...ids] });

  it.each([
    { name: 'the two cheapest goals of a kind', state: {}, expected: ['honey_tea', 'lemon_tea'] },
    { name: 'no goal before the lesson that opens them', state: { tutorialStep013Done: false }, expected: [] },
    { name: 'no goal without a drink', state: { discoveredIds: ['water'] }, expected: [] },
    {
      name: 'every reward that waits, and two goals more',
      state: found('cream_tea', 'mint_tea', 'honey_tea'),
      expected: ['cream_tea', 'honey_tea', 'mint_tea', 'chicken', 'lemon_tea'],
    },
    {
      name: 'the goal that the player follows, in place of another one',
      state: { manualTrackedTaskId: 'to_mint_tea' },
      expected: ['honey_tea', 'mint_tea'],
    },
    {
      name: 'no claimed goal',
      state: { ...found('honey_tea'), claimedTaskIds: ['to_honey_tea'] },
      expected: ['mint_tea', 'lemon_tea'],
    },
  ])('shows $name', ({ state, expected }) => expect(shown(state)).toEqual(expected));

  it("puts a season's goal before the others", () => {
    const seasons = ['laba', 'qixi'].map((theme) =>
      goal(`goal_seasonal_${theme}_01`, 'seasonal_commission', 'mint_tea'),
    );
    const dishes = found('honey_tea', 'lemon_tea');
    expect(shown(dishes, seasons)).toEqual(['goal_seasonal_laba_01']);
    expect(shown({ ...dishes, activeSeasonalTheme: 'qixi' }, seasons)).toEqual(['goal_seasonal_qixi_01']);
  });

  it('has no tab for lessons that are over', () => {
    const lesson = task({ id: 'lesson', task_scope: 'tutorial', presentation_style: 'master_teaching' });
    const tabs = (claimedTaskIds: string[]) =>
      serviceWith([lesson])
        .build({ ...NEWCOMER, claimedTaskIds })
        .categories.map(({ title }) => title);
    expect(tabs([])).toEqual(['店长教学', '今日订单', '品类目标', '派对目标', '时令限定']);
    expect(tabs(['lesson'])).toEqual(['今日订单', '品类目标', '派对目标', '时令限定']);
  });
});

it('weighs goals whose recipes share their parts over many steps', () => {
  const depth = 60;
  const steps = Array.from({ length: depth }, (_, step) => step);
  const deepElements = steps.flatMap((step) => [`a${step}`, `b${step}`]).map((id) => elementRow(id, id, 'dish'));
  const deepRecipes: RecipeRow[] = steps.flatMap((step) => {
    const inputs = step === 0 ? ['water', 'honey'] : [`a${step - 1}`, `b${step - 1}`];
    return [recipeRow(`a${step}`, ...inputs), recipeRow(`b${step}`, ...inputs)];
  });
  const tasks = [
    goal('dearer', 'cuisine_goal', 'lemon_tea'),
    goal('deep', 'cuisine_goal', `a${depth - 1}`),
    goal('shallow', 'cuisine_goal', 'honey_tea'),
  ];
  const service = serviceWith(tasks, {
    elements: [...elements, ...deepElements],
    recipes: [...recipes, ...deepRecipes],
  });
  const { categories, trackingTask } = service.build(NEWCOMER);
  expect(categories.flatMap((category) => category.tasks).map(({ id }) => id)).toEqual(['deep', 'shallow']);
  expect(trackingTask?.id).toBe('shallow');
});

describe('progress', () => {
  const daily = { task_scope: 'daily', presentation_style: 'today_menu' } as const;
  it.each([
    { name: 'tries of today', columns: { ...daily, type: 'attempt_recipe', target_count: 3 }, text: '2/3' },
    { name: 'no more than it asks for', columns: { type: 'attempt_recipe', target_count: 3 }, text: '3/3' },
    {
      name: 'drinks of all days',
      columns: { ...daily, type: 'discover_category_count', target_category: 'dish' },
      text: '1/1',
    },
    { name: 'a single element', columns: { type: 'discover_element', target_id: 'honey' }, text: '0/1' },
    {
      name: 'new elements of today',
      columns: { ...daily, type: 'discover_element_count', target_count: 2 },
      text: '1/2',
    },
    { name: 'a counter of its own name', columns: { type: 'cups_washed', target_count: 9 }, text: '4/9' },
  ])('counts $name', ({ columns, text }) => {
    const state = {
      ...NEWCOMER,
      counters: { attempt_recipe_count: 40, cups_washed: 4 },
      dailyCounters: { attempt_recipe_count: 2, first_unlock_count: 1 },
    };
    const all = serviceWith([task({ task_scope: 'tutorial', presentation_style: 'master_teaching', ...columns })]);
    expect(all.build(state).categories.flatMap((category) => category.tasks)[0]?.progressText).toBe(text);
  });

  it('takes a goal as reached that was reached before it was offered', () => {
    const service = serviceWith([goal('early', 'cuisine_goal', 'honey_tea', 'mint_tea')]);
    const { trackingTask } = service.build({ ...NEWCOMER, precompletedGoalIds: ['early'] });
    expect(trackingTask).toMatchObject({ progressText: '2/2', canClaim: true, claimStateText: '领取' });
  });

  it('lets an order stand for a discovery while nothing new can be mixed for free', () => {
    const service = serviceWith([task({ ...daily, id: 'daily_new_1', type: 'discover_element_count' })]);
    const progress = (state: Partial<TaskRuntimeState>) => {
      const { description, progressText } = service.build({ ...NEWCOMER, ...state }).categories[0]!.tasks[0]!;
      return [progressText, description.includes('暗号单')];
    };
    expect(progress({ adaptiveOrderCountToday: 0 })).toEqual(['0/1', true]);
    expect(progress({ adaptiveOrderCountToday: 2 })).toEqual(['1/1', true]);
    const withHoney = { discoveredIds: ['water', 'tea', 'honey'] };
    expect(progress({ adaptiveOrderCountToday: 2, ...withHoney })).toEqual(['0/1', false]);
  });
});

describe('the task on the bar', () => {
  const lesson = (id: string, target_id: string) =>
    task({ id, task_scope: 'tutorial', type: 'discover_element', target_id, presentation_style: 'master_teaching' });
  const tasks = [
    lesson('open_lesson', 'honey'),
    lesson('done_lesson', 'water'),
    goal('done_goal', 'cuisine_goal', 'tea'),
    goal('open_goal', 'cuisine_goal', 'honey_tea'),
  ];
  it.each([
    { name: 'a finished lesson first', state: {}, tracked: 'done_lesson' },
    { name: 'then a finished goal', state: { claimedTaskIds: ['done_lesson'] }, tracked: 'done_goal' },
    { name: 'then the next lesson', state: { claimedTaskIds: ['done_lesson', 'done_goal'] }, tracked: 'open_lesson' },
    { name: "the player's choice before all", state: { manualTrackedTaskId: 'open_goal' }, tracked: 'open_goal' },
    {
      name: 'no choice that has been claimed',
      state: { manualTrackedTaskId: 'done_goal', claimedTaskIds: ['done_goal'] },
      tracked: 'done_lesson',
    },
  ])('is $name', ({ state, tracked }) => {
    expect(serviceWith(tasks).build({ ...NEWCOMER, ...state }).trackingTask?.id).toBe(tracked);
  });

  it('follows an order of its own when no rule of the table chooses', () => {
    const task_tracking_rules = realTables().task_tracking_rules!.filter(
      (rule) => rule.progress_state === 'manual_valid',
    );
    const service = serviceWith([goal('dear_goal', 'cuisine_goal', 'mint_tea'), ...tasks], { task_tracking_rules });
    let claimedTaskIds: string[] = [];
    for (let turn = 0; turn < 5; turn++) {
      const lastAutoTrackedTaskId = turn === 0 ? 'done_goal' : 'dear_goal';
      const { trackingTask } = service.build({ ...NEWCOMER, claimedTaskIds, lastAutoTrackedTaskId });
      claimedTaskIds = [...claimedTaskIds, trackingTask?.id ?? ''];
    }
    expect(claimedTaskIds).toEqual(['done_goal', 'done_lesson', 'open_lesson', 'open_goal', 'dear_goal']);
  });

  it('is missing with a word of what to do', () => {
    const { trackingTask, trackingEmptyText } = serviceWith([]).build(NEWCOMER);
    expect([trackingTask, trackingEmptyText]).toEqual([null, '先随意合成，发现新元素后这里会出现目标。']);
  });
});

it('names what a task lacks from the shop: the nearest first, then the cheapest', () => {
  const chain = [
    recipeRow('step1', 'cream', 'lemon'),
    recipeRow('step2', 'step1', 'tea'),
    recipeRow('step3', 'step2', 'mint'),
  ];
  const service = serviceWith([goal('far', 'cuisine_goal', 'step3', 'honey_tea')], {
    elements: [...elements, ...chain.map(({ result }) => elementRow(result, result, 'dish'))],
    recipes: [...recipes, ...chain],
  });
  const missing = (depth?: number) => service.getMissingPurchasableElementIds('far', ['water', 'tea'], depth);
  expect(missing()).toEqual(['honey', 'mint', 'lemon', 'cream']);
  expect(missing(2)).toEqual(['honey', 'mint']);
});
