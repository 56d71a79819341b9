/*
 * Serves asset loads from memory. Adding an asset stores a maker under bundle, path and kind, and
 * an opened bundle looks that maker up at the time of each request, so assets added after opening
 * are found as well. Without a maker, pictures, atlases and sounds fall back to defaults unless
 * the loader is strict. Prefabs take another way: they are registered with the asset system
 * directly and never reach this loader's list.
 */
import {
  Asset,
  type AssetKind,
  type AssetLoader,
  AudioClip,
  assets,
  type BundleSource,
  FlipBookData,
  JsonAsset,
  Prefab,
  SpriteAtlas,
  SpriteFrame,
} from '@engine';

type Making = () => Asset | Promise<Asset>;
type PictureSize = { width: number; height: number };

/** An atlas that has a picture for every name. */
class EndlessAtlas extends SpriteAtlas {
  private readonly made = new Map<string, SpriteFrame>();

  constructor(name: string) {
    super(name, new Map());
  }

  override getSpriteFrame(name: string): SpriteFrame {
    // A name keeps its frame, so asking twice gives the same object.
    const frame = this.made.get(name) ?? new SpriteFrame(name, { size: [100, 100] });
    this.made.set(name, frame);
    return frame;
  }

  override getSpriteFrames(): SpriteFrame[] {
    // Only names asked for so far can be listed.
    return [...this.made.values()];
  }
}

const pictureOf = (name: string, size?: PictureSize) =>
  new SpriteFrame(name, { size: [size?.width ?? 100, size?.height ?? 100] });

/** Stand-ins for pictures and sounds that no test has to name. Data and flip-books always have to be added. */
const byDefault: Partial<Record<AssetKind, (path: string) => Asset>> = {
  spriteFrame: (path) => pictureOf(path),
  atlas: (path) => new EndlessAtlas(path),
  audio: (path) => new AudioClip(path),
};

/** Makes an asset of plain test data. */
function assetFrom(path: string, kind: AssetKind, value: unknown): Asset {
  // A finished asset passes through as it is, whatever kind was named.
  if (value instanceof Asset) return value;
  switch (kind) {
    case 'json':
      // Each load gets its own copy, so code that changes loaded data alters neither the test's
      // object nor a later load.
      return new JsonAsset(path, structuredClone(value));
    case 'spriteFrame':
      return pictureOf(path, value as PictureSize | undefined);
    case 'atlas': {
      const frames = Object.entries((value ?? {}) as Record<string, PictureSize>);
      return new SpriteAtlas(path, new Map(frames.map(([name, size]) => [name, pictureOf(name, size)])));
    }
    case 'audio':
      return new AudioClip(path);
    case 'flipBook':
      return new FlipBookData(path, value as FlipBookData['clips']);
    default:
      throw new Error(`A stand-in of kind "${kind}" has to be an asset`);
  }
}

/** Answers every load from memory and writes down what was asked for. */
export class StandInAssets implements AssetLoader {
  /** "bundle/path" of each load that reached the loader, in order. */
  readonly loads: string[] = [];
  private readonly added = new Map<string, Making>();

  constructor(private readonly strict: boolean) {}

  add(bundle: string, path: string, kind: AssetKind, value: unknown): void {
    if (value instanceof Prefab) {
      // The prefab is wrapped like a module with a default export, the shape a dynamic import
      // yields.
      assets.registerPrefab(bundle, path, async () => ({ default: value }));
      return;
    }
    // A function is taken as the maker itself and runs on every load; plain data is turned into a
    // new asset each time. Adding the same key again replaces the earlier maker.
    const make = typeof value === 'function' ? (value as Making) : () => assetFrom(path, kind, value);
    this.added.set(`${bundle}/${path}:${kind}`, make);
  }

  async openBundle(bundle: string): Promise<BundleSource> {
    const makerOf = (path: string, kind: AssetKind): Making | undefined => {
      const make = this.added.get(`${bundle}/${path}:${kind}`);
      const standIn = this.strict ? undefined : byDefault[kind];
      return make ?? (standIn && (() => standIn(path)));
    };
    return {
      // Asking whether an asset exists neither makes it nor logs a load.
      has: (path, kind) => makerOf(path, kind) !== undefined,
      load: async (path, kind) => {
        // Logged before the lookup, so failed loads are listed too.
        this.loads.push(`${bundle}/${path}`);
        const make = makerOf(path, kind);
        if (!make) throw new Error(`There is no ${kind} "${path}" in bundle "${bundle}"; addAsset gives the test one`);
        return make();
      },
    };
  }
}
