import type { ElementRow, RecipeRow } from '../../config/ConfigTypes';
import type { CulinaryRewardSnapshot } from '../../model/culinaryRecords';
import type { Phase2CraftSettlement } from '../counter/counterSettlement';

/** A successful merge as the features that react to crafting see it. */
export interface MergedCraft {
  resultId: string;
  resultName: string;
  recipeId: string;
  inputIds: readonly string[];
  isNewDiscovery: boolean;
}

/** What the features that react to crafting paid for one merge. A field is absent when its feature paid nothing. */
export interface AfterMergeBonuses extends Phase2CraftSettlement {
  culinaryRewards?: CulinaryRewardSnapshot[];
  foodStreetDiscoveryBonusCoins?: number;
  foodStreetTotalStars?: number;
  fortuneRecraftBonusCoins?: number;
  fortuneDrinkName?: string;
  weatherHotBonusCoins?: number;
}

export interface MergeSuccess extends AfterMergeBonuses {
  ok: true;
  resultId: string;
  resultElement: ElementRow;
  recipe: RecipeRow;
  /** This merge discovered the result for the first time. */
  isNewDiscovery: boolean;
}

export type MergeFailureReason = 'empty_inputs' | 'invalid_input' | 'recipe_not_found' | 'config_missing';

export interface MergeFailure {
  ok: false;
  reason: MergeFailureReason;
}

export type MergeResult = MergeSuccess | MergeFailure;
