import { AtlasPage, type PaintedRegion } from './AtlasPage';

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
    const page = new AtlasPage(PAGE_SIZE);
    const painted = page.paint(width, height, paint);
    if (painted) this.pages.push(page);
    else page.destroy();
    return painted;
  }

  send(): void {
    for (const page of this.pages) page.send();
  }
}
