import type { Row, World } from '../generator/World.ts';
import { collectionCategoryRewards } from './collectionCategoryRewards.ts';
import { culinaryEffects } from './culinaryEffects.ts';
import { culinaryEncounters } from './culinaryEncounters.ts';
import { culinaryEventOptions } from './culinaryEventOptions.ts';
import { culinaryWheelRewards } from './culinaryWheelRewards.ts';
import {
  recommendationRules,
  sortingModes,
  uiCategoryTabs,
  uiFilterChips,
  uiQuickBarRules,
  unlockPresentation,
} from './drawerRules.ts';
import { adRewardRules, currencies, currencyPurchaseRules } from './economy.ts';
import {
  foodStreetDishValues,
  foodStreetProjectLevels,
  foodStreetProjects,
  foodStreetShopLevelAssets,
  foodStreetShopLevels,
  foodStreetShops,
} from './foodStreet.ts';
import {
  foodStreetBanquetCategories,
  foodStreetBanquetDimensions,
  foodStreetBanquetRatings,
  foodStreetBanquetTemplates,
} from './foodStreetParties.ts';
import { foodStreetSynergies } from './foodStreetSynergies.ts';
import { gameConfig } from './gameConfig.ts';
import { failedAttemptRules, failHintGroups, hintRules, hintTexts, lockedElementHintRules } from './hints.ts';
import { recipeResultPresentation } from './recipeResultPresentation.ts';
import { rewardTables } from './rewardTables.ts';
import {
  taskPresentationStyles,
  taskRecommendationRules,
  taskTrackingRules,
  taskVisibilityRules,
} from './taskRules.ts';
import { tasks } from './tasks.ts';
import { tutorialSteps, tutorialUnlocks } from './tutorial.ts';

/** The 40 tables of rules, numbers and texts; the manifest, made last, is the 41st. */
export function ruleTables(world: World) {
  return {
    game_config: gameConfig,
    collection_category_rewards: collectionCategoryRewards,
    culinary_encounters: culinaryEncounters,
    culinary_event_options: culinaryEventOptions,
    culinary_effects: culinaryEffects,
    culinary_wheel_rewards: culinaryWheelRewards,
    recipe_result_presentation: recipeResultPresentation,
    tasks: tasks(world),
    task_presentation_styles: taskPresentationStyles,
    task_tracking_rules: taskTrackingRules,
    task_visibility_rules: taskVisibilityRules(world.dishes.length),
    task_recommendation_rules: taskRecommendationRules,
    ui_category_tabs: uiCategoryTabs,
    ui_filter_chips: uiFilterChips,
    ui_quick_bar_rules: uiQuickBarRules,
    sorting_modes: sortingModes,
    recommendation_rules: recommendationRules,
    unlock_presentation: unlockPresentation,
    tutorial_steps: tutorialSteps,
    tutorial_unlocks: tutorialUnlocks,
    hint_rules: hintRules,
    locked_element_hint_rules: lockedElementHintRules,
    hint_texts: hintTexts,
    fail_hint_groups: failHintGroups,
    failed_attempt_rules: failedAttemptRules,
    currencies,
    ad_reward_rules: adRewardRules,
    currency_purchase_rules: currencyPurchaseRules,
    reward_tables: rewardTables(world.volumes),
    food_street_shops: foodStreetShops,
    food_street_shop_levels: foodStreetShopLevels,
    food_street_shop_level_assets: foodStreetShopLevelAssets,
    food_street_projects: foodStreetProjects,
    food_street_project_levels: foodStreetProjectLevels,
    food_street_dish_values: foodStreetDishValues,
    food_street_synergies: foodStreetSynergies,
    food_street_banquet_templates: foodStreetBanquetTemplates,
    food_street_banquet_dimensions: foodStreetBanquetDimensions,
    food_street_banquet_categories: foodStreetBanquetCategories,
    food_street_banquet_ratings: foodStreetBanquetRatings,
  } satisfies Record<string, Row[]>;
}
