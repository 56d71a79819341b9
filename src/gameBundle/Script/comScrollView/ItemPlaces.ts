import { clamp } from '@loader/common/clamp';

export interface ItemGaps {
  /** Before the first item. */
  top: number;
  /** After the last item. */
  bottom: number;
  /** Between neighbours. */
  spacing: number;
}

export interface IndexRange {
  first: number;
  last: number;
}

export const NO_RANGE: IndexRange = { first: -1, last: -1 };

/** Where each item of a list lies along the scroll axis, counted from the content's start. */
export class ItemPlaces {
  private readonly ends: number[] = [];
  private readonly sizes: number[] = [];

  constructor(
    private readonly gaps: ItemGaps,
    /** All items have this size; null when each has its own. */
    private readonly fixedSize: number | null,
  ) {}

  static fixed(count: number, size: number, gaps: ItemGaps): ItemPlaces {
    const places = new ItemPlaces(gaps, size);
    for (let i = 0; i < count; i++) places.add(size);
    return places;
  }

  get count(): number {
    return this.ends.length;
  }

  /** Length of the whole content. */
  get length(): number {
    return this.count === 0 ? 0 : this.ends[this.count - 1]! + this.gaps.bottom;
  }

  add(size: number): void {
    const start = this.count === 0 ? this.gaps.top : this.ends[this.count - 1]! + this.gaps.spacing;
    this.ends.push(start + size);
    this.sizes.push(size);
  }

  sizeOf(index: number): number {
    return this.sizes[index] ?? 0;
  }

  startOf(index: number): number {
    return (this.ends[index] ?? 0) - this.sizeOf(index);
  }

  /** The items to show for a view that begins at `position`; one before the view stays as well. */
  visibleRange(position: number, viewLength: number): IndexRange {
    if (this.count === 0) return NO_RANGE;
    return { first: Math.max(this.indexAt(position) - 1, 0), last: this.indexAt(position + viewLength) };
  }

  /** The first item that ends at or after the position, or the last one. */
  private indexAt(position: number): number {
    const last = this.count - 1;
    const stride = (this.fixedSize ?? 0) + this.gaps.spacing;
    if (this.fixedSize && stride > 0) {
      const index = Math.ceil((position - this.gaps.top - this.fixedSize) / stride);
      return clamp(index, 0, last);
    }
    const index = this.ends.findIndex((end) => end >= position);
    return index === -1 ? last : index;
  }
}
