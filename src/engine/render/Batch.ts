import { Buffer, BufferUsage, Geometry, type Shader, State, type TextureSource, type WebGLRenderer } from 'pixi.js';
import { createBatchShaders, NO_TEXTURE, TEXTURE_SLOTS } from './batchShaders';
import { fade } from './color';
import type { Matrix2D } from './Matrix2D';
import type { Mesh } from './Mesh';
import type { Region } from './Region';

const WORDS_PER_VERTEX = 6;

/** Device pixels, from the top left. */
export interface ClipBox {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

interface DrawCall {
  start: number;
  count: number;
  textures: TextureSource[];
  /** Some of it is coloured shapes. */
  plain: boolean;
  /** Holds a large shape, which a single texture or none makes cheaper. */
  large: boolean;
  clip: ClipBox | null;
}

/** Square pixels from which on a shape is worth a draw call of its own. */
const LARGE = 50_000;

export const GREY = 1 << 8;
export const ADDITIVE = 1 << 16;

/**
 * Collects everything that one frame shows, in drawing order, and sends it to the graphics card in as few calls as the
 * textures and clippings allow. Positions are device pixels from the top left.
 */
export class Batch {
  private floats = new Float32Array(0);
  private words = new Uint32Array(0);
  private indices = new Uint32Array(0);
  private vertexCount = 0;
  private indexCount = 0;
  private readonly vertexBuffer: Buffer;
  private readonly indexBuffer: Buffer;
  private readonly geometry: Geometry;
  private readonly shaders = createBatchShaders();
  private readonly state = State.for2d();
  private calls: DrawCall[] = [];
  private call: DrawCall | null = null;
  private clip: ClipBox | null = null;

  constructor() {
    this.grow(4096, 6144);
    this.vertexBuffer = new Buffer({ data: this.floats, usage: BufferUsage.VERTEX | BufferUsage.COPY_DST });
    this.indexBuffer = new Buffer({ data: this.indices, usage: BufferUsage.INDEX | BufferUsage.COPY_DST });
    const stride = WORDS_PER_VERTEX * 4;
    this.geometry = new Geometry({
      attributes: {
        aPosition: { buffer: this.vertexBuffer, format: 'float32x2', stride, offset: 0 },
        aUv: { buffer: this.vertexBuffer, format: 'float32x2', stride, offset: 8 },
        aColor: { buffer: this.vertexBuffer, format: 'unorm8x4', stride, offset: 16 },
        aMode: { buffer: this.vertexBuffer, format: 'uint8x4', stride, offset: 20 },
      },
      indexBuffer: this.indexBuffer,
    });
    for (const resource of [this.vertexBuffer, this.indexBuffer, this.geometry]) resource.autoGarbageCollect = false;
  }

  get drawCalls(): number {
    return this.calls.length;
  }

  begin(): void {
    this.vertexCount = 0;
    this.indexCount = 0;
    this.calls = [];
    this.call = null;
    this.clip = null;
  }

  /** Limits what is drawn from now on. */
  setClip(clip: ClipBox | null): void {
    this.clip = clip;
    this.call = null;
  }

  /** A rectangle of a node's own space (y up), filled with the region; `top` > `bottom` shows it upright. */
  quad(
    matrix: Matrix2D,
    left: number,
    bottom: number,
    right: number,
    top: number,
    region: Region,
    color: number,
    flags: number,
  ): void {
    const area = Math.abs((matrix.a * matrix.d - matrix.b * matrix.c) * (right - left) * (top - bottom));
    const mode = this.slotFor(region.source, area > LARGE) | flags;
    if (this.vertexCount + 4 > this.vertexCapacity || this.indexCount + 6 > this.indices.length) {
      this.grow(this.vertexCount + 4, this.indexCount + 6);
    }
    const { a, b, c, d, tx, ty } = matrix;
    const { u0, v0, u1, v1 } = region;
    const first = this.vertexCount;
    let at = first * WORDS_PER_VERTEX;
    at = this.vertex(at, a * left + c * top + tx, b * left + d * top + ty, u0, v0, color, mode);
    at = this.vertex(at, a * right + c * top + tx, b * right + d * top + ty, u1, v0, color, mode);
    at = this.vertex(at, a * right + c * bottom + tx, b * right + d * bottom + ty, u1, v1, color, mode);
    this.vertex(at, a * left + c * bottom + tx, b * left + d * bottom + ty, u0, v1, color, mode);
    const indices = this.indices;
    const index = this.indexCount;
    indices[index] = first;
    indices[index + 1] = first + 1;
    indices[index + 2] = first + 2;
    indices[index + 3] = first;
    indices[index + 4] = first + 2;
    indices[index + 5] = first + 3;
    this.vertexCount += 4;
    this.indexCount += 6;
    this.call!.count += 6;
  }

