/*
 * Takes one snapshot of the player's state and derives from it, once in the constructor, the sets
 * and category counts that the task rules query. Later discoveries do not reach it, so a changed
 * state needs a new instance.
 */
import type { ElementConfigRepo } from '../../config/ElementConfigRepo';
import type { RecipeGraph } from '../../config/RecipeGraph';
import { SMALLEST_RECIPE } from '../../config/recipeSize';
import type { TaskRuntimeState } from './TaskRuntimeState';
import type { TaskDefinition } from './TaskStanding';

const NEW_ELEMENT_TASK = 'daily_new_1';

/** The player's state together with what the tasks read out of it. */
export class TaskSituation {
  readonly discovered: ReadonlySet<string>;
  readonly claimedTaskIds: ReadonlySet<string>;
  readonly precompletedGoalIds: ReadonlySet<string>;
  private readonly countByCategory = new Map<string, number>();

  constructor(
    readonly state: TaskRuntimeState,
    elements: ElementConfigRepo,
    private readonly recipes: RecipeGraph,
  ) {
    // The two lists may overlap; the set counts such an element once in the category counts.
    this.discovered = new Set([...state.discoveredIds, ...state.newElementIds]);
    this.claimedTaskIds = new Set(state.claimedTaskIds);
    this.precompletedGoalIds = new Set(state.precompletedGoalIds);
    for (const id of this.discovered) {
      const category = elements.getById(id)?.category;
      // An id without an element row or category stays in `discovered` but adds to no category.
      if (category) this.countByCategory.set(category, this.countDiscovered(category) + 1);
    }
  }

  countDiscovered(category: string): number {
    return this.countByCategory.get(category) ?? 0;
  }

  /** With nothing new to mix for free, the day's discovery may also be an order served. */
  acceptsOrders({ row }: TaskDefinition): boolean {
    return row.id === NEW_ELEMENT_TASK && !this.hasFreeNewRecipe();
  }

  /**
   * `every` also holds for an empty input list, so the size test must stand beside it.
   */
  private hasFreeNewRecipe(): boolean {
    return this.recipes.recipes.some(
      ({ resultId, inputIds }) =>
        !this.discovered.has(resultId) &&
        inputIds.length >= SMALLEST_RECIPE &&
        inputIds.every((id) => this.discovered.has(id)),
    );
  }
}
