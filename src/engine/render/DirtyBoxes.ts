import { areaOf, contains, isEmpty, type PixelBox, partsOutside, unionOf } from './PixelBox';

/** Each box is looked for in the whole frame. */
const MOST_BOXES = 48;
/** A box takes a few draw calls, in which a small device paints about so many pixels more. */
const PIXELS_PER_BOX = 6000;

/** The parts of the screen that have to be drawn again, as a few boxes. */
export class DirtyBoxes {
  private readonly boxes: PixelBox[] = [];

  clear(): void {
    this.boxes.length = 0;
  }

  add(box: PixelBox): void {
    // Most small things move over a part that is drawn again anyway.
    if (isEmpty(box) || this.boxes.some((other) => contains(other, box))) return;
    let joined = box;
    // A larger box may then swallow others.
    for (let index = this.cheapest(joined, PIXELS_PER_BOX); index >= 0; ) {
      joined = unionOf(joined, this.boxes.splice(index, 1)[0]!);
      index = this.cheapest(joined, PIXELS_PER_BOX);
    }
    if (this.boxes.length === MOST_BOXES) {
      const index = this.cheapest(joined, Number.POSITIVE_INFINITY);
      joined = unionOf(joined, this.boxes.splice(index, 1)[0]!);
    }
    this.boxes.push(joined);
  }

  /** No two of them overlap. */
  take(): PixelBox[] {
    const taken: PixelBox[] = [];
    for (const box of this.boxes) {
      let parts = [box];
      for (const other of taken) parts = parts.flatMap((part) => partsOutside(part, other));
      taken.push(...parts);
    }
    return taken;
  }

  /** The box whose union with the given one wastes the fewest pixels, if that is within the limit. */
  private cheapest(box: PixelBox, limit: number): number {
    let best = -1;
    let least = limit;
    const area = areaOf(box);
    for (let index = 0; index < this.boxes.length; index++) {
      const other = this.boxes[index]!;
      const waste = areaOf(unionOf(box, other)) - area - areaOf(other);
      if (waste > least) continue;
      best = index;
      least = waste;
    }
    return best;
  }
}
