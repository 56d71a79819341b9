import { belowTopOf, spareHeight, USUAL_PANEL_HEIGHT } from '@loader/kit';

/** The measures of a panel that takes what a tall screen has to spare. */
export interface TallPanel {
  size: { width: number; height: number };
  /** What it has grown by. */
  spare: number;
  /** The y of what lies `distance` below the top of the usual panel, and is moved down by `share` of the growth. */
  fromTop(distance: number, share?: number): number;
  /** The place of what lies between two such distances, and takes all of the growth. */
  stretched(top: number, bottom: number): { y: number; height: number };
}

export function tallPanel(): TallPanel {
  const spare = spareHeight();
  const height = USUAL_PANEL_HEIGHT + spare;
  const fromTop = (distance: number, share = 0) => belowTopOf(height)(distance + Math.round(share * spare));
  return {
    size: { width: 1000, height },
    spare,
    fromTop,
    stretched: (top, bottom) => ({ y: fromTop((top + bottom) / 2, 0.5), height: bottom - top + spare }),
  };
}
