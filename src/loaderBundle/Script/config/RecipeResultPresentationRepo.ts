import type { ConfigManager } from './ConfigManager';
import type { RecipeResultPresentationRow } from './ConfigTypes';

/** How a merge result is presented, by the style its recipe names. */
export class RecipeResultPresentationRepo {
  private readonly styles: readonly RecipeResultPresentationRow[];

  constructor(manager: ConfigManager) {
    this.styles = manager.getTable('recipe_result_presentation');
  }

  getByStyleId(styleId: string): RecipeResultPresentationRow | undefined {
    return this.styles.find((style) => style.style_id === styleId);
  }

  /** The plainest style. */
  getDefault(): RecipeResultPresentationRow | undefined {
    return this.getByStyleId('normal') ?? this.styles[0];
  }
}
