import type { Asset } from '../core/assets/Asset';
import type { AssetKind, AssetLoader, BundleSource } from '../core/assets/AssetLoader';
import { AudioClip, FlipBookData, JsonAsset } from '../core/assets/DataAssets';
import { SpriteAtlas } from '../core/assets/SpriteAtlas';
import { SpriteFrame } from '../core/assets/SpriteFrame';
import { view } from '../core/ui/View';
import type { PaintedAtlas } from '../render/PaintedAtlas';
import { ImageTexture, imagePicture, type Picture, partPicture } from '../render/Picture';
import { BundleFiles } from './BundleFiles';
import type { AssetEntry, AtlasEntry, FlipBookEntry, SpriteFrameEntry } from './BundleIndex';
import { decodeImage, decodeSvg } from './decodeImage';
import { FrameTurns } from './FrameTurns';
import { publishedName } from './publishedName';
import { SharedLoads } from './SharedLoads';

type FileKind = AssetEntry['kind'];

/** Icons are drawn for boxes of up to this size, whatever size they name themselves. */
const LARGEST_ICON = 170;

/** Several icons may be shown large at once. */
const vectorTurns = new FrameTurns();

/** Loads the bundles that the build has written. */
export class FileAssetLoader implements AssetLoader {
  private readonly opened = new SharedLoads<BundleFiles>();

  /** Pictures are painted into the atlas. */
  constructor(private readonly atlas: PaintedAtlas) {}

  async openBundle(name: string, base: string, version: string, heard: () => void): Promise<BundleSource> {
    return new FileBundle(await this.files(name, base, version, heard), this.atlas);
  }

  /** Fetches the list of a bundle's files before anybody asks for it. */
  prepare(bundle: string): void {
    this.files(bundle, bundle, '', () => {}).catch(() => {});
  }

  /** Addresses of a sound, the best format first. */
  async soundFiles(bundle: string, path: string): Promise<string[]> {
    const files = await this.files(bundle, bundle, '', () => {});
    const entry = files.entry(path, 'audio');
    if (!entry) throw new Error(`Bundle "${bundle}" has no sound "${path}"`);
    return entry.files.map((file) => files.address(file));
  }

  private files(name: string, base: string, version: string, heard: () => void): Promise<BundleFiles> {
    // Only the game's own copy of a bundle is known by its content; one that is served elsewhere goes by its version.
    const list =
      base === name ? publishedName(`bundles/${name}/bundle.json`) : `${base.replace(/\/$/, '')}/bundle.json`;
    return this.opened.get(`${list} ${version}`, heard, (anyHeard) => BundleFiles.open(list, version, anyHeard));
  }
}

class FileBundle implements BundleSource {
  constructor(
    private readonly files: BundleFiles,
    private readonly atlas: PaintedAtlas,
  ) {}

  has(path: string, kind: AssetKind): boolean {
    return this.files.entry(path, kind as FileKind) !== null;
  }

  async load(path: string, kind: AssetKind, heard: () => void): Promise<Asset> {
    const entry = this.files.entry(path, kind as FileKind);
    const name = path.slice(path.lastIndexOf('/') + 1);
    switch (entry?.kind) {
      case 'json':
        return new JsonAsset(name, JSON.parse(await this.files.text(entry, heard)));
      case 'audio':
        return new AudioClip(name);
      case 'spriteFrame':
        return this.frameOf(name, entry, await this.loadPicture(path, entry, heard));
      case 'atlas':
        return this.loadAtlas(name, entry, heard);
      case 'flipBook':
        return this.loadFlipBook(name, entry, heard);
      default:
        throw new Error(`There is no ${kind} "${path}"`);
    }
  }

  private frameOf(name: string, entry: SpriteFrameEntry, picture: Picture): SpriteFrame {
    const frame = new SpriteFrame(name, entry, { texture: entry.trim ? visiblePart(picture, entry) : picture });
    frame.onRelease = () => picture.destroy();
    return frame;
  }

  private async loadPicture(path: string, entry: SpriteFrameEntry, heard: () => void): Promise<Picture> {
    const { file, drawings, size } = entry;
    const image = await decodeImage(await this.files.bytes(file, heard));
    if (!drawings) return imagePicture(this.atlas, image, image.width, image.height);
    const density = Math.min(iconDensity(size), image.width / size[0]);
    return imagePicture(this.atlas, image, Math.ceil(size[0] * density), Math.ceil(size[1] * density), async () => {
      const text = await this.files.text({ pack: drawings, key: path }, () => {});
      return vectorTurns.take(() => decodeSvg(text));
    });
  }

  private async loadAtlas(name: string, entry: AtlasEntry, heard: () => void): Promise<SpriteAtlas> {
    const pages = await Promise.all(
      entry.pages.map(async (page) => {
        return new ImageTexture(await decodeImage(await this.files.bytes(page, heard)));
      }),
    );
    const frames = Object.entries(entry.frames).map(([frameName, shape]) => {
      const texture = partPicture(pages[shape.page]!, ...shape.rect);
      return [frameName, new SpriteFrame(frameName, shape, { texture })] as const;
    });
    const atlas = new SpriteAtlas(name, new Map(frames));
    atlas.onRelease = () => {
      for (const [, frame] of frames) frame.destroy();
      for (const page of pages) page.destroy();
    };
    return atlas;
  }

  private async loadFlipBook(name: string, entry: FlipBookEntry, heard: () => void): Promise<FlipBookData> {
    const atlas = (await this.load(entry.atlas, 'atlas', heard)) as SpriteAtlas;
    const clips = Object.entries(entry.clips).map(([clip, { frames, fps }]) => {
      const found = frames.map((frame) => {
        const picture = atlas.getSpriteFrame(frame);
        if (!picture) throw new Error(`Atlas "${entry.atlas}" has no picture "${frame}"`);
        return picture;
      });
      return [clip, { frames: found, fps }] as const;
    });
    const book = new FlipBookData(name, Object.fromEntries(clips));
    book.onRelease = () => atlas.destroy();
    return book;
  }
}

/** The file shows the full size; a trim says which part of it is to be seen. */
function visiblePart(picture: Picture, { size, trim }: SpriteFrameEntry): Picture {
  const [x, y, width, height] = trim!;
  return {
    regionFor(pixelWidth) {
      const full = picture.regionFor((pixelWidth * size[0]) / width);
      const { u0, v0, u1, v1 } = full;
      const across = (u1 - u0) / size[0];
      const down = (v1 - v0) / size[1];
      return {
        ...full,
        u0: u0 + across * x,
        v0: v0 + down * y,
        u1: u0 + across * (x + width),
        v1: v0 + down * (y + height),
      };
    },
    destroy: () => picture.destroy(),
  };
}

/** Pixels for each unit of an icon that this screen needs. */
function iconDensity([width, height]: readonly [number, number]): number {
  const longer = Math.max(width, height);
  const enlarged = longer <= 256 ? Math.max(1, LARGEST_ICON / longer) : 1;
  return enlarged * Math.min(Math.max(view.viewport().scale, 1), 2);
}
