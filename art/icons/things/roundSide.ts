import { type Color, darken, lighten } from '../svg/color.ts';
import type { Sketch } from '../svg/Sketch.ts';

/** The fill of something round that stands upright: lit from the left. */
export const roundSide = (sketch: Sketch, color: Color): string =>
  sketch.linear([lighten(color, 0.35), color, darken(color, 0.24)], 'right');
