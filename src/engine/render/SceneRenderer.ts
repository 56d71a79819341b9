import type { Pixels, SpriteFrame } from '../core/assets/SpriteFrame';
import type { TextMeasurer } from '../core/draw/TextMeasurer';
import type { Rect } from '../core/geometry';
import { DrawFlag, type Renderer } from '../core/RenderSeam';
import type { GameNode } from '../core/tree/GameNode';
import type { Scene } from '../core/tree/Scene';
import { view } from '../core/ui/View';
import type { WebView } from '../core/ui/WebView';
import { Batch } from './Batch';
import type { Box } from './Box';
import { packColor, parseColor } from './color';
import { Drawn } from './Drawn';
import { drawSprite } from './drawSprite';
import { drawText } from './drawText';
import { Glyphs, type TextRun } from './Glyphs';
import type { GraphicsCard } from './GraphicsCard';
import { KeptBranch, type Surroundings } from './KeptBranch';
import { identity, type Matrix2D, scaleOf } from './Matrix2D';
import type { PaintedAtlas } from './PaintedAtlas';
import { type Picture, texturePicture } from './Picture';
import { intersectionOf, isEmpty, type PixelBox } from './PixelBox';
import { DrawnItem } from './ScreenDiff';
import { Texture, type WebGL } from './Texture';
import { tessellate } from './tessellate';

const DEGREE = Math.PI / 180;

/** The share of the free room that lies before a text. */
const ALIGNMENT = { left: 0, top: 0, center: 0.5, right: 1, bottom: 1 } as const;

/**
 * Draws the running scene. Whenever a node has changed, the shown tree is walked once and everything visible goes into
 * one batch, of which only what looks different from the last frame reaches the screen.
 */
export class SceneRenderer implements Renderer {
  /** Shown in the last frame; the host lays the pages themselves over the canvas. */
  webViews: WebView[] = [];
  /** Settles when a scene is drawn for the first time. */
  readonly firstPicture: Promise<void>;
  private announceFirstPicture = () => {};
  private readonly batch: Batch;
  private readonly glyphs: Glyphs;
  /** Drawn so far in this frame. */
  private readonly frames: SpriteFrame[] = [];
  private readonly texts: TextRun[] = [];
  private readonly matrices: Matrix2D[] = [];
  private readonly box: Box = { left: 0, bottom: 0, right: 0, top: 0 };
  private clip: PixelBox = { left: 0, top: 0, right: 0, bottom: 0 };
  private scene: Scene | null = null;
  private unitPixels = 1;
  /** Of the node that is being drawn. */
  private calm = false;
  private stale = true;
  /** What the last frame that failed has said. */
  private failure = '';

  constructor(
    private readonly card: GraphicsCard,
    private readonly pictures: PaintedAtlas,
    textMeasurer: TextMeasurer,
  ) {
    this.glyphs = new Glyphs(textMeasurer);
    this.batch = new Batch(this.glyphs.white);
    pictures.onPaintedLate = () => this.redraw();
    card.onRestored = () => this.redraw();
    this.firstPicture = new Promise((resolve) => {
      this.announceFirstPicture = resolve;
    });
    this.warmUp();
  }

  /** Draws the next frame even if no node changes. */
  redraw(): void {
    this.stale = true;
  }

  /** The typefaces have changed. */
  forgetTexts(): void {
    this.glyphs.forget();
    this.redraw();
  }

  draw(scene: Scene | null, changed: readonly GameNode[]): void {
    try {
      this.drawChanges(scene, changed);
    } catch (error) {
      // Nobody knows how much of this frame has reached the screen.
      this.redraw();
      // A lasting fault comes with every frame, and is told once.
      if (this.failure === String(error)) return;
      this.failure = String(error);
      throw error;
    }
  }

  private drawChanges(scene: Scene | null, changed: readonly GameNode[]): void {
    for (const node of changed) {
      forgetBranchesAround(node);
      if (!(node.drawFlags & DrawFlag.Content)) continue;
      if (node.drawn instanceof Drawn) node.drawn.lookAgain(node);
      else if (node.components.length > 0) node.drawn = new Drawn(node);
    }
    // The last picture stays between two scenes, and until a new one has got what it asks for when it starts.
    const isNew = scene !== this.scene;
    this.scene = scene;
    if (isNew) this.stale = true;
    if (!scene || isNew || this.card.isLost || (changed.length === 0 && !this.stale)) return;
    const { width, height } = this.card;
    const port = view.viewport();
    this.unitPixels = port.scale;
    const screen = { left: 0, top: 0, right: width, bottom: height };
    this.clip = intersectionOf(screen, wholePixelsOf(port));
    this.calm = false;
    this.webViews = [];
    this.frames.length = 0;
    this.texts.length = 0;
    this.batch.begin(this.clip);
    this.glyphs.beginFrame();
    const x = port.x + port.width / 2;
    const y = port.y + port.height / 2;
    if (scene.active) this.visit(scene, { a: port.scale, b: 0, c: 0, d: -port.scale, tx: x, ty: y }, 1, 0);
    const dirty = this.batch.dirtyBoxes(screen, this.stale);
    this.stale = false;
    if (dirty.length === 0) return;
    this.glyphs.send(this.card);
    this.pictures.send(this.card);
    this.batch.flush(this.card, dirty);
    this.announceFirstPicture();
  }

