import type { ConfigManager } from './ConfigManager';
import type { CulinaryEncounterConfigRepo } from './CulinaryEncounterConfigRepo';
import type { ElementConfigRepo } from './ElementConfigRepo';
import type { ElementUiMetaRepo } from './ElementUiMetaRepo';
import type { FoodStreetConfigRepo } from './FoodStreetConfigRepo';
import type { GameConfigRepo } from './GameConfigRepo';
import type { GameplayConfigRepo } from './GameplayConfigRepo';
import type { RecipeConfigRepo } from './RecipeConfigRepo';
import type { RecipeResultPresentationRepo } from './RecipeResultPresentationRepo';
import type { RecommendationRuleRepo } from './RecommendationRuleRepo';
import type { SearchAliasRepo } from './SearchAliasRepo';
import type { UiConfigRepo } from './UiConfigRepo';
import type { UnlockPresentationRepo } from './UnlockPresentationRepo';

/** The data tables of this run and the repositories over them. */
export interface ConfigRuntime {
  configManager: ConfigManager;
  gameConfigRepo: GameConfigRepo;
  gameplayConfigRepo: GameplayConfigRepo;
  elementConfigRepo: ElementConfigRepo;
  elementUiMetaRepo: ElementUiMetaRepo;
  recipeConfigRepo: RecipeConfigRepo;
  culinaryEncounterConfigRepo: CulinaryEncounterConfigRepo;
  foodStreetConfigRepo: FoodStreetConfigRepo;
  recipeResultPresentationRepo: RecipeResultPresentationRepo;
  uiConfigRepo: UiConfigRepo;
  recommendationRuleRepo: RecommendationRuleRepo;
  searchAliasRepo: SearchAliasRepo;
  unlockPresentationRepo: UnlockPresentationRepo;
}
