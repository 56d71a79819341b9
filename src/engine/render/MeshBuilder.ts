import type { Box } from './Box';
import type { Mesh } from './Mesh';

/** Gathers triangles; the arrays are copied once, when the mesh is finished. */
export class MeshBuilder {
  private readonly points: number[] = [];
  private readonly colors: number[] = [];
  private readonly indices: number[] = [];
  private readonly bounds: Box = {
    left: Number.POSITIVE_INFINITY,
    bottom: Number.POSITIVE_INFINITY,
    right: Number.NEGATIVE_INFINITY,
    top: Number.NEGATIVE_INFINITY,
  };

  /** Answers the vertex's number. */
  vertex(x: number, y: number, color: number): number {
    const { bounds } = this;
    if (x < bounds.left) bounds.left = x;
    if (x > bounds.right) bounds.right = x;
    if (y < bounds.bottom) bounds.bottom = y;
    if (y > bounds.top) bounds.top = y;
    this.points.push(x, y);
    return this.colors.push(color) - 1;
  }

  triangle(a: number, b: number, c: number): void {
    this.indices.push(a, b, c);
  }

  /** Four corners in order around the shape. */
  quad(a: number, b: number, c: number, d: number): void {
    this.indices.push(a, b, c, a, c, d);
  }

  finish(): Mesh {
    return {
      points: new Float32Array(this.points),
      colors: new Uint32Array(this.colors),
      indices: this.colors.length > 0xffff ? new Uint32Array(this.indices) : new Uint16Array(this.indices),
      bounds: this.bounds,
    };
  }
}
