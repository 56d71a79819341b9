import type { AssetLoader, BundleSource } from './AssetLoader';
import { type AssetBundle, Bundle, type PrefabLoader } from './Bundle';
import { loadCode } from './loadCode';
import { loadWithTimeout } from './loadWithTimeout';
import type { Prefab } from './Prefab';

/** By path. */
type Prefabs = Readonly<Record<string, Prefab>>;

const nowhere: AssetLoader = {
  openBundle: (name) => Promise.reject(new Error(`No asset loader is installed; bundle "${name}" cannot be opened`)),
};

/** All bundles of the running program. "resources" is there from the start. */
class Assets {
  /** Imports of prefabs under way. */
  readonly importing = new Set<Promise<unknown>>();
  private loader = nowhere;
  private readonly bundles = new Map<string, Bundle>();
  private readonly prefabs = new Map<string, PrefabLoader>();
  private readonly bundlePrefabs = new Map<string, () => Promise<Prefabs>>();
  private readonly builtIn = new Set<string>();

  constructor() {
    this.addBuiltIn('resources', {});
  }

  /** Where bundles come from. Bundles that were open before are forgotten. */
  installLoader(loader: AssetLoader): void {
    this.loader = loader;
    this.bundles.clear();
    for (const name of this.builtIn) this.openBuiltIn(name);
  }

  /** `base` is the address of the bundle's folder; left out, the one shipped with the game is meant. */
  async loadBundle(name: string, options: { base?: string; version?: string } = {}): Promise<AssetBundle> {
    const present = this.bundles.get(name);
    if (present) return present;
    const { base = name, version = '' } = options;
    const [source] = await Promise.all([
      loadWithTimeout(`Bundle "${name}"`, (heard) => this.loader.openBundle(name, base, version, heard)),
      this.importPrefabs(name),
    ]);
    const bundle = this.bundles.get(name) ?? new Bundle(name, base, version, source, this.prefabs);
    this.bundles.set(name, bundle);
    return bundle;
  }

  getBundle(name: string): AssetBundle | null {
    return this.bundles.get(name) ?? null;
  }

  /**
   * A bundle whose prefabs come with the engine itself. It is open from the start; the list of its files is fetched when
   * the first of them is asked for.
   */
  addBuiltIn(name: string, prefabs: Prefabs): void {
    for (const [path, prefab] of Object.entries(prefabs)) this.addPrefab(name, path, prefab);
    this.builtIn.add(name);
    this.openBuiltIn(name);
  }

  /** Prefabs are code: this one is imported when it is first loaded. */
  registerPrefab(bundle: string, path: string, load: PrefabLoader): void {
    this.prefabs.set(`${bundle}/${path}`, () => this.watchImport(load()));
  }

  /** All prefabs of a bundle, imported when it is opened. Those registered one by one afterwards go before them. */
  registerPrefabs(bundle: string, load: () => Promise<Prefabs>): void {
    for (const key of this.prefabs.keys()) if (key.startsWith(`${bundle}/`)) this.prefabs.delete(key);
    this.bundlePrefabs.set(bundle, load);
  }

  private async importPrefabs(bundle: string): Promise<void> {
    const load = this.bundlePrefabs.get(bundle);
    if (!load) return;
    const prefabs = await loadCode(bundle, () => this.watchImport(load()));
    for (const [path, prefab] of Object.entries(prefabs)) {
      if (!this.prefabs.has(`${bundle}/${path}`)) this.addPrefab(bundle, path, prefab);
    }
  }

  private addPrefab(bundle: string, path: string, prefab: Prefab): void {
    this.prefabs.set(`${bundle}/${path}`, async () => ({ default: prefab }));
  }

  private watchImport<T>(module: Promise<T>): Promise<T> {
    const end = () => this.importing.delete(module);
    this.importing.add(module);
    module.then(end, end);
    return module;
  }

  private openBuiltIn(name: string): void {
    let source: BundleSource | null = null;
    const later: BundleSource = {
      has: (path, kind) => source?.has(path, kind) ?? false,
      load: async (path, kind, heard) => {
        source ??= await this.loader.openBundle(name, name, '', heard);
        return source.load(path, kind, heard);
      },
    };
    this.bundles.set(name, new Bundle(name, name, '', later, this.prefabs));
  }
}

export const assets = new Assets();
