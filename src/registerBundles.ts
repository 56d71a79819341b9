import { assets, engine, type Prefab, type Scene } from '@engine';

const prefabs = import.meta.glob<{ default: Prefab }>(['./*/prefab/**/*.ts', '!**/*.test.ts']);
const scenes = import.meta.glob<{ default: () => Scene }>('./*/scene/*.ts');

/**
 * Makes prefabs and scenes known by bundle and path: "gameBundle" and "prefab/set/setDialog" is the file
 * gameBundle/prefab/set/setDialog.ts. Each is fetched when the game first asks for it.
 */
export function registerBundles(): void {
  for (const [file, load] of Object.entries(prefabs)) {
    const { bundle, path } = placeOf(file);
    assets.registerPrefab(bundle, path, load);
  }
  for (const [file, load] of Object.entries(scenes)) {
    const { bundle, path } = placeOf(file);
    engine.registerScene(bundle, path.replace('scene/', ''), async () => (await load()).default());
  }
}

function placeOf(file: string): { bundle: string; path: string } {
  const [, bundle = '', ...path] = file.replace(/\.ts$/, '').split('/');
  return { bundle, path: path.join('/') };
}
