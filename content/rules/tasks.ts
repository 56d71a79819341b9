import type { World } from '../generator/World.ts';
import { goals } from './goals.ts';
import { type TableRow, table } from './table.ts';

/** The first lesson, then what every day asks for. */
const fixedTasks = table(
  'tasks',
  [
    'id',
    'task_scope',
    'title',
    'description',
    'type',
    'target_id',
    'target_category',
    'target_count',
    'reward_soft_currency',
    'presentation_style',
    'tutorial_phase',
    'goal_group',
  ],
  { target_ids: '', reward_hint_ticket: 0 },
  `
tutorial_01 | tutorial | 第一壶热水 | 把水和火放进调饮杯，烧出第一壶热水。 | discover_element | hot_water |  |  | 30 | master_teaching | intro_cooking | basic_discovery
tutorial_02 | tutorial | 泡出红茶 | 用红茶叶和热水泡出一壶红茶。 | discover_element | black_tea |  |  | 40 | master_teaching | intro_cooking | basic_discovery
tutorial_03 | tutorial | 备好牛奶 | 在原料柜里采购牛奶。 | discover_element | milk |  |  | 50 | master_teaching | intro_cooking | basic_discovery
tutorial_04 | tutorial | 第一杯饮品 | 用红茶和牛奶调出第一杯奶茶。 | discover_element | milk_tea |  |  | 100 | master_teaching | first_dish | dish_completion
daily_try_3 | daily | 吧台试手 | 今天在吧台动手调制 3 次，成败都算。 | attempt_recipe |  |  | 3 | 45 | today_menu |  | activity
daily_new_1 | daily | 一点新发现 | 今天解锁 1 种新元素。 | discover_element_count |  |  | 1 | 90 | today_menu |  | discovery
daily_dish_1 | daily | 今日上新品 | 调出并拥有至少 1 款饮品。 | discover_category_count |  | dish | 1 | 110 | today_menu |  | dish_completion
`,
);

export function tasks(world: World): TableRow<'tasks'>[] {
  return [...fixedTasks, ...goals(world)];
}
