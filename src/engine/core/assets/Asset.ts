let nextId = 1;

/** Assets that nobody counts any more; freed at the end of the frame unless somebody took them up again. */
const unwanted = new Set<Asset>();
let heldReferences = 0;

/** Something loaded that several owners share. */
export abstract class Asset {
  readonly name: string;
  readonly uuid: string;
  /** Set by whoever made the asset: frees what it holds outside the engine's data. */
  onRelease: (() => void) | null = null;
  private _refCount = 0;
  private _valid = true;

  constructor(name: string) {
    this.name = name;
    this.uuid = `asset-${nextId++}`;
  }

  get isValid(): boolean {
    return this._valid;
  }

  get refCount(): number {
    return this._refCount;
  }

  addRef(): this {
    if (!this._valid) return this;
    this._refCount++;
    heldReferences++;
    unwanted.delete(this);
    return this;
  }

  decRef(): this {
    if (this._refCount === 0) return this;
    this._refCount--;
    heldReferences--;
    if (this._refCount === 0) unwanted.add(this);
    return this;
  }

  destroy(): void {
    if (!this._valid) return;
    this._valid = false;
    heldReferences -= this._refCount;
    this._refCount = 0;
    unwanted.delete(this);
    const { onRelease } = this;
    // Whoever still knows the asset must not keep what it held.
    this.onRelease = null;
    onRelease?.();
  }
}

export function freeUnwantedAssets(): void {
  for (const asset of unwanted) asset.destroy();
}

/** All references held on living assets. */
export function countAssetReferences(): number {
  return heldReferences;
}
