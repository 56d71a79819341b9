export interface Place {
  x: number;
  y: number;
  width: number;
  height: number;
}

interface Shelf {
  y: number;
  height: number;
  /** Free pieces from left to right; neighbours are always joined. */
  gaps: { x: number; width: number }[];
}

/** Shelf heights are multiples of this, so that a freed place fits the next picture of about the same height. */
const STEP = 8;

/** Finds places for rectangles on a page, row by row, and takes them back one by one. */
export class ShelfPacker {
  private readonly shelves: Shelf[] = [];
  private used = 0;

  constructor(
    private readonly width: number,
    private readonly height: number,
  ) {}

  /** Null when there is no room. */
  take(width: number, height: number): Place | null {
    if (width > this.width) return null;
    const needed = Math.ceil(height / STEP) * STEP;
    let best: Shelf | null = null;
    for (const shelf of this.shelves) {
      const fits = shelf.height >= needed && shelf.height <= needed * 1.5 + STEP;
      if (!fits || (best && best.height <= shelf.height)) continue;
      if (shelf.gaps.some((gap) => gap.width >= width)) best = shelf;
    }
    best ??= this.addShelf(needed) ?? this.emptyShelf(needed, width);
    if (!best) return null;
    const index = best.gaps.findIndex((gap) => gap.width >= width);
    const gap = best.gaps[index]!;
    const place = { x: gap.x, y: best.y, width, height };
    gap.x += width;
    gap.width -= width;
    if (gap.width === 0) best.gaps.splice(index, 1);
    return place;
  }

  release(place: Place): void {
    const shelf = this.shelves.find((candidate) => candidate.y === place.y);
    if (!shelf) return;
    const { gaps } = shelf;
    const after = gaps.findIndex((gap) => gap.x > place.x);
    const index = after < 0 ? gaps.length : after;
    gaps.splice(index, 0, { x: place.x, width: place.width });
    for (const left of [index, index - 1]) {
      const gap = gaps[left];
      const next = gaps[left + 1];
      if (gap && next && gap.x + gap.width === next.x) {
        gap.width += next.width;
        gaps.splice(left + 1, 1);
      }
    }
  }

  private addShelf(height: number): Shelf | null {
    if (this.used + height > this.height) return null;
    const shelf = { y: this.used, height, gaps: [{ x: 0, width: this.width }] };
    this.used += height;
    this.shelves.push(shelf);
    return shelf;
  }

  /** A higher shelf serves too as long as nothing lies on it. */
  private emptyShelf(height: number, width: number): Shelf | null {
    const empty = this.shelves.filter((shelf) => shelf.height >= height && (shelf.gaps[0]?.width ?? 0) >= width);
    return empty.find((shelf) => shelf.gaps[0]!.width === this.width) ?? null;
  }
}
