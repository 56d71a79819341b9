/*
 * Narrows the measured tasks to those on show, in three passes over one growing `visible` set.
 * Tasks of scopes that no enabled rule names enter first, with the player's unclaimed choice;
 * sticky rules then add their candidates without limit, and window rules fill up to their limits
 * in order of priority. The order matters, because each window counts what the earlier passes let
 * in.
 */
import type { TaskVisibilityRuleRow } from '../../config/ConfigTypes';
import { splitIds } from '../../config/splitIds';
import type { TaskSituation } from './TaskSituation';
import type { TaskStanding } from './TaskStanding';
import { enabledByPriority, isInState, namedIn, sortTasks, type TaskComparison } from './taskRules';

/**
 * Reads "unlocked_dish_count >= 12" as the text "12".
 */
const DISH_COUNT_CONDITION = /^unlocked_dish_count\s*>=\s*(\d+)$/;
const ALWAYS_OPEN = ['', 'default', 'task_unlocked'];

/**
 * The few tasks that the player sees at a time. Each rule opens a window of so many tasks; what can be claimed stays in
 * sight beyond that, and so does the task that the player follows.
 */
export function filterVisibleTasks(
  standings: readonly TaskStanding[],
  rules: readonly TaskVisibilityRuleRow[],
  situation: TaskSituation,
): TaskStanding[] {
  const enabled = enabledByPriority(rules);
  // Without an enabled rule nothing is managed, so even claimed tasks are returned.
  if (enabled.length === 0) return [...standings];
  const open = enabled.filter((rule) => isOpen(rule, situation));
  const windows = open.filter((rule) => !isSticky(rule) && isInRange(rule, situation));
  // Taken from the enabled rules, not just the open ones: a rule that is still locked thereby
  // keeps its scope hidden instead of leaving it unmanaged.
  const managedScopes = new Set(enabled.flatMap((rule) => splitIds(rule.candidate_scope)));
  const { manualTrackedTaskId, activeSeasonalTheme } = situation.state;

  const visible = new Set(
    standings.filter(({ task: { row }, isClaimed }) => {
      return !managedScopes.has(row.task_scope) || (row.id === manualTrackedTaskId && !isClaimed);
    }),
  );
  // Tasks that only a sticky rule brought in. They use up no place in a window, whereas the
  // followed task does, even when a sticky rule matches it too.
  const overflow = new Set<TaskStanding>();
  for (const rule of open.filter(isSticky)) {
    for (const standing of standings.filter(candidateTest(rule))) {
      if (!visible.has(standing)) overflow.add(standing);
      visible.add(standing);
    }
  }
  for (const rule of windows) {
    // With a limit of 5, the followed task and two sticky ones in view, `shown` holds 1 and the
    // window still admits 4.
    const shown = [...visible].filter((standing) => !overflow.has(standing)).filter(membershipTest(rule));
    const candidates = standings.filter(candidateTest(rule)).filter((standing) => !visible.has(standing));
    const sorted = sortTasks(candidates, rule.sort_rule, preferences(rule, activeSeasonalTheme));
    // The floor of 0 matters: with a limit of 3 and 5 shown, `slice(0, -2)` would admit all but
    // the last two candidates.
    for (const standing of sorted.slice(0, Math.max(0, rule.visible_limit - shown.length))) visible.add(standing);
  }
  // A rule's sorting decides who gets in, not the order on show; the result keeps the order of
  // `standings`.
  return standings.filter((standing) => visible.has(standing));
}

function isSticky({ rule_id, replacement_policy }: TaskVisibilityRuleRow): boolean {
  return (
    rule_id === 'goal_claimable_sticky' || splitIds(replacement_policy).includes('claimable_sticky_allow_overflow')
  );
}

function isOpen({ unlock_condition }: TaskVisibilityRuleRow, situation: TaskSituation): boolean {
  if (ALWAYS_OPEN.includes(unlock_condition)) return true;
  const { tutorialComplete, tutorialStep013Done, activeSeasonalTheme } = situation.state;
  const clauses = unlock_condition.split('&').map((clause) => clause.trim());
  // All clauses must hold, and one that is not recognised counts as false, so a misspelt condition
  // keeps its rule closed.
  return clauses.filter(Boolean).every((clause) => {
    const dishCount = DISH_COUNT_CONDITION.exec(clause)?.[1];
    // The captured text "0" is truthy, so a condition of ">= 0" is still evaluated here.
    if (dishCount) return situation.countDiscovered('dish') >= Number(dishCount);
    if (clause === 'tutorial_complete') return tutorialComplete;
    if (clause === 'tutorial_step_013_done') return tutorialStep013Done;
    return clause === 'seasonal_event_active' && activeSeasonalTheme !== '';
  });
}

function isInRange(rule: TaskVisibilityRuleRow, situation: TaskSituation): boolean {
  if (rule.progress_metric !== 'unlocked_dish_count') return true;
  const dishCount = situation.countDiscovered('dish');
  const most = Number(rule.max_metric_value);
  // A maximum of 0 means no upper bound: 5 and 0 admit 5 dishes or more, 5 and 9 admit 5 to 9.
  return dishCount >= Number(rule.min_metric_value) && (most === 0 || dishCount <= most);
}

/** Whether a task is one of those that the rule's window is made for. */
function membershipTest(rule: TaskVisibilityRuleRow): (standing: TaskStanding) => boolean {
  const isScope = namedIn(rule.candidate_scope);
  const isStyle = namedIn(rule.candidate_presentation_style);
  return ({ task: { row } }) => isScope(row.task_scope) && isStyle(row.presentation_style);
}

/** Whether the rule may bring a task into view. */
function candidateTest(rule: TaskVisibilityRuleRow): (standing: TaskStanding) => boolean {
  const isMember = membershipTest(rule);
  const states = rule.progress_state.split('|').map((state) => state.trim());
  // An empty cell splits into one empty word, which `isInState` accepts for any task.
  return (standing) => !standing.isClaimed && isMember(standing) && states.some((state) => isInState(standing, state));
}

/** The rule's favourites first, in its order. */
function preferences(rule: TaskVisibilityRuleRow, theme: string): Record<string, TaskComparison> {
  const ids = splitIds(rule.preferred_task_ids);
  const prefixes = splitIds(rule.preferred_task_id_prefix.replaceAll('{active_theme}', theme));
  const rankIn = (list: readonly string[], matches: (id: string, wanted: string) => boolean): TaskComparison => {
    const rank = ({ task }: TaskStanding) => {
      // Unlisted tasks share the rank after the last: with two favourites the ranks are 0, 1 and
      // 2.
      const place = list.findIndex((wanted) => matches(task.row.id, wanted));
      return place === -1 ? list.length : place;
    };
    return (a, b) => rank(a) - rank(b);
  };
  const byPrefix = rankIn(prefixes, (id, prefix) => id.startsWith(prefix));
  return {
    preferred_ids: rankIn(ids, (id, wanted) => id === wanted),
    preferred_prefix: byPrefix,
    active_theme: byPrefix,
  };
}
