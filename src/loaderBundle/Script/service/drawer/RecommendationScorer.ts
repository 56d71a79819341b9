/*
 * Merges two sources of recommendation, exploration rules and task rules, into one map of scores
 * per situation. The exploration rules and a lookup of tasks are prepared once at construction,
 * while the task rules and the setting for duplicates are read again with each call. A call to
 * `score` builds one context from the state, and the runs for empty and for filled slots share it.
 */
import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { TaskRow } from '../../config/ConfigTypes';
import type { RecipeGraph } from '../../config/RecipeGraph';
import { toTrimmedTexts } from '../../model/records';
import type { ElementTraits } from './ElementTraits';
import { weakenExhausted } from './explorationOrder';
import { type ExplorationRule, parseExplorationRule, scoreForExploration } from './explorationRecommendation';
import { RecommendationContext } from './RecommendationContext';
import { scoreForTasks } from './taskRecommendation';
import type { ViewDataState } from './viewDataKey';

/** The best score of each element that is worth trying; all above 0. */
export type RecommendationScores = ReadonlyMap<string, number>;

/** Scores what is worth trying next, from general exploration and from the player's tasks. */
export class RecommendationScorer {
  private readonly explorationRules: readonly ExplorationRule[];
  private readonly tasks: ReadonlyMap<string, TaskRow>;

  constructor(
    private readonly config: ConfigRuntime,
    private readonly graph: RecipeGraph,
    private readonly elements: ReadonlyMap<string, ElementTraits>,
  ) {
    this.explorationRules = config.recommendationRuleRepo.getAll().map(parseExplorationRule);
    this.tasks = new Map(config.gameplayConfigRepo.getTasks().map((task) => [task.id, task]));
  }

  /** For the elements in the slots, and for empty slots. */
  score(state: ViewDataState): { slotScores: RecommendationScores; emptySlotScores: RecommendationScores } {
    const allowsDuplicates = this.config.gameConfigRepo.isOn('recipe_rules', 'allow_duplicate_inputs');
    const context = new RecommendationContext(state, this.graph, this.elements, allowsDuplicates);
    const selectedIds = toTrimmedTexts(state.selectedInputIds);
    const emptySlotScores = this.scoreFor(context, []);
    // With nothing selected both fields hold the same map object, so a change to one would show in
    // the other.
    return {
      emptySlotScores,
      slotScores: selectedIds.length > 0 ? this.scoreFor(context, selectedIds) : emptySlotScores,
    };
  }

  private scoreFor(context: RecommendationContext, selectedIds: readonly string[]): RecommendationScores {
    const taskRules = this.config.gameplayConfigRepo.getTaskRecommendationRules();
    const scores = scoreForExploration(context, this.explorationRules, selectedIds);
    for (const [id, score] of scoreForTasks(context, taskRules, this.tasks, selectedIds)) {
      // The sources compete instead of adding up: 130 from exploration and 150 from a task give
      // 150.
      scores.set(id, Math.max(scores.get(id) ?? 0, score));
    }
    // The set keeps an id that is listed twice from being weakened twice: 150 becomes 37, not 9.
    // This comes after the merge, so that it reaches the scores of both sources.
    for (const id of new Set(context.state.exhaustedElementIds)) {
      const score = scores.get(id);
      if (score) scores.set(id, weakenExhausted(score));
    }
    return scores;
  }
}