  /** Nothing kept for a node holds a place of its own on the graphics card. */
  release(node: GameNode): void {
    node.drawn = null;
  }

  /**
   * Graphics cards finish a program when it first draws, which takes a while. With this clear pixel they do so while the
   * first scene is being built.
   */
  private warmUp(): void {
    if (this.card.isLost) return;
    const { width, height } = this.card;
    const screen = { left: 0, top: 0, right: width, bottom: height };
    this.batch.begin(screen);
    this.batch.beginItem(new DrawnItem());
    this.batch.quad(identity(), 0, 0, 1, 1, this.glyphs.white, 0, 0);
    this.batch.endItem();
    this.batch.flush(this.card, [screen]);
    this.card.hurry();
  }

  private visit(node: GameNode, above: Matrix2D, alphaAbove: number, depth: number): void {
    const alpha = (alphaAbove * node.opacity) / 255;
    if (alpha <= 0) return;
    this.matrices[depth] ??= identity();
    const matrix = this.matrices[depth]!;
    place(node, above, matrix);
    const drawn = node.drawn as Drawn | null;
    const calmAbove = this.calm;
    this.calm = node.calm ?? calmAbove;
    if (drawn?.mask) this.drawMasked(node, drawn, matrix, alpha, depth);
    else this.drawBranch(node, matrix, alpha, depth);
    this.calm = calmAbove;
  }

  private drawBranch(node: GameNode, matrix: Matrix2D, alpha: number, depth: number): void {
    const drawn = node.drawn as Drawn | null;
    if (drawn?.webView) this.webViews.push(drawn.webView);
    if (drawn && (drawn.sprite || drawn.graphics || drawn.label)) {
      this.measureBox(node);
      this.batch.beginItem(drawn.item);
      if (drawn.sprite) this.drawSprite(node, drawn, matrix, alpha);
      if (drawn.graphics) this.drawGraphics(drawn, matrix, alpha);
      if (drawn.label) this.drawLabel(node, drawn, matrix, alpha);
      this.batch.endItem(this.calm);
    }
    for (const child of node.drawOrder) if (child.active) this.visit(child, matrix, alpha, depth + 1);
  }

  private drawMasked(node: GameNode, drawn: Drawn, matrix: Matrix2D, alpha: number, depth: number): void {
    const outer = this.clip;
    const { left, top, right, bottom } = pixelBox(matrix, this.measureBox(node));
    const clip = intersectionOf(outer, rounded(left, top, right, bottom));
    if (isEmpty(clip)) return;
    this.setClip(clip);
    const surroundings = { matrix: { ...matrix }, alpha, clip };
    if (!drawn.branch || !this.repeat(drawn.branch, surroundings)) {
      const start = this.batch.mark();
      const [frames, texts, webViews] = [this.frames.length, this.texts.length, this.webViews.length];
      this.drawBranch(node, matrix, alpha, depth);
      const stretch = this.batch.stretchFrom(start);
      const branch = new KeptBranch(surroundings, stretch, this.frames.slice(frames), this.texts.slice(texts));
      // A page over the canvas has to be named in every frame.
      drawn.branch = this.webViews.length === webViews ? branch : null;
    }
    this.setClip(outer);
  }

  private repeat(branch: KeptBranch, surroundings: Surroundings): boolean {
    if (this.stale || !branch.takeRepeat(surroundings)) return false;
    if (!branch.texts.every((text) => this.glyphs.keep(text)) || !this.batch.repeat(branch.stretch)) return false;
    this.frames.push(...branch.frames);
    this.texts.push(...branch.texts);
    return true;
  }

  private setClip(clip: PixelBox): void {
    this.clip = clip;
    this.batch.setClip(clip);
  }

  private measureBox(node: GameNode): Box {
    const { box } = this;
    box.left = -node.anchorX * node.storedWidth;
    box.bottom = -node.anchorY * node.storedHeight;
    box.right = box.left + node.storedWidth;
    box.top = box.bottom + node.storedHeight;
    return box;
  }

  private drawSprite(node: GameNode, drawn: Drawn, matrix: Matrix2D, alpha: number): void {
    const frame = drawn.sprite!.spriteFrame;
    if (!frame?.isValid) return;
    const picture = pictureOf(frame);
    if (!picture) return;
    this.frames.push(frame);
    drawSprite(this.batch, matrix, this.box, drawn.sprite!, picture, packColor(parseColor(node.color), alpha));
  }

