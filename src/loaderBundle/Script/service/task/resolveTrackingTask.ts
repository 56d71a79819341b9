import type { TaskTrackingRuleRow } from '../../config/ConfigTypes';
import type { TaskRuntimeState } from './TaskRuntimeState';
import { canFollow, type TaskStanding } from './TaskStanding';
import { enabledByPriority, isInState, namedIn, sortTasks, type TaskComparison } from './taskRules';

/** The rule that only lets the player's own choice hold; it chooses nothing by itself. */
const MANUAL = 'manual_valid';

/** The one task that the bar keeps in sight: the player's choice, else what the first rule with candidates puts first. */
export function resolveTrackingTask(
  standings: readonly TaskStanding[],
  rules: readonly TaskTrackingRuleRow[],
  { manualTrackedTaskId, lastAutoTrackedTaskId }: TaskRuntimeState,
): TaskStanding | null {
  const candidates = standings.filter(canFollow);
  const chosen = candidates.find(({ task }) => task.row.id === manualTrackedTaskId);
  if (chosen) return chosen;
  const isLast = ({ task }: TaskStanding) => task.row.id === lastAutoTrackedTaskId;
  const lastFirst: TaskComparison = (a, b) => Number(isLast(b)) - Number(isLast(a));
  for (const rule of enabledByPriority(rules)) {
    if (rule.progress_state === MANUAL) continue;
    const matching = candidates.filter(matcherOf(rule));
    const sorted = sortTasks(matching, `${rule.sort_rule}|last_auto_stable`, { last_auto_stable: lastFirst });
    if (sorted[0]) return sorted[0];
  }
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
  const most = rule.max_progress_percent || 100;
  return (standing) => {
    const { row } = standing.task;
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
