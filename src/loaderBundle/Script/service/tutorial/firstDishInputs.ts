import type { ConfigRuntime } from '../../config/ConfigRuntime';
import { compareInputs } from '../../config/compareInputs';
import { RecipeConfigRepo } from '../../config/RecipeConfigRepo';

/** What the first drink of the tutorial is made of; empty when the tables name none. */
export function resolveFirstDishInputs({ gameplayConfigRepo, elementConfigRepo, recipeConfigRepo }: ConfigRuntime) {
  const isDish = (id: string) => elementConfigRepo.getById(id.trim())?.category === 'dish';
  const task = gameplayConfigRepo
    .getTutorialTasks()
    .find(({ tutorial_phase, target_id }) => tutorial_phase === 'first_dish' && isDish(target_id));
  const [recipe] = task ? recipeConfigRepo.findByResult(task.target_id.trim()) : [];
  return recipe ? RecipeConfigRepo.extractInputs(recipe).map((id) => id.trim()) : [];
}

/** Whether an element may join the slots while only the first drink is to be made. */
export function canAddFirstDishInput(
  config: ConfigRuntime,
  elementId: string,
  selectedIds: readonly string[],
): boolean {
  const inputIds = resolveFirstDishInputs(config);
  return inputIds.length === 0 || compareInputs(inputIds, [...selectedIds, elementId]).extraIndexes.length === 0;
}
