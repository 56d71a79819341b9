import { engine } from '@engine';
import type { ConfigLoader } from '../config/ConfigBootstrap';
import { contentOf, isWrittenByColumns } from '../config/contentOf';
import { BundleName } from '../resource/BundleName';
import resourceManager from '../resource/ResourceManager';
import type { SceneNavigator } from './BootEntry';

const SHARED_COLUMNS = 'localconfig/shared_columns';

/** Reads the tables of the loader bundle, for one launch. */
export function createConfigLoader(): ConfigLoader {
  let sharedColumns: Promise<object> | undefined;
  return {
    async loadJson(path) {
      const document = await readDocument(path.replace(/\.json$/i, ''));
      if (!isWrittenByColumns(document)) return document;
      sharedColumns ??= readDocument(SHARED_COLUMNS);
      return contentOf(document, (await sharedColumns) as Record<string, unknown[]>);
    },
  };
}

async function readDocument(name: string): Promise<object> {
  const { json } = await resourceManager.loadJsonAssetAsync(name, BundleName.LoaderBundle);
  // The game keeps the content itself; an asset still held would be counted once more by every restart.
  resourceManager.releaseStaticAsset(name, 'json', BundleName.LoaderBundle);
  return json;
}

export const sceneNavigator: SceneNavigator = {
  preloadScene: (bundle, scene) => resourceManager.preloadScene(scene, bundle),
  async loadScene(bundle, scene) {
    engine.runScene(await resourceManager.loadScene(scene, bundle));
  },
};
