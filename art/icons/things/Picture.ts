import type { Sketch } from '../svg/Sketch.ts';

/** Draws one thing into a box of 128 units. */
export type Picture = (sketch: Sketch) => string;

/** Draws around 0, 0, about 26 units high, to be put on labels or beside other things. */
export type Emblem = Picture;
