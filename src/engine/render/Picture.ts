import { ImageSource, type TextureSource } from 'pixi.js';
import { view } from '../core/ui/View';
import type { PaintedRegion } from './AtlasPage';
import type { PaintedAtlas } from './PaintedAtlas';
import { type Region, regionOf } from './Region';

/** What a sprite shows: one image, kept in several sizes when it may be drawn much smaller than it is. */
export interface Picture {
  /** The region that suits a width on the screen, in device pixels. */
  regionFor(pixelWidth: number): Region;
  destroy(): void;
}

/** Fetches the drawing that a picture was painted from. */
export type VectorSource = () => Promise<HTMLImageElement>;

/** Larger pictures get a texture of their own. */
const LARGEST_PAINTED = 512;

/** A vector image that is drawn larger than it was painted is painted once more, this much larger. */
const ENLARGEMENT = 2;
const ENLARGED_FROM = 1.2;

/** Smaller versions are made down to this width. */
const SMALLEST_LEVEL = 40;

/** An image as a picture of the given size in pixels; from `vector` it can be painted larger later. */
export function imagePicture(
  atlas: PaintedAtlas,
  image: ImageBitmap,
  width: number,
  height: number,
  vector?: VectorSource,
): Picture {
  return paintPicture(atlas, image, width, height, vector) ?? sourcePicture(imageSource(image));
}

/** Paints an image into the atlas, together with smaller versions of it. Null when it is too large for that. */
function paintPicture(
  atlas: PaintedAtlas,
  image: ImageBitmap,
  width: number,
  height: number,
  vector: VectorSource | undefined,
): Picture | null {
  if (width > LARGEST_PAINTED || height > LARGEST_PAINTED) return null;
  const levels: PaintedRegion[] = [];
  for (let level = 0; level === 0 || width / 2 ** level >= SMALLEST_LEVEL; level++) {
    const painted = paintImage(atlas, image, width / 2 ** level, height / 2 ** level, !vector);
    if (!painted) break;
    levels.push(painted);
  }
  if (levels.length === 0) return null;
  image.close();

  const largest = Math.min(ENLARGEMENT, LARGEST_PAINTED / Math.max(width, height));
  const enlargement = vector && largest > ENLARGED_FROM && enlarge(atlas, vector, width * largest, height * largest);
  return {
    regionFor(pixelWidth) {
      const enlarged = enlargement && pixelWidth > width * ENLARGED_FROM && enlargement.draw();
      if (enlarged) return enlarged;
      let index = 0;
      while (index + 1 < levels.length && levels[index + 1]!.width >= pixelWidth * 0.8) index++;
      return levels[index]!.region;
    },
    destroy() {
      if (enlargement) enlargement.release();
      for (const level of levels) level.release();
    },
  };
}

/** A larger painting of a vector image, which lasts while it is drawn. Until it is there, `draw` answers null. */
function enlarge(atlas: PaintedAtlas, vector: VectorSource, width: number, height: number) {
  let painted: PaintedRegion | null = null;
  let request: symbol | null = null;
  const release = () => {
    painted?.release();
    painted = null;
    request = null;
  };
  const paintLater = async () => {
    const own = Symbol();
    request = own;
    const decoded = await vector().catch(() => null);
    if (!decoded || request !== own) return;
    painted = paintImage(atlas, decoded, width, height, false);
    atlas.onPaintedLate();
  };
  const draw = (): Region | null => {
    if (!request) void paintLater();
    atlas.keepWhileDrawn(release);
    return painted?.region ?? null;
  };
  return { draw, release };
}

/** Pictures that may be stretched get their outermost pixels once more around them, so that they have no fading rim. */
function paintImage(
  atlas: PaintedAtlas,
  image: HTMLImageElement | ImageBitmap,
  exactWidth: number,
  exactHeight: number,
  isStretchable: boolean,
): PaintedRegion | null {
  const width = Math.max(1, Math.round(exactWidth));
  const height = Math.max(1, Math.round(exactHeight));
  return atlas.paint(width, height, (context) => {
    context.imageSmoothingQuality = 'high';
    if (isStretchable) {
      context.drawImage(image, -1, -1, width + 2, height + 2);
      context.clearRect(0, 0, width, height);
    }
    context.drawImage(image, 0, 0, width, height);
  });
}

/** A texture of its own, or the page of an atlas, with smaller versions for smaller screens. */
export function imageSource(image: ImageBitmap): TextureSource {
  // Smaller versions cost time with every pixel, so they are made only where pictures really shrink.
  const shrinks = view.viewport().scale < 0.75;
  const source = new ImageSource({
    resource: image,
    autoGarbageCollect: false,
    autoGenerateMipmaps: shrinks,
    mipmapFilter: 'nearest',
    alphaMode: 'premultiplied-alpha',
  });
  // Its megabytes would otherwise wait for a garbage collection that does not see them.
  source.once('destroy', () => image.close());
  return source;
}

/** Shows all of a texture, which goes with the picture. */
export function sourcePicture(source: TextureSource): Picture {
  const region = regionOf(source, 0, 0, source.pixelWidth, source.pixelHeight);
  return { regionFor: () => region, destroy: () => source.destroy() };
}

/** A part of an atlas page, in pixels; the page outlives the picture. */
export function partPicture(source: TextureSource, x: number, y: number, width: number, height: number): Picture {
  const region = regionOf(source, x, y, width, height);
  return { regionFor: () => region, destroy() {} };
}
