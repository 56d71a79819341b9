import { engine } from '@engine';
import type { ConfigLoader } from '../config/ConfigBootstrap';
import { BundleName } from '../resource/BundleName';
import resourceManager from '../resource/ResourceManager';
import type { SceneNavigator } from './BootEntry';

/** Reads the tables of the loader bundle. */
export const configLoader: ConfigLoader = {
  async loadJson(path) {
    const asset = await resourceManager.loadJsonAssetAsync(path.replace(/\.json$/i, ''), BundleName.LoaderBundle);
    return asset.json;
  },
};

export const sceneNavigator: SceneNavigator = {
  preloadScene: (bundle, scene) => resourceManager.preloadScene(scene, bundle),
  async loadScene(bundle, scene) {
    engine.runScene(await resourceManager.loadScene(scene, bundle));
  },
};
