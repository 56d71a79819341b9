/*
 * Turns a task row and the player's situation into a pair of whole numbers. The task type picks
 * the source, either discovered elements or a counter; daily tasks read the counters of the day,
 * others those since the first day.
 */
import type { TaskSituation } from './TaskSituation';
import type { TaskDefinition } from './TaskStanding';

/** How much of a task is done; `current` never passes `target`. */
export function measureTask(task: TaskDefinition, situation: TaskSituation): { current: number; target: number } {
  // At least 1, so that progress can be divided by it.
  const target = Math.max(1, targetCount(task));
  if (situation.precompletedGoalIds.has(task.row.id)) return { current: target, target };
  // A counter of 5 against a target of 3 gives 3/3.
  return { current: Math.min(target, Math.floor(countDone(task, situation))), target };
}

function targetCount({ row, targetIds }: TaskDefinition): number {
  if (row.type === 'discover_element') return 1;
  return row.type === 'discover_specific_elements' ? targetIds.length : Math.floor(Number(row.target_count));
}

function countDone(task: TaskDefinition, situation: TaskSituation): number {
  const { row, targetIds } = task;
  const { state, discovered } = situation;
  const isDaily = row.task_scope === 'daily';
  const count = (name: string) => (isDaily ? state.dailyCounters : state.counters)[name] ?? 0;
  switch (row.type) {
    case 'discover_element':
    case 'discover_specific_elements':
      return targetIds.filter((id) => discovered.has(id)).length;
    case 'discover_category_count':
      return situation.countDiscovered(row.target_category);
    case 'attempt_recipe':
      return count('attempt_recipe_count');
    case 'discover_element_count': {
      const orders = situation.acceptsOrders(task) ? state.adaptiveOrderCountToday : 0;
      // Takes the larger source, not the sum: a daily task with no discovery and one accepted
      // order stands at 1.
      return Math.max(count('first_unlock_count'), isDaily ? orders : state.newElementIds.length);
    }
    case 'cook_known_dish_count':
      // Outside the daily scope successful recipes count as well: 2 and 5 give 5.
      return Math.max(count('cook_known_dish_count'), isDaily ? 0 : count('success_recipe_count'));
    default:
      return count(row.type);
  }
}
