import {
  type Asset,
  type AssetBundle,
  type AssetKind,
  type AudioClip,
  assets,
  engine,
  type FlipBookData,
  type GameNode,
  type JsonAsset,
  type Prefab,
  type Scene,
  type SpriteAtlas,
  type SpriteFrame,
} from '@engine';
import { BundleName, isRegisteredBundle } from './BundleName';

export interface BundleLoadInfo {
  loadUrl: string;
  version?: string;
}

interface AssetByKind {
  prefab: Prefab;
  spriteFrame: SpriteFrame;
  atlas: SpriteAtlas;
  flipBook: FlipBookData;
  audio: AudioClip;
  json: JsonAsset;
}

type LoadableKind = keyof AssetByKind;

interface CountedAsset {
  asset: Asset;
  count: number;
}

/** What one node keeps alive. */
interface ResourceRecord {
  assets: Map<string, CountedAsset>;
  released: boolean;
}

/**
 * The one place that loads bundles and their assets and decides who keeps an asset alive: the node it was loaded for,
 * until `destroyPrefab` of that node, or the whole game for sounds and tables.
 */
export class ResourceManager {
  private static instance: ResourceManager | null = null;

  private readonly loadInfo = new Map<BundleName, BundleLoadInfo>();
  private readonly pendingBundles = new Map<BundleName, Promise<AssetBundle>>();
  private readonly pendingAssets = new Map<string, Promise<Asset>>();
  private readonly staticAssets = new Map<string, CountedAsset>();
  private readonly prefabSources = new WeakMap<Prefab, string>();
  private readonly records = new WeakMap<GameNode, ResourceRecord>();

  constructor() {
    this.resetBundleLoadUrls();
  }

  static getInstance(): ResourceManager {
    ResourceManager.instance ??= new ResourceManager();
    return ResourceManager.instance;
  }

  /** The assets that belong to the whole game, in the order of their first load. */
  get staticResList(): Asset[] {
    return [...this.staticAssets.values()].map(({ asset }) => asset);
  }

  // ---------- bundles and scenes ----------

  /** Lets a channel serve a bundle from elsewhere. Possible until the bundle is first used. */
  setBundleLoadUrl(bundle: string, url: string, version: string): void {
    const name = registered(bundle);
    if (name === BundleName.LoaderBundle) throw new Error('loaderBundle 不支持运行时配置加载地址');
    const loadUrl = url.trim().replace(/\/+$/, '');
    const trimmedVersion = version.trim();
    if (!loadUrl) throw new Error(`bundle 加载地址为空: ${name}`);
    if (!trimmedVersion) throw new Error(`bundle 版本为空: ${name}`);
    const current = this.getBundleLoadInfo(name);
    // A restart inside the running process configures the channel again, after its bundles were loaded.
    if (current.loadUrl === loadUrl && current.version === trimmedVersion) return;
    if (this.pendingBundles.has(name) || assets.getBundle(name)) {
      throw new Error(`bundle 已开始加载，不能修改地址: ${name}`);
    }
    this.loadInfo.set(name, { loadUrl, version: trimmedVersion });
  }

  getBundleLoadInfo(bundle: string): BundleLoadInfo {
    return { ...this.loadInfo.get(registered(bundle))! };
  }

  resetBundleLoadUrls(): void {
    for (const name of Object.values(BundleName)) this.loadInfo.set(name, { loadUrl: name });
  }

  async ensureBundle(bundle: string): Promise<AssetBundle> {
    const name = registered(bundle);
    const loaded = assets.getBundle(name);
    if (loaded) return loaded;
    return shared(this.pendingBundles, name, () => {
      const { loadUrl, version } = this.getBundleLoadInfo(name);
      engine.log.info('loadBundleByName', name, { loadUrl, version });
      const options = { ...(loadUrl === name ? {} : { base: loadUrl }), ...(version ? { version } : {}) };
      return assets.loadBundle(name, options).catch(raiseLoadError('loadBundle', name));
    });
  }

  async preloadBundle(bundle: string): Promise<void> {
    await this.ensureBundle(bundle);
  }

