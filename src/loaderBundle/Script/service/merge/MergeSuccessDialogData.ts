import { firstText } from '../../common/firstText';
import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { ElementRow, RecipeRow } from '../../config/ConfigTypes';
import { qualityLevelOf, qualityNameOf } from '../../config/elementQuality';
import { RecipeConfigRepo } from '../../config/RecipeConfigRepo';

/** What the dialog of a drink shows, after a merge and in the collection. */
export interface MergeSuccessDialogData {
  title: string;
  /** One line about the occasion. */
  subtitle?: string;
  result: { id: string; name: string };
  qualityText: string;
  /** 1..4 */
  qualityLevel: number;
  details: string;
  materials: { id: string; name: string }[];
}

/**
 * A drink that has just been made; none without an element or a recipe. A new one is welcomed in the style of its recipe,
 * a known one plainly.
 */
export function createMergeSuccessDialogData(
  config: ConfigRuntime,
  resultId: string,
  isNewDiscovery = true,
): MergeSuccessDialogData | undefined {
  const element = config.elementConfigRepo.getById(resultId.trim());
  const [recipe] = config.recipeConfigRepo.findByResult(resultId.trim());
  if (!element || !recipe) return undefined;
  const styles = config.recipeResultPresentationRepo;
  const style = (isNewDiscovery && styles.getByStyleId(recipe.result_popup_style)) || styles.getDefault();
  const data = describe(config, element, recipe);
  const title = style?.title_template.replaceAll('{name}', data.result.name) ?? data.title;
  return { ...data, title, subtitle: isNewDiscovery ? style?.subtitle_template : undefined };
}

/** A drink in the collection; one without a recipe shows no materials. */
export function createCollectionDialogData(
  config: ConfigRuntime,
  elementId: string,
): MergeSuccessDialogData | undefined {
  const element = config.elementConfigRepo.getById(elementId.trim());
  const [recipe] = config.recipeConfigRepo.findByResult(elementId.trim());
  return element && describe(config, element, recipe);
}

function describe(config: ConfigRuntime, element: ElementRow, recipe: RecipeRow | undefined): MergeSuccessDialogData {
  const name = firstText(element.name, element.id);
  const qualityLevel = qualityLevelOf(element.rarity);
  const materialIds = recipe ? RecipeConfigRepo.extractInputs(recipe).map((id) => id.trim()) : [];
  return {
    title: name,
    result: { id: element.id, name },
    qualityText: qualityNameOf(qualityLevel),
    qualityLevel,
    details: firstText(element.description_text, element.unlock_text, recipe?.success_text, name),
    materials: materialIds.map((id) => ({ id, name: firstText(config.elementConfigRepo.getById(id)?.name, id) })),
  };
}
