import { engine } from '@engine';
import type { ConfigLoader } from '../config/ConfigBootstrap';
import { contentOf } from '../config/contentOf';
import { BundleName } from '../resource/BundleName';
import resourceManager from '../resource/ResourceManager';
import type { SceneNavigator } from './BootEntry';

/** Reads the tables of the loader bundle. */
export const configLoader: ConfigLoader = {
  async loadJson(path) {
    const name = path.replace(/\.json$/i, '');
    const { json } = await resourceManager.loadJsonAssetAsync(name, BundleName.LoaderBundle);
    // The game keeps the content itself; an asset still held would be counted once more by every restart.
    resourceManager.releaseStaticAsset(name, 'json', BundleName.LoaderBundle);
    return contentOf(json);
  },
};

export const sceneNavigator: SceneNavigator = {
  preloadScene: (bundle, scene) => resourceManager.preloadScene(scene, bundle),
  async loadScene(bundle, scene) {
    engine.runScene(await resourceManager.loadScene(scene, bundle));
  },
};
