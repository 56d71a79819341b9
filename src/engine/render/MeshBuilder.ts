import type { Box } from './Box';
import type { Mesh } from './Mesh';

/** Gathers triangles; the arrays are copied once, when the mesh is finished. */
export class MeshBuilder {
  private readonly points: number[] = [];
  private readonly colors: number[] = [];
  private readonly indices: number[] = [];

  /** Answers the vertex's number. */
  vertex(x: number, y: number, color: number): number {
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
      bounds: this.bounds(),
    };
  }

  private bounds(): Box {
    const box = {
      left: Number.POSITIVE_INFINITY,
      bottom: Number.POSITIVE_INFINITY,
      right: Number.NEGATIVE_INFINITY,
      top: Number.NEGATIVE_INFINITY,
    };
    for (let index = 0; index < this.points.length; index += 2) {
      const x = this.points[index]!;
      const y = this.points[index + 1]!;
      if (x < box.left) box.left = x;
      if (x > box.right) box.right = x;
      if (y < box.bottom) box.bottom = y;
      if (y > box.top) box.top = y;
    }
    return box;
  }
}
