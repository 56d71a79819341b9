import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { ElementRow, RecipeRow } from '../../config/ConfigTypes';
import type { GameDataManager } from '../../data/GameDataManager';
import { settlePlayerChange } from '../../data/settlePlayerChange';
import type { EventBus } from '../../event/EventManager';
import { GameEvent } from '../../event/GameEvent';
import { toTrimmedTexts } from '../../model/records';
import { noteNewElement } from '../element/noteNewElement';
import { findPrecompletedGoalIds } from '../task/precompletedGoals';
import type { MergeFailure, MergeFailureReason, MergeResult, MergeSuccess } from './MergeResult';
import { RecipeQueryService } from './RecipeQueryService';

/** Judges the elements in the slots against the recipes and records the outcome in the player's data. */
export class MergeService {
  private readonly recipeQuery: RecipeQueryService;

  /** `prepareDailyState` moves the daily counters to today; it must not throw. */
  constructor(
    private readonly config: ConfigRuntime,
    private readonly data: GameDataManager,
    private readonly events: EventBus,
    private readonly prepareDailyState: () => void,
  ) {
    this.recipeQuery = new RecipeQueryService(config.recipeConfigRepo);
  }

  /** Refusals are answers; an error means that the outcome could not be saved and nothing has changed. */
  merge(elementIds: readonly string[]): MergeResult {
    const inputs = toTrimmedTexts(elementIds);
    if (inputs.length === 0) return this.refuse('empty_inputs', elementIds);
    if (!inputs.every((id) => this.canUse(id))) return this.refuse('invalid_input', elementIds);
    const recipe = this.recipeQuery.findRecipe(inputs);
    if (!recipe) return this.recordFailure(elementIds);
    const resultElement = this.config.elementConfigRepo.getById(recipe.result.trim());
    if (!resultElement) return this.refuse('config_missing', elementIds);
    return this.recordSuccess(inputs, recipe, resultElement);
  }

  private canUse(elementId: string): boolean {
    return this.config.elementConfigRepo.getById(elementId) !== undefined && this.data.discoveryModel.has(elementId);
  }

  private recordSuccess(inputs: readonly string[], recipe: RecipeRow, resultElement: ElementRow): MergeSuccess {
    const { playerStateModel: player, discoveryModel } = this.data;
    const resultId = resultElement.id;
    this.prepareDailyState();
    const isNewDiscovery = settlePlayerChange(
      this.data,
      () => {
        const isNew = discoveryModel.markDiscovered(resultId);
        player.markRecipeDiscovered(recipe.id);
        for (const id of inputs) player.recordElementUsed(id);
        player.countAction('attempt_recipe_count');
        player.countAction('success_recipe_count');
        if (isNew) {
          noteNewElement(this.config, this.data, resultId);
        } else if (resultElement.category === 'dish') {
          player.countAction('cook_known_dish_count');
        }
        for (const id of findPrecompletedGoalIds(this.config, this.data, resultId)) player.markPrecompletedGoal(id);
        return isNew;
      },
      () => this.data.savePlayerStateAndDiscovery(),
    );
    return { ok: true, resultId, resultElement, recipe, isNewDiscovery };
  }

  private recordFailure(elementIds: readonly string[]): MergeFailure {
    this.prepareDailyState();
    const failCount = settlePlayerChange(
      this.data,
      () => {
        this.data.playerStateModel.countAction('attempt_recipe_count');
        return this.data.playerStateModel.recordFailedMerge(elementIds);
      },
      () => this.data.savePlayerState(),
    );
    const failHintGroup = this.recipeQuery.findClosestFailureRecipe(elementIds)?.fail_hint_group ?? '';
    return this.refuse('recipe_not_found', elementIds, failCount, failHintGroup);
  }

  private refuse(
    reason: MergeFailureReason,
    inputs: readonly string[],
    failCount = 0,
    failHintGroup = '',
  ): MergeFailure {
    this.events.emit(GameEvent.MERGE_FAILED, { reason, inputs: [...inputs], failCount, failHintGroup });
    return { ok: false, reason };
  }
}
