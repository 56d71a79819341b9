import type { Asset } from './Asset';
import type { AssetKind, BundleSource } from './AssetLoader';
import { loadWithTimeout } from './loadWithTimeout';
import type { Prefab } from './Prefab';

/** A named package of assets. */
export interface AssetBundle {
  readonly name: string;
  readonly base: string;
  readonly version: string;
  /** The path has no ending. Rejects when the asset is missing, or after 20 s without a byte. */
  load(path: string, kind: AssetKind): Promise<Asset>;
  has(path: string, kind: AssetKind): boolean;
  /** Frees the asset unless somebody counts on it. */
  release(path: string, kind: AssetKind): void;
}

export type PrefabLoader = () => Promise<{ default: Prefab }>;

/** Keeps each living asset once and shares loads that are under way. */
export class Bundle implements AssetBundle {
  private readonly loaded = new Map<string, Asset>();
  private readonly loading = new Map<string, Promise<Asset>>();

  constructor(
    readonly name: string,
    readonly base: string,
    readonly version: string,
    private readonly source: BundleSource,
    private readonly prefabs: ReadonlyMap<string, PrefabLoader>,
  ) {}

  load(path: string, kind: AssetKind): Promise<Asset> {
    const key = `${kind}:${path}`;
    const present = this.loaded.get(key);
    if (present?.isValid) return Promise.resolve(present);
    const underWay = this.loading.get(key);
    if (underWay) return underWay;
    const load = this.fetch(path, kind).then((asset) => {
      this.keepWhileAlive(key, asset);
      return asset;
    });
    this.loading.set(key, load);
    const end = () => this.loading.delete(key);
    load.then(end, end);
    return load;
  }

  has(path: string, kind: AssetKind): boolean {
    return kind === 'prefab' ? this.prefabs.has(`${this.name}/${path}`) : this.source.has(path, kind);
  }

  release(path: string, kind: AssetKind): void {
    const asset = this.loaded.get(`${kind}:${path}`);
    if (asset?.refCount === 0) asset.destroy();
  }

  private keepWhileAlive(key: string, asset: Asset): void {
    this.loaded.set(key, asset);
    const { onRelease } = asset;
    asset.onRelease = () => {
      if (this.loaded.get(key) === asset) this.loaded.delete(key);
      onRelease?.();
    };
  }

  private fetch(path: string, kind: AssetKind): Promise<Asset> {
    const what = `${kind} "${path}" of bundle "${this.name}"`;
    const discard = (late: Asset) => late.destroy();
    if (kind !== 'prefab') return loadWithTimeout(what, (heard) => this.source.load(path, kind, heard), discard);
    const importPrefab = this.prefabs.get(`${this.name}/${path}`);
    if (!importPrefab) return Promise.reject(new Error(`There is no ${what}`));
    // The module's prefab lives as long as the program; what is counted and freed is a copy.
    return loadWithTimeout(what, () => importPrefab().then((module) => module.default.copy()), discard);
  }
}
