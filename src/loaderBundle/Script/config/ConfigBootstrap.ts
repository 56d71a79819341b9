import { AppRuntime } from '../app/AppRuntime';
import { ConfigManager } from './ConfigManager';
import type { ConfigRuntime } from './ConfigRuntime';
import type { TableManifest } from './ConfigTypes';
import { CulinaryEncounterConfigRepo } from './CulinaryEncounterConfigRepo';
import { ElementConfigRepo } from './ElementConfigRepo';
import { ElementUiMetaRepo } from './ElementUiMetaRepo';
import { FoodStreetConfigRepo } from './FoodStreetConfigRepo';
import { GameConfigRepo } from './GameConfigRepo';
import { GameplayConfigRepo } from './GameplayConfigRepo';
import { RecipeConfigRepo } from './RecipeConfigRepo';
import { RecipeResultPresentationRepo } from './RecipeResultPresentationRepo';
import { RecommendationRuleRepo } from './RecommendationRuleRepo';
import { SearchAliasRepo } from './SearchAliasRepo';
import { UiConfigRepo } from './UiConfigRepo';
import { UnlockPresentationRepo } from './UnlockPresentationRepo';

export interface ConfigLoader {
  /** The content of a JSON document, "localconfig/elements.json". */
  loadJson(path: string): Promise<unknown>;
}

const TABLE_FOLDER = 'localconfig/';

/** Loads every table that the manifest names and makes them and their repositories known to the game. */
export async function bootstrapCoreConfigs(loader: ConfigLoader): Promise<ConfigRuntime> {
  const manifest = (await loader.loadJson(`${TABLE_FOLDER}manifest`)) as TableManifest;
  const tables = Object.entries(manifest.tables).map(async ([name, { file }]) => {
    return [name, (await loader.loadJson(TABLE_FOLDER + file)) as object[]] as const;
  });
  const configManager = new ConfigManager(await Promise.all(tables));
  const runtime = createConfigRuntime(configManager);
  ConfigManager.setGlobal(configManager);
  AppRuntime.setConfigRuntime(runtime);
  return runtime;
}

export function createConfigRuntime(configManager: ConfigManager): ConfigRuntime {
  return {
    configManager,
    gameConfigRepo: new GameConfigRepo(configManager),
    gameplayConfigRepo: new GameplayConfigRepo(configManager),
    elementConfigRepo: new ElementConfigRepo(configManager),
    elementUiMetaRepo: new ElementUiMetaRepo(configManager),
    recipeConfigRepo: new RecipeConfigRepo(configManager),
    culinaryEncounterConfigRepo: new CulinaryEncounterConfigRepo(configManager),
    foodStreetConfigRepo: new FoodStreetConfigRepo(configManager),
    recipeResultPresentationRepo: new RecipeResultPresentationRepo(configManager),
    uiConfigRepo: new UiConfigRepo(configManager),
    recommendationRuleRepo: new RecommendationRuleRepo(configManager),
    searchAliasRepo: new SearchAliasRepo(configManager),
    unlockPresentationRepo: new UnlockPresentationRepo(configManager),
  };
}