  private drawGraphics(drawn: Drawn, matrix: Matrix2D, alpha: number): void {
    const { commands } = drawn.graphics!;
    if (commands.length === 0) return;
    const pixels = Math.max(scaleOf(matrix), this.unitPixels * 0.5);
    if (!drawn.meshIsCurrent(commands, pixels)) drawn.mesh = tessellate(commands, pixels);
    this.batch.mesh(matrix, drawn.mesh!, alpha, pixelBox(matrix, drawn.mesh!.bounds));
  }

  private drawLabel(node: GameNode, drawn: Drawn, matrix: Matrix2D, alpha: number): void {
    const label = drawn.label!;
    const { layout } = label;
    const { box } = this;
    const x = box.left + (node.storedWidth - layout.width) * ALIGNMENT[label.horizontalAlign];
    const top = box.top - (node.storedHeight - layout.height) * ALIGNMENT[label.verticalAlign];
    const reach = layout.fontSize;
    const textBox = {
      left: x - reach,
      top: top + reach,
      right: x + layout.width + reach,
      bottom: top - layout.height - reach,
    };
    if (!this.batch.isVisible(pixelBox(matrix, textBox))) return;

    drawn.text = this.glyphs.runOf(label, this.densityFor(matrix), drawn.text);
    this.texts.push(drawn.text);
    drawText(this.batch, matrix, x, top, drawn.text, label, alpha);
  }

  /** Texts on enlarged nodes are painted larger, in a few steps, so that a growing node does not repaint them. */
  private densityFor(matrix: Matrix2D): number {
    const enlarged = scaleOf(matrix) / this.unitPixels;
    return enlarged <= 1.15 ? this.unitPixels : this.unitPixels * Math.min(Math.ceil(enlarged * 2) / 2, 4);
  }
}

function forgetBranchesAround(changed: GameNode): void {
  for (let node: GameNode | null = changed; node; node = node.parent) {
    const drawn = node.drawn as Drawn | null;
    if (drawn?.branch) drawn.branch = null;
  }
}

/** Writes the node's own map to device pixels. */
function place(node: GameNode, above: Matrix2D, matrix: Matrix2D): void {
  const { x, y, scaleX, scaleY, angle } = node;
  const cosine = angle === 0 ? 1 : Math.cos(angle * DEGREE);
  const sine = angle === 0 ? 0 : Math.sin(angle * DEGREE);
  const a = cosine * scaleX;
  const b = sine * scaleX;
  const c = -sine * scaleY;
  const d = cosine * scaleY;
  matrix.a = above.a * a + above.c * b;
  matrix.b = above.b * a + above.d * b;
  matrix.c = above.a * c + above.c * d;
  matrix.d = above.b * c + above.d * d;
  matrix.tx = above.a * x + above.c * y + above.tx;
  matrix.ty = above.b * x + above.d * y + above.ty;
}

/** The upright box around a node's box, in device pixels. */
function pixelBox({ a, b, c, d, tx, ty }: Matrix2D, { left, bottom, right, top }: Box): PixelBox {
  return {
    left: Math.min(a * left, a * right) + Math.min(c * bottom, c * top) + tx,
    top: Math.min(b * left, b * right) + Math.min(d * bottom, d * top) + ty,
    right: Math.max(a * left, a * right) + Math.max(c * bottom, c * top) + tx,
    bottom: Math.max(b * left, b * right) + Math.max(d * bottom, d * top) + ty,
  };
}

/** Pixels that the visible area fills only in part would shine through a veil over all of it. */
function wholePixelsOf({ x, y, width, height }: Rect): PixelBox {
  const slack = 0.01;
  return {
    left: Math.ceil(x - slack),
    top: Math.ceil(y - slack),
    right: Math.floor(x + width + slack),
    bottom: Math.floor(y + height + slack),
  };
}

function rounded(left: number, top: number, right: number, bottom: number): PixelBox {
  return { left: Math.round(left), top: Math.round(top), right: Math.round(right), bottom: Math.round(bottom) };
}

/** The frame's picture; one made of raw pixels gets its texture when it is first drawn. */
function pictureOf(frame: SpriteFrame): Picture | null {
  if (!frame.texture && frame.pixels) {
    const picture = texturePicture(new PixelTexture(frame.pixels));
    frame.texture = picture;
    frame.onRelease = () => picture.destroy();
  }
  return frame.texture as Picture | null;
}

class PixelTexture extends Texture {
  constructor(private readonly pixels: Pixels) {
    super(pixels.width, pixels.height);
  }

  override send(gl: WebGL): void {
    const { width, height, rgba } = this.pixels;
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, width, height, 0, gl.RGBA, gl.UNSIGNED_BYTE, rgba);
  }
}
