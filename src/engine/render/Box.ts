/** Edges of an upright rectangle, y up. */
export interface Box {
  left: number;
  bottom: number;
  right: number;
  top: number;
}