  mesh(matrix: Matrix2D, mesh: Mesh, alpha: number): void {
    const count = mesh.colors.length;
    if (count === 0) return;
    const { left, bottom, right, top } = mesh.bounds;
    const area = Math.abs((matrix.a * matrix.d - matrix.b * matrix.c) * (right - left) * (top - bottom));
    const mode = this.slotFor(null, area > LARGE);
    if (this.vertexCount + count > this.vertexCapacity || this.indexCount + mesh.indices.length > this.indices.length) {
      this.grow(this.vertexCount + count, this.indexCount + mesh.indices.length);
    }
    const { a, b, c, d, tx, ty } = matrix;
    const { points, colors } = mesh;
    const first = this.vertexCount;
    let at = first * WORDS_PER_VERTEX;
    for (let index = 0; index < count; index++) {
      const x = points[index * 2]!;
      const y = points[index * 2 + 1]!;
      at = this.vertex(at, a * x + c * y + tx, b * x + d * y + ty, 0, 0, fade(colors[index]!, alpha), mode);
    }
    for (let index = 0; index < mesh.indices.length; index++) {
      this.indices[this.indexCount + index] = first + mesh.indices[index]!;
    }
    this.vertexCount += count;
    this.indexCount += mesh.indices.length;
    this.call!.count += mesh.indices.length;
  }

  /** Draws what was collected into the current render target. */
  flush(renderer: WebGLRenderer, width: number, height: number): void {
    if (this.calls.length === 0) return;
    const { gl } = renderer;
    this.upload();
    this.shaders.setFrame(width, height);
    renderer.state.set(this.state);
    let shader: Shader | null = null;
    let clip: ClipBox | null = null;
    for (const call of this.calls) {
      const fitting = this.shaderFor(call);
      if (fitting !== shader) {
        shader = fitting;
        renderer.shader.bind(shader);
        renderer.geometry.bind(this.geometry, shader.glProgram);
      }
      if (call.clip !== clip) {
        clip = call.clip;
        if (clip) {
          gl.enable(gl.SCISSOR_TEST);
          gl.scissor(clip.left, height - clip.bottom, clip.right - clip.left, clip.bottom - clip.top);
        } else {
          gl.disable(gl.SCISSOR_TEST);
        }
      }
      for (let slot = 0; slot < call.textures.length; slot++) renderer.texture.bind(call.textures[slot]!, slot);
      renderer.geometry.draw('triangle-list', call.count, call.start);
    }
    if (clip) gl.disable(gl.SCISSOR_TEST);
  }

  private shaderFor(call: DrawCall): Shader {
    if (call.textures.length === 0) return this.shaders.plain;
    return call.textures.length === 1 && !call.plain ? this.shaders.single : this.shaders.mixed;
  }

  private upload(): void {
    if (this.vertexBuffer.data !== this.floats) this.vertexBuffer.data = this.floats;
    else this.vertexBuffer.update(this.vertexCount * WORDS_PER_VERTEX * 4);
    if (this.indexBuffer.data !== this.indices) this.indexBuffer.data = this.indices;
    else this.indexBuffer.update(this.indexCount * 4);
  }

  private vertex(at: number, x: number, y: number, u: number, v: number, color: number, mode: number): number {
    const { floats, words } = this;
    floats[at] = x;
    floats[at + 1] = y;
    floats[at + 2] = u;
    floats[at + 3] = v;
    words[at + 4] = color;
    words[at + 5] = mode;
    return at + WORDS_PER_VERTEX;
  }

  /** Chooses the draw call and answers the texture's slot in it. */
  private slotFor(source: TextureSource | null, large: boolean): number {
    const { call } = this;
    if (call) {
      const { textures } = call;
      const alike = source ? textures.length === 1 && textures[0] === source && !call.plain : textures.length === 0;
      if (alike) {
        call.large ||= large;
        return source ? 0 : NO_TEXTURE;
      }
      if (!large && !call.large) {
        if (!source) {
          call.plain = true;
          return NO_TEXTURE;
        }
        const slot = textures.indexOf(source);
        if (slot >= 0) return slot;
        if (textures.length < TEXTURE_SLOTS) return textures.push(source) - 1;
      }
    }
    this.call = {
      start: this.indexCount,
      count: 0,
      textures: source ? [source] : [],
      plain: !source,
      large,
      clip: this.clip,
    };
    this.calls.push(this.call);
    return source ? 0 : NO_TEXTURE;
  }

  private get vertexCapacity(): number {
    return this.floats.length / WORDS_PER_VERTEX;
  }

  private grow(vertices: number, indices: number): void {
    if (vertices > this.vertexCapacity) {
      const floats = new Float32Array(roomFor(vertices) * WORDS_PER_VERTEX);
      floats.set(this.floats);
      this.floats = floats;
      this.words = new Uint32Array(floats.buffer);
    }
    if (indices > this.indices.length) {
      const larger = new Uint32Array(roomFor(indices));
      larger.set(this.indices);
      this.indices = larger;
    }
  }
}

function roomFor(count: number): number {
  return 2 ** Math.ceil(Math.log2(count));
}
