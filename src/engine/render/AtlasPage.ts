import { ExtensionType, extensions, type GLTextureUploader, TextureSource } from 'pixi.js';
import { type Region, regionOf } from './Region';
import { type Place, ShelfPacker } from './ShelfPacker';

/** Free pixels around each picture, so that neighbours never bleed in. */
const GAP = 1;

const UPLOADER = 'atlas-page';

export interface PaintedRegion {
  region: Region;
  /** In pixels. */
  width: number;
  height: number;
  release(): void;
}

/**
 * A texture that small pictures are painted into while the game runs. The canvas behind it keeps them, so that they
 * come back by themselves after the graphics card was taken away for a while.
 */
export class AtlasPage {
  private readonly context: CanvasRenderingContext2D;
  private readonly packer: ShelfPacker;
  private readonly source: PageSource;

  constructor(size: number) {
    const canvas = document.createElement('canvas');
    canvas.width = size;
    canvas.height = size;
    this.context = canvas.getContext('2d', { willReadFrequently: true })!;
    this.packer = new ShelfPacker(size, size);
    this.source = new PageSource(canvas, this.context);
  }

  /**
   * Paints into a free place, which the picture must not leave; the painter finds its origin at the place's top left
   * corner. Null when there is no such place.
   */
  paint(width: number, height: number, paint: (context: CanvasRenderingContext2D) => void): PaintedRegion | null {
    const place = this.packer.take(width + GAP * 2, height + GAP * 2);
    if (!place) return null;
    const { context } = this;
    context.setTransform(1, 0, 0, 1, place.x + GAP, place.y + GAP);
    context.clearRect(-GAP, -GAP, place.width, place.height);
    paint(context);
    this.source.add(place);
    return {
      region: regionOf(this.source, place.x + GAP, place.y + GAP, width, height),
      width,
      height,
      release: () => this.packer.release(place),
    };
  }

  /** Sends what was painted since the last time to the graphics card. */
  send(): void {
    if (this.source.changed.length > 0) this.source.update();
  }

  destroy(): void {
    this.source.destroy();
  }
}

class PageSource extends TextureSource<HTMLCanvasElement> {
  override uploadMethodId = UPLOADER;
  readonly changed: Place[] = [];
  sent = false;

  constructor(
    canvas: HTMLCanvasElement,
    readonly context: CanvasRenderingContext2D,
  ) {
    super({ resource: canvas, width: canvas.width, height: canvas.height, autoGarbageCollect: false });
  }

  /** Places filled one after the other mostly lie side by side, and are sent together. */
  add(place: Place): void {
    const last = this.changed.at(-1);
    if (last && last.y === place.y && last.x + last.width === place.x) {
      last.width += place.width;
      last.height = Math.max(last.height, place.height);
    } else {
      this.changed.push({ ...place });
    }
  }
}

const uploader: GLTextureUploader = {
  id: UPLOADER,
  upload(source, glTexture, gl) {
    const page = source as PageSource;
    if (glTexture.width !== page.pixelWidth) {
      glTexture.width = page.pixelWidth;
      glTexture.height = page.pixelHeight;
      // A new page is nearly empty; only one that the graphics card has lost is sent as a whole.
      const pixels = page.sent ? page.context.getImageData(0, 0, page.pixelWidth, page.pixelHeight) : null;
      const { pixelWidth: width, pixelHeight: height } = page;
      gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, width, height, 0, gl.RGBA, gl.UNSIGNED_BYTE, pixels?.data ?? null);
      page.sent = true;
    }
    for (const { x, y, width, height } of page.changed) {
      const pixels = page.context.getImageData(x, y, width, height);
      gl.texSubImage2D(gl.TEXTURE_2D, 0, x, y, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
    }
    page.changed.length = 0;
  },
};

extensions.add({ type: ExtensionType.TextureUploaderWebGL, name: UPLOADER, ref: uploader });
