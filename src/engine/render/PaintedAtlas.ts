import { AtlasPage, type PaintedRegion } from './AtlasPage';
import type { GraphicsCard } from './GraphicsCard';

/** Making a large page takes a while, so the first screen begins with a small one, and each further one is larger. */
const FIRST_PAGE_SIZE = 512;
const LARGEST_PAGE_SIZE = 2048;
/** Frames for which a picture that is no longer drawn keeps its place. */
export const REST_FRAMES = 60;

/** Small pictures painted at run time, on as many pages as they need. */
export class PaintedAtlas {
  /** A picture on the screen has got a sharper painting, though no node has changed. */
  onPaintedLate: () => void = () => {};
  private readonly pages: AtlasPage[] = [];
  private frame = 0;
  /** The last frame that drew a passing picture, by what gives its place free. */
  private readonly passing = new Map<() => void, number>();

  constructor(private readonly maxPages = Number.POSITIVE_INFINITY) {}

  /** Null only when the pages allowed are full or the picture is larger than a page. */
  paint(width: number, height: number, paint: (context: CanvasRenderingContext2D) => void): PaintedRegion | null {
    for (const page of this.pages) {
      const painted = page.paint(width, height, paint);
      if (painted) return painted;
    }
    if (this.pages.length >= this.maxPages) return null;
    let size = Math.min(FIRST_PAGE_SIZE * 2 ** this.pages.length, LARGEST_PAGE_SIZE);
    while (size < LARGEST_PAGE_SIZE && Math.max(width, height) > size / 2) size *= 2;
    const page = new AtlasPage(size);
    const painted = page.paint(width, height, paint);
    if (painted) this.pages.push(page);
    else page.destroy();
    return painted;
  }

  /** To be called in each frame that draws the picture; some time after the last one `release` runs. */
  keepWhileDrawn(release: () => void): void {
    this.passing.set(release, this.frame);
  }

  /**
   * At the end of each frame: sends what was painted since the last one. All at once, on the first screen that shows it,
   * it would take long.
   */
  send(card: GraphicsCard): void {
    for (const page of this.pages) if (page.isStale) card.update(page);
    this.frame += 1;
    for (const [release, lastDrawn] of this.passing) {
      if (this.frame - lastDrawn <= REST_FRAMES) continue;
      this.passing.delete(release);
      release();
    }
  }
}
