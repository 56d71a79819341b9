import type { UiSketch } from './svg/UiSketch.ts';

/** Margins that keep their size when a picture is stretched. */
export type Border = readonly [left: number, top: number, right: number, bottom: number];

/**
 * One picture of an atlas. It is drawn in a box of `width` × `height` from the top left; shadows, glows and ribbons may
 * reach beyond the box and do so on the screen too.
 */
export interface Frame {
  width: number;
  height: number;
  border?: Border;
  /** Pixels for each unit, for pictures that are also shown larger. */
  density?: number;
  /** Of one colour: only its middle is shown, so that no soft edge leaves a line where two of them meet. */
  isSolid?: boolean;
  draw(sketch: UiSketch): string;
}

export type Frames = Readonly<Record<string, Frame>>;

export const underFolder = (folder: string, frames: Frames): Frames =>
  Object.fromEntries(Object.entries(frames).map(([name, frame]) => [`${folder}/${name}`, frame]));
