import { AtlasPage, type PaintedRegion } from './AtlasPage';

/** Making a large page takes a while, so the first screen begins with a small one. */
const FIRST_PAGE_SIZE = 1024;
const PAGE_SIZE = 2048;

/** Small pictures painted at run time, on as many pages as they need. */
export class PaintedAtlas {
  private readonly pages: AtlasPage[] = [];

  constructor(private readonly maxPages = Number.POSITIVE_INFINITY) {}

  /** Null only when the pages allowed are full or the picture is larger than a page. */
  paint(width: number, height: number, paint: (context: CanvasRenderingContext2D) => void): PaintedRegion | null {
    for (const page of this.pages) {
      const painted = page.paint(width, height, paint);
      if (painted) return painted;
    }
    if (this.pages.length >= this.maxPages) return null;
    const fitsFirst = this.pages.length === 0 && Math.max(width, height) < FIRST_PAGE_SIZE / 2;
    const page = new AtlasPage(fitsFirst ? FIRST_PAGE_SIZE : PAGE_SIZE);
    const painted = page.paint(width, height, paint);
    if (painted) this.pages.push(page);
    else page.destroy();
    return painted;
  }

  send(): void {
    for (const page of this.pages) page.send();
  }
}