  async preloadScene(scene: string, bundle: string): Promise<void> {
    await this.ensureBundle(bundle);
    await engine.preloadScene(bundle, scene).catch(raiseLoadError('preloadScene', scene));
  }

  /** Loads a scene without running it. */
  async loadScene(scene: string, bundle: string, onProgress?: (ratio: number) => void): Promise<Scene> {
    await this.ensureBundle(bundle);
    const loaded = await engine.loadScene(bundle, scene).catch(raiseLoadError('loadScene', scene));
    onProgress?.(1);
    return loaded;
  }

  // ---------- assets that a node keeps alive ----------

  async loadAssetAsync<K extends LoadableKind>(
    path: string,
    kind: K,
    owner: GameNode,
    bundle: string,
  ): Promise<AssetByKind[K]> {
    requirePath(path);
    if (!owner?.isValid) throw new Error('资源归属节点无效');
    const record = this.recordOf(owner);
    const asset = await this.loadRawAssetAsync(path, kind, bundle);
    if (!owner.isValid || record.released) {
      // Lets the engine free it, unless somebody else wants it.
      asset.addRef().decRef();
      throw new Error(`资源归属节点已失效: ${path}`);
    }
    count(record.assets, assetKey(bundle, path, kind), asset);
    return asset;
  }

  loadSpriteFrameAsync(path: string, owner: GameNode, bundle: string = BundleName.GameBundle): Promise<SpriteFrame> {
    return this.loadAssetAsync(path, 'spriteFrame', owner, bundle);
  }

  loadSpriteAtlasAsync(path: string, owner: GameNode, bundle: string = BundleName.GameBundle): Promise<SpriteAtlas> {
    return this.loadAssetAsync(path, 'atlas', owner, bundle);
  }

  /** Clips of an animated picture. */
  loadSpineAsync(path: string, owner: GameNode, bundle: string = BundleName.GameBundle): Promise<FlipBookData> {
    return this.loadAssetAsync(path, 'flipBook', owner, bundle);
  }

  /** For paths from the data tables, which may carry backslashes and an ending. */
  loadSpriteFrameByPathAsync(path: string, owner: GameNode, bundle?: string): Promise<SpriteFrame> {
    return this.loadSpriteFrameAsync(normalizePicturePath(path), owner, bundle);
  }

  loadSpriteFrame(
    path: string,
    onLoaded: (frame: SpriteFrame) => void,
    owner: GameNode,
    onError?: (error: unknown) => void,
    bundle: string = BundleName.GameBundle,
  ): void {
    this.loadSpriteFrameAsync(path, owner, bundle)
      .then(onLoaded)
      .catch((error) => {
        engine.log.warn('loadSpriteFrame 资源加载失败', error);
        onError?.(error);
      });
  }

  /** Drops every count that the owner holds on one asset. */
  releasePrefabAsset(path: string, kind: LoadableKind, owner: GameNode, bundle: string): void {
    const held = this.records.get(owner)?.assets;
    const key = assetKey(bundle, path, kind);
    const entry = held?.get(key);
    if (!held || !entry) return;
    held.delete(key);
    release(entry);
  }

  /** Releases everything that was loaded for the node. Loads still on their way for it then fail. */
  destroyPrefab(node: GameNode): void {
    const record = this.records.get(node);
    if (!record) return;
    this.records.delete(node);
    record.released = true;
    for (const entry of record.assets.values()) release(entry);
    record.assets.clear();
  }

  // ---------- prefabs ----------

  async loadPrefabAssetAsync(path: string, bundle: string = BundleName.GameBundle): Promise<Prefab> {
    const prefab = await this.loadRawAssetAsync(path, 'prefab', bundle);
    this.prefabSources.set(prefab, assetKey(bundle, path, 'prefab'));
    return prefab;
  }

  /** Makes a node that keeps its prefab alive. */
  instantiatePrefab(prefab: Prefab): GameNode {
    if (!prefab) throw new Error('Prefab 资源为空');
    prefab.addRef();
    let node: GameNode;
    try {
      node = prefab.instantiate();
      if (!node?.isValid) throw new Error('no valid node');
    } catch (error) {
      prefab.decRef();
      throw loadError('instantiatePrefab', prefab.name || 'Prefab', error);
    }
    const key = this.prefabSources.get(prefab) ?? assetKey(BundleName.GameBundle, prefab.uuid || prefab.name, 'prefab');
    this.recordOf(node).assets.set(key, { asset: prefab, count: 1 });
    return node;
  }

