import type { Color } from '@engine';
import { clamp } from '@loader/common/clamp';
import { COUNTERS_TOGETHER_FROM } from '../layOutBoard';

export type DecorMotion = 'pulse' | 'sway' | 'bob';

export interface DecorPlacementSpec {
  /** The middle of the box that the picture is fitted into. */
  x: number;
  y: number;
  maxW: number;
  maxH: number;
  animKind?: DecorMotion;
  phase?: number;
  /** The height in its box, 0 to 1, about which it sways. */
  pivot?: number;
  /** What it hangs from: cords at these distances from its middle, up to the awning. */
  cords?: { at: readonly number[]; color: Color };
}

/** Where each piece of the decor stands or hangs on a board of that height, by its id. */
export function getDecorPlacements(boardHeight: number): ReadonlyMap<string, DecorPlacementSpec> {
  const top = boardHeight / 2;
  const ceiling = clamp(top - 168, 782, 835);
  const placements: Record<string, DecorPlacementSpec> = {
    decor_ceiling_bulb: {
      x: 0,
      y: ceiling + 4,
      maxW: 760,
      maxH: 108,
      animKind: 'pulse',
      phase: 0.2,
      cords: { at: [-379, 0, 379], color: '#6E3F2A' },
    },
    decor_ceiling_chime: {
      // Where the counters have moved apart, one of them covers its place at the right.
      x: boardHeight < COUNTERS_TOGETHER_FROM ? 0 : 318,
      y: clamp(top - 118, 815, 885),
      maxW: 132,
      maxH: 168,
      animKind: 'sway',
      phase: 0.4,
      pivot: 1,
      cords: { at: [0], color: '#8E7AB0' },
    },
    decor_ceiling_neon: {
      x: 0,
      y: ceiling + 2,
      maxW: 238,
      maxH: 76,
      animKind: 'pulse',
      cords: { at: [-80, 80], color: '#B98AC8' },
    },
    decor_left_succulent: { x: -258, y: 378, maxW: 102, maxH: 102, animKind: 'bob', phase: 0.9 },
    decor_left_vase: { x: -258, y: 384, maxW: 104, maxH: 114, animKind: 'sway', phase: 1.5, pivot: 0.1 },
    decor_left_lantern: { x: -258, y: 382, maxW: 104, maxH: 112, animKind: 'pulse', phase: 2.1 },
    decor_right_pourover: { x: 418, y: 398, maxW: 114, maxH: 122, animKind: 'bob', phase: 0.6 },
    decor_right_vinyl: { x: 418, y: 396, maxW: 120, maxH: 112, animKind: 'bob', phase: 1.2 },
    decor_right_musicbox: { x: 418, y: 400, maxW: 112, maxH: 120, animKind: 'pulse', phase: 1.8 },
    decor_mat_coaster: { x: 3, y: 492, maxW: 286, maxH: 92 },
    decor_mat_menu: { x: 242, y: 378, maxW: 106, maxH: 108 },
    decor_mat_velvet: { x: 3, y: 486, maxW: 372, maxH: 96 },
  };
  return new Map(Object.entries(placements));
}
