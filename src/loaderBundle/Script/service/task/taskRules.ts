import { splitIds } from '../../config/splitIds';
import { canClaim, type TaskStanding } from './TaskStanding';

/** How two tasks follow each other; 0 leaves it to the next comparison. */
export type TaskComparison = (a: TaskStanding, b: TaskStanding) => number;

const SCOPES = ['tutorial', 'daily', 'goal'];

/** Done share in 1/10000, so that rounding decides between close ones. */
const progressScore = ({ current, target }: TaskStanding) => Math.floor((current / target) * 10_000);
const rising =
  (value: (standing: TaskStanding) => number): TaskComparison =>
  (a, b) =>
    value(a) - value(b);

const COMPARISONS: Readonly<Record<string, TaskComparison>> = {
  progress_desc: rising((standing) => -progressScore(standing)),
  missing_purchase_cost_asc: rising((standing) => standing.missingPurchaseCost),
  missing_purchase_count_asc: rising((standing) => standing.missingPurchaseCount),
  target_chain_depth_asc: rising((standing) => standing.targetChainDepth),
  task_order: rising(({ task }) => task.order),
  target_asc: rising(({ target }) => target),
  target_tier_asc: rising(({ target }) => target),
  scope_order: rising(({ task }) => SCOPES.indexOf(task.row.task_scope)),
};

/** Compares by the words of a rule's cell, such as "scope_order|task_order". A word that nobody knows changes nothing. */
export function compareBy(sortRule: string, own: Readonly<Record<string, TaskComparison>> = {}): TaskComparison {
  const comparisons = splitIds(sortRule).flatMap((word) => own[word] ?? COMPARISONS[word] ?? []);
  return (a, b) => {
    for (const compare of comparisons) {
      const difference = compare(a, b);
      if (difference !== 0) return difference;
    }
    return 0;
  };
}

/** Sorts as `compareBy` compares; equal tasks keep their order. */
export function sortTasks(
  standings: readonly TaskStanding[],
  sortRule: string,
  own: Readonly<Record<string, TaskComparison>> = {},
): TaskStanding[] {
  return [...standings].sort(compareBy(sortRule, own));
}

export function enabledByPriority<T extends { enabled: number; priority: number }>(rules: readonly T[]): T[] {
  return rules.filter((rule) => rule.enabled > 0).sort((a, b) => b.priority - a.priority);
}

/** Tells whether a list cell names a value; an empty cell and "any" name all. */
export function namedIn(cell: string): (value: string) => boolean {
  const words = splitIds(cell);
  return words.length === 0 || words.includes('any') ? () => true : (value) => words.includes(value);
}

/** Whether the task stands as a word of the rules says. */
export function isInState(standing: TaskStanding, word: string): boolean {
  const { isComplete, isClaimed, current } = standing;
  switch (word) {
    case 'can_claim':
      return canClaim(standing);
    case 'in_progress':
      return !isComplete && current > 0;
    case 'incomplete':
      return !isComplete;
    case 'manual_valid':
      return !isClaimed;
    default:
      return word === 'any' || word === '';
  }
}
