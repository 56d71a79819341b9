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
  image: HTMLImageElement | ImageBitmap,
  width: number,
  height: number,
  vector?: HTMLImageElement,
): Picture {
  return paintPicture(atlas, image, width, height, vector) ?? sourcePicture(imageSource(image, width, height));
}

/** Paints an image into the atlas, together with smaller versions of it. Null when it is too large for that. */
function paintPicture(
  atlas: PaintedAtlas,
  image: HTMLImageElement | ImageBitmap,
  width: number,
  height: number,
  vector: HTMLImageElement | undefined,
): Picture | null {
  if (width > LARGEST_PAINTED || height > LARGEST_PAINTED) return null;
  const levels: PaintedRegion[] = [];
  for (let level = 0; level === 0 || width / 2 ** level >= SMALLEST_LEVEL; level++) {
    const painted = paintImage(atlas, image, width / 2 ** level, height / 2 ** level, !vector);
    if (!painted) break;
    levels.push(painted);
  }
  if (levels.length === 0) return null;
  if (image instanceof ImageBitmap) image.close();

  const largest = Math.min(ENLARGEMENT, LARGEST_PAINTED / Math.max(width, height));
  let enlarged: PaintedRegion | null = null;
  const shrink = () => {
    enlarged?.release();
    enlarged = null;
  };
  return {
    regionFor(pixelWidth) {
      if (vector && largest > ENLARGED_FROM && pixelWidth > width * ENLARGED_FROM) {
        enlarged ??= paintImage(atlas, vector, width * largest, height * largest, false);
        atlas.keepWhileDrawn(shrink);
        if (enlarged) return enlarged.region;
      }
      let index = 0;
      while (index + 1 < levels.length && levels[index + 1]!.width >= pixelWidth * 0.8) index++;
      return levels[index]!.region;
    },
    destroy() {
      shrink();
      for (const level of levels) level.release();
    },
  };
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
export function imageSource(image: HTMLImageElement | ImageBitmap, width: number, height: number): TextureSource {
  // Smaller versions cost time with every pixel, so they are made only where pictures really shrink.
  const shrinks = view.viewport().scale < 0.75;
  return new ImageSource({
    resource: rasterized(image, width, height),
    autoGarbageCollect: false,
    autoGenerateMipmaps: shrinks,
    mipmapFilter: 'nearest',
    alphaMode: image instanceof ImageBitmap ? 'premultiplied-alpha' : 'premultiply-alpha-on-upload',
  });
}

/** Vector images have no pixels of their own. */
function rasterized(image: HTMLImageElement | ImageBitmap, width: number, height: number) {
  if (image instanceof ImageBitmap) return image;
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  canvas.getContext('2d')!.drawImage(image, 0, 0, width, height);
  return canvas;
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
