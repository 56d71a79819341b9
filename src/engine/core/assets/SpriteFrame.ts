import { Asset } from './Asset';

export interface FrameGeometry {
  /** Full size of the picture in design units. */
  size: readonly [width: number, height: number];
  /** Its visible part, counted from the top left; everything when left out. */
  trim?: readonly [x: number, y: number, width: number, height: number];
  /** left, top, right, bottom margins that keep their size in a nine-slice */
  border?: readonly [number, number, number, number];
}

/** Raw picture data: RGBA bytes, row 0 at the top. */
export interface Pixels {
  width: number;
  height: number;
  rgba: Uint8Array;
}

/** One picture. Its texture belongs to the renderer. */
export class SpriteFrame extends Asset {
  /** The visible part's size. */
  readonly width: number;
  readonly height: number;
  readonly originalWidth: number;
  readonly originalHeight: number;
  readonly trimX: number;
  readonly trimY: number;
  readonly border: readonly [number, number, number, number];
  /** What the renderer draws from; set by the asset loader, or made by the renderer from `pixels`. */
  texture: unknown = null;
  readonly pixels: Pixels | null;

  constructor(name: string, geometry: FrameGeometry, source?: { texture?: unknown; pixels?: Pixels }) {
    super(name);
    const [originalWidth, originalHeight] = geometry.size;
    const [trimX, trimY, width, height] = geometry.trim ?? [0, 0, originalWidth, originalHeight];
    this.originalWidth = originalWidth;
    this.originalHeight = originalHeight;
    this.trimX = trimX;
    this.trimY = trimY;
    this.width = width;
    this.height = height;
    this.border = geometry.border ?? [0, 0, 0, 0];
    this.texture = source?.texture ?? null;
    this.pixels = source?.pixels ?? null;
  }

  override destroy(): void {
    super.destroy();
    this.texture = null;
  }
}

/** Drawn with a linear filter and clamped edges; `destroy` it when it is no longer needed. */
export function textureFromPixels(width: number, height: number, rgba: Uint8Array): SpriteFrame {
  if (rgba.length !== width * height * 4) {
    throw new Error(`${width} x ${height} pixels need ${width * height * 4} bytes, not ${rgba.length}`);
  }
  return new SpriteFrame('pixels', { size: [width, height] }, { pixels: { width, height, rgba } });
}
