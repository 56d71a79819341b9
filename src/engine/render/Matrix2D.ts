/** An affine map: x' = a·x + c·y + tx, y' = b·x + d·y + ty. */
export interface Matrix2D {
  a: number;
  b: number;
  c: number;
  d: number;
  tx: number;
  ty: number;
}

export function identity(): Matrix2D {
  return { a: 1, b: 0, c: 0, d: 1, tx: 0, ty: 0 };
}

export function isSameMatrix(m: Matrix2D, n: Matrix2D): boolean {
  return m.a === n.a && m.b === n.b && m.c === n.c && m.d === n.d && m.tx === n.tx && m.ty === n.ty;
}

/** How many device pixels one unit of the mapped space measures. */
export function scaleOf(matrix: Matrix2D): number {
  return Math.sqrt(Math.abs(matrix.a * matrix.d - matrix.b * matrix.c));
}

/** True when the map only moves and scales, so that rectangles stay upright. */
export function isUpright(matrix: Matrix2D): boolean {
  return matrix.b === 0 && matrix.c === 0;
}
