import { assets, engine, type Prefab } from '@engine';
import accountLogin from './loaderBundle/prefab/accountLogin';
import firstNode from './loaderBundle/prefab/firstNode';
import buildStartScene from './resources/scene/start';

/**
 * Makes scenes and prefabs known by bundle and path: "gameBundle" and "prefab/set/setDialog" is the file
 * gameBundle/prefab/set/setDialog.ts. The first screens come in one piece with the engine, the main bundle's code when
 * that bundle is opened.
 */
export function registerBundles(): void {
  engine.registerScene('resources', 'start', buildStartScene);
  assets.addBuiltIn('loaderBundle', { 'prefab/firstNode': firstNode, 'prefab/accountLogin': accountLogin });
  const gameCode = () => import('./gameBundle/contents');
  engine.registerScene('gameBundle', 'main', async () => (await gameCode()).buildMainScene());
  assets.registerPrefabs('gameBundle', async () => byPath((await gameCode()).prefabs));
}

/** "./prefab/set/setDialog.ts" becomes "prefab/set/setDialog". */
function byPath(files: Record<string, Prefab>): Record<string, Prefab> {
  return Object.fromEntries(Object.entries(files).map(([file, prefab]) => [file.replace(/^\.\/|\.ts$/g, ''), prefab]));
}
