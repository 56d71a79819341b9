import { DirtyBoxes } from './DirtyBoxes';
import { isSameBox, type PixelBox } from './PixelBox';

/** What one node drew in the last frame that showed it. */
export class DrawnItem {
  frame = -1;
  /** Place in that frame's drawing order. */
  order = 0;
  firstWord = 0;
  lastWord = 0;
  firstIndex = 0;
  lastIndex = 0;
  /** Tells pictures apart that lay at the same place of a texture one after the other. */
  content = 0;
  box: PixelBox = { left: 0, top: 0, right: 0, bottom: 0 };
  clip = this.box;
}

/**
 * Finds the parts of the screen that differ from the last frame, by comparing what each node draws with what it drew
 * before. Only those are drawn again, which spares small devices most of their work.
 */
export class ScreenDiff {
  readonly dirty = new DirtyBoxes();
  frame = 0;
  private highestOrder = -1;
  /** So far in this frame, in drawing order. */
  shown: DrawnItem[] = [];
  private shownBefore: DrawnItem[] = [];

  begin(): void {
    this.frame++;
    this.highestOrder = -1;
    [this.shown, this.shownBefore] = [this.shownBefore, this.shown];
    this.shown.length = 0;
    this.dirty.clear();
  }

  /** `words` and `wordsBefore` hold the vertices of this frame and the last one. */
  add(
    item: DrawnItem,
    words: Int32Array,
    wordsBefore: Int32Array,
    firstWord: number,
    lastWord: number,
    content: number,
    box: PixelBox,
  ): void {
    const wasShown = item.frame === this.frame - 1;
    const isSame =
      wasShown &&
      // A node that is drawn earlier than before, compared with others, may now lie beneath them.
      item.order > this.highestOrder &&
      item.content === content &&
      isSameBox(item.box, box) &&
      isSameRange(words, firstWord, lastWord, wordsBefore, item.firstWord, item.lastWord);
    if (wasShown) this.highestOrder = Math.max(this.highestOrder, item.order);
    if (!isSame) {
      if (wasShown) this.dirty.add(item.box);
      this.dirty.add(box);
    }
    item.frame = this.frame;
    item.order = this.shown.push(item) - 1;
    item.firstWord = firstWord;
    item.lastWord = lastWord;
    item.content = content;
    item.box = box;
  }

  /** Items that draw what they drew in the last frame, but further on in the frame's lists. */
  repeat(items: readonly DrawnItem[], wordShift: number, indexShift: number): void {
    for (const item of items) {
      if (item.order > this.highestOrder) this.highestOrder = item.order;
      else this.dirty.add(item.box);
      item.frame = this.frame;
      item.order = this.shown.push(item) - 1;
      item.firstWord += wordShift;
      item.lastWord += wordShift;
      item.firstIndex += indexShift;
      item.lastIndex += indexShift;
    }
  }

  /** What has gone leaves its place to be drawn again. */
  end(): void {
    for (const item of this.shownBefore) if (item.frame !== this.frame) this.dirty.add(item.box);
  }
}

function isSameRange(
  words: Int32Array,
  first: number,
  last: number,
  others: Int32Array,
  otherFirst: number,
  otherLast: number,
): boolean {
  if (last - first !== otherLast - otherFirst) return false;
  const shift = otherFirst - first;
  for (let at = first; at < last; at++) if (words[at] !== others[at + shift]) return false;
  return true;
}
