import type { Asset } from './Asset';

export type AssetKind = 'scene' | 'prefab' | 'spriteFrame' | 'atlas' | 'flipBook' | 'audio' | 'json';

/**
 * Fetches bundles and the assets in them. It is called once for each asset that is not loaded yet, and calls `heard`
 * whenever bytes arrive: 20 s without that count as a failure. Prefabs never come here; they are code.
 */
export interface AssetLoader {
  openBundle(name: string, base: string, version: string, heard: () => void): Promise<BundleSource>;
}

export interface BundleSource {
  has(path: string, kind: AssetKind): boolean;
  load(path: string, kind: AssetKind, heard: () => void): Promise<Asset>;
}
