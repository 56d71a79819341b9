import { Texts } from '../../common/Texts';

const TIPS: Partial<Record<string, string>> = {
  empty_inputs: Texts.mainScene.mergeFailedEmptyInputs,
  invalid_input: Texts.mainScene.mergeFailedInvalidInput,
  recipe_not_found: Texts.mainScene.mergeFailedRecipeNotFound,
  config_missing: Texts.mainScene.mergeFailedConfigMissing,
};

/** The short tip about a failed merge, for when no card explains it. */
export function resolveMergeFailureTip(reason: string): string {
  return TIPS[reason] ?? Texts.mainScene.mergeFailedConditionNotMet;
}
