/*
 * Chooses the task for the tracking bar. The player's choice wins while it can be followed;
 * otherwise the enabled rules are tried by descending priority and the first with a match decides.
 * The task tracked last only breaks ties, which keeps the bar from jumping between equals.
 */
import type { TaskTrackingRuleRow } from '../../config/ConfigTypes';
import type { TaskRuntimeState } from './TaskRuntimeState';
import { canClaim, canFollow, type TaskStanding } from './TaskStanding';
import { compareBy, enabledByPriority, isInState, namedIn, sortTasks, type TaskComparison } from './taskRules';

/** The rule that only lets the player's own choice hold; it chooses nothing by itself. */
const MANUAL = 'manual_valid';

const CLAIMABLE_URGENCY = 900;
const URGENCY_BY_SCOPE: Readonly<Record<string, number>> = { tutorial: 800, goal: 350 };

/**
 * A claimable goal (900) thus precedes an open tutorial task (800), which precedes an open goal
 * (350).
 */
const urgencyOf = (standing: TaskStanding) =>
  canClaim(standing) ? CLAIMABLE_URGENCY : (URGENCY_BY_SCOPE[standing.task.row.task_scope] ?? 0);
const isGoal = ({ task }: TaskStanding) => task.row.task_scope === 'goal';
const byProgress = compareBy('progress_desc');
const byNearestGoal = compareBy(
  'missing_purchase_cost_asc|missing_purchase_count_asc|progress_desc|target_chain_depth_asc|task_order',
);

/** Stands in for a table in which no rule chooses. */
const byBuiltInOrder: TaskComparison = (a, b) =>
  urgencyOf(b) - urgencyOf(a) || (isGoal(a) && isGoal(b) ? byNearestGoal(a, b) : byProgress(a, b));

/** The one task that the bar keeps in sight: the player's choice, else what the first rule with candidates puts first. */
export function resolveTrackingTask(
  standings: readonly TaskStanding[],
  rules: readonly TaskTrackingRuleRow[],
  { manualTrackedTaskId, lastAutoTrackedTaskId }: TaskRuntimeState,
): TaskStanding | null {
  const candidates = standings.filter(canFollow);
  // A choice that is claimed or daily is not among the candidates, so the rules take over.
  const chosen = candidates.find(({ task }) => task.row.id === manualTrackedTaskId);
  if (chosen) return chosen;
  const isLast = ({ task }: TaskStanding) => task.row.id === lastAutoTrackedTaskId;
  const lastFirst: TaskComparison = (a, b) => Number(isLast(b)) - Number(isLast(a));
  // Such a rule has to be left out, because its state fits every unclaimed task and it would
  // choose one by itself.
  const choosingRules = enabledByPriority(rules).filter((rule) => rule.progress_state !== MANUAL);
  if (choosingRules.length === 0) {
    // Sorting in place is fine here, as `filter` made a new array.
    return candidates.sort((a, b) => byBuiltInOrder(a, b) || lastFirst(a, b))[0] ?? null;
  }
  for (const rule of choosingRules) {
    const matching = candidates.filter(matcherOf(rule));
    // The added word comes last, so the previous task wins only where the rule's own words find no
    // difference.
    const sorted = sortTasks(matching, `${rule.sort_rule}|last_auto_stable`, { last_auto_stable: lastFirst });
    if (sorted[0]) return sorted[0];
  }
  // Once there are choosing rules, the built-in order is no fallback: if none matches, the bar
  // stays empty.
  return null;
}

/** What the bar says while it follows no task. */
export function resolveTrackingEmptyText(rules: readonly TaskTrackingRuleRow[]): string {
  return enabledByPriority(rules).find((rule) => rule.empty_text.trim() !== '')?.empty_text ?? '';
}

function matcherOf(rule: TaskTrackingRuleRow): (standing: TaskStanding) => boolean {
  const isScope = namedIn(rule.candidate_scope);
  const isStyle = namedIn(rule.candidate_presentation_style);
  const isType = namedIn(rule.candidate_task_type);
  const isGroup = namedIn(rule.candidate_goal_group);
  // A maximum of 0 stands for no limit, that is 100.
  const most = rule.max_progress_percent || 100;
  return (standing) => {
    const { row } = standing.task;
    // Rounded down, so 2/3 is 66 and passes a maximum of 66; only a complete task reaches 100.
    const percent = Math.floor((standing.current / standing.target) * 100);
    return (
      isScope(row.task_scope) &&
      isStyle(row.presentation_style) &&
      isType(row.type) &&
      isGroup(row.goal_group) &&
      isInState(standing, rule.progress_state) &&
      percent >= rule.min_progress_percent &&
      percent <= most
    );
  };
}
