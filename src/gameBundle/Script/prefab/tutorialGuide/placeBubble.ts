import type { Point, Rect, Size } from '@engine';
import { clamp } from '@loader/common/clamp';
import { screenMargin } from '@loader/kit';

/** Room between target and bubble for the frame of light and the arrow, and below it for the hand. */
const GAP = { top: 50, bottom: 92 };
/** The arrow stays off the bubble's round corners. */
const ARROW_MARGIN = 56;

export type BubblePlacement = 'top' | 'bottom';

export interface BubblePlace {
  /** Middle of the bubble. */
  at: Point;
  /** From the middle of the bubble. */
  arrowX: number;
  isAbove: boolean;
}

/** On the wished side of the target when there is room, else on the other; the arrow points at the target's middle. */
export function placeBubble(target: Rect, bubble: Size, screen: Rect, wished: BubblePlacement): BubblePlace {
  const targetTop = target.y + target.height;
  const fitsAbove = targetTop + GAP.top + bubble.height + screenMargin <= screen.y + screen.height;
  const fitsBelow = target.y - GAP.bottom - bubble.height - screenMargin >= screen.y;
  const isAbove = wished === 'top' ? fitsAbove || !fitsBelow : !fitsBelow;
  const y = isAbove ? targetTop + GAP.top + bubble.height / 2 : target.y - GAP.bottom - bubble.height / 2;
  const middle = target.x + target.width / 2;
  const x = within(middle, screen.x + screen.width / 2, (screen.width - bubble.width) / 2 - screenMargin);
  const arrowX = within(middle - x, 0, bubble.width / 2 - ARROW_MARGIN);
  return { at: { x, y }, arrowX, isAbove };
}

function within(value: number, middle: number, reach: number): number {
  const limit = Math.max(0, reach);
  return clamp(value, middle - limit, middle + limit);
}
