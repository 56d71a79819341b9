import type { Box } from './Box';

/** Coloured triangles in a node's own space; colours are premultiplied RGBA bytes. */
export interface Mesh {
  /** x and y by turns. */
  points: Float32Array;
  colors: Uint32Array;
  indices: Uint16Array | Uint32Array;
  bounds: Box;
}
