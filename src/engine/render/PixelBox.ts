/** Device pixels from the top left. */
export interface PixelBox {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

export function isEmpty({ left, top, right, bottom }: PixelBox): boolean {
  return right <= left || bottom <= top;
}

export function isSameBox(a: PixelBox, b: PixelBox): boolean {
  return a.left === b.left && a.top === b.top && a.right === b.right && a.bottom === b.bottom;
}

export function overlaps(a: PixelBox, b: PixelBox): boolean {
  return a.left < b.right && a.right > b.left && a.top < b.bottom && a.bottom > b.top;
}

export function contains(box: PixelBox, other: PixelBox): boolean {
  return box.left <= other.left && box.top <= other.top && box.right >= other.right && box.bottom >= other.bottom;
}

export function intersectionOf(a: PixelBox, b: PixelBox): PixelBox {
  return {
    left: Math.max(a.left, b.left),
    top: Math.max(a.top, b.top),
    right: Math.min(a.right, b.right),
    bottom: Math.min(a.bottom, b.bottom),
  };
}

export function unionOf(a: PixelBox, b: PixelBox): PixelBox {
  return {
    left: Math.min(a.left, b.left),
    top: Math.min(a.top, b.top),
    right: Math.max(a.right, b.right),
    bottom: Math.max(a.bottom, b.bottom),
  };
}

/** What of a box lies above, below, left and right of another. */
export function partsOutside(box: PixelBox, other: PixelBox): PixelBox[] {
  if (!overlaps(box, other)) return [box];
  const { left, top, right, bottom } = intersectionOf(box, other);
  const parts = [
    { ...box, bottom: top },
    { ...box, top: bottom },
    { left: box.left, top, right: left, bottom },
    { left: right, top, right: box.right, bottom },
  ];
  return parts.filter((part) => !isEmpty(part));
}

/** Makes the first box large enough to hold the second. */
export function include(box: PixelBox, other: PixelBox): void {
  if (other.left < box.left) box.left = other.left;
  if (other.top < box.top) box.top = other.top;
  if (other.right > box.right) box.right = other.right;
  if (other.bottom > box.bottom) box.bottom = other.bottom;
}

export function areaOf({ left, top, right, bottom }: PixelBox): number {
  return Math.max(0, right - left) * Math.max(0, bottom - top);
}
