import type { ElementRow, RecipeRow } from '../../config/ConfigTypes';
import type { CulinaryRewardSnapshot } from '../../model/culinaryRecords';

/** What the features that react to crafting paid for one merge. A field is absent when its feature paid nothing. */
export interface AfterMergeBonuses {
  culinaryRewards?: CulinaryRewardSnapshot[];
  foodStreetDiscoveryBonusCoins?: number;
  foodStreetTotalStars?: number;
  fortuneRecraftBonusCoins?: number;
  fortuneDrinkName?: string;
  weatherHotBonusCoins?: number;
  counterOrderRewardCoins?: number;
  counterOrderNewDiscoveryBonus?: number;
  counterOrderGuestTitle?: string;
  counterOrderTicketReward?: number;
  signatureBonusCoins?: number;
  signatureDrinkTitle?: string;
  flavorBuffCoins?: number;
  flavorBuffTitle?: string;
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