  async loadPrefab(path: string, bundle: string = BundleName.GameBundle): Promise<GameNode> {
    return this.instantiatePrefab(await this.loadPrefabAssetAsync(path, bundle));
  }

  // ---------- assets of the whole game ----------

  async loadStaticAssetAsync<K extends LoadableKind>(path: string, kind: K, bundle: string): Promise<AssetByKind[K]> {
    const asset = await this.loadRawAssetAsync(path, kind, bundle);
    count(this.staticAssets, assetKey(bundle, path, kind), asset);
    return asset;
  }

  loadSoundAsync(path: string, bundle: string = BundleName.AudioBundle): Promise<AudioClip> {
    return this.loadStaticAssetAsync(path, 'audio', bundle);
  }

  loadJsonAssetAsync(path: string, bundle: string): Promise<JsonAsset> {
    return this.loadStaticAssetAsync(path, 'json', bundle);
  }

  releaseStaticAsset(path: string, kind: LoadableKind, bundle: string): void {
    const key = assetKey(bundle, path, kind);
    const entry = this.staticAssets.get(key);
    if (!entry) return;
    entry.count--;
    entry.asset.decRef();
    if (entry.count === 0) this.staticAssets.delete(key);
  }

  releaseAllStaticAssets(): void {
    for (const entry of this.staticAssets.values()) release(entry);
    this.staticAssets.clear();
  }

  /** Loads an asset that nobody keeps alive yet. */
  async loadRawAssetAsync<K extends LoadableKind>(path: string, kind: K, bundle: string): Promise<AssetByKind[K]> {
    requirePath(path);
    const loaded = await this.ensureBundle(bundle);
    const asset = await shared(this.pendingAssets, assetKey(bundle, path, kind), () =>
      loaded.load(path, kind).catch(raiseLoadError('loadAsset', path)),
    );
    return asset as AssetByKind[K];
  }

  private recordOf(node: GameNode): ResourceRecord {
    let record = this.records.get(node);
    if (!record) {
      record = { assets: new Map(), released: false };
      this.records.set(node, record);
    }
    return record;
  }
}

/** "a\b.PNG" and "a/b" are the same picture. */
export function normalizePicturePath(path: string): string {
  return path
    .trim()
    .replaceAll('\\', '/')
    .replace(/\.png$/i, '');
}

function registered(bundle: string): BundleName {
  if (!isRegisteredBundle(bundle)) throw new Error(`bundle 未注册: ${bundle}`);
  return bundle;
}

function requirePath(path: string): void {
  if (!path?.trim()) throw new Error('资源路径为空');
}

const assetKey = (bundle: string, path: string, kind: AssetKind) => `${bundle}:${path}:${kind}`;

function count(held: Map<string, CountedAsset>, key: string, asset: Asset): void {
  asset.addRef();
  const entry = held.get(key);
  if (entry) entry.count++;
  else held.set(key, { asset, count: 1 });
}

function release(entry: CountedAsset): void {
  for (let i = 0; i < entry.count; i++) entry.asset.decRef();
  entry.count = 0;
}

/** One load for everybody who asks while it runs. */
function shared<K, T>(pending: Map<K, Promise<T>>, key: K, load: () => Promise<T>): Promise<T> {
  const running = pending.get(key);
  if (running) return running;
  const started = load().finally(() => pending.delete(key));
  pending.set(key, started);
  return started;
}

function loadError(operation: string, path: string, error: unknown): Error {
  const reason = error instanceof Error ? error.message : (error ?? 'unknown');
  const wrapped = new Error(`${operation}, Path=${path}, Error=${reason}`, { cause: error });
  engine.log.warn(wrapped.message);
  return wrapped;
}

const raiseLoadError = (operation: string, path: string) => (error: unknown) => {
  throw loadError(operation, path, error);
};

export default ResourceManager.getInstance();
