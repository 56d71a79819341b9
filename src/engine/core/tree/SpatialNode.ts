import { boundsOf, type Point, type Rect, rectContains } from '../geometry';
import { DrawFlag } from '../RenderSeam';

/** Something that decides the node's size by itself, such as a text. */
export interface SizeSource {
  /** Writes the size that is due; called before the node's size is read. */
  settle(): void;
  /** Somebody else has set the size. */
  resized(): void;
}

const DEGREE = Math.PI / 180;

/**
 * Place, size and look of a node. Its own space has the origin at its anchor; its position is the anchor's place in the
 * parent's space. World matrices are computed when somebody asks, and kept until the node or an ancestor moves.
 */
export abstract class SpatialNode {
  abstract readonly parent: SpatialNode | null;
  abstract readonly children: readonly SpatialNode[];
  abstract readonly isValid: boolean;

  sizeSource: SizeSource | null = null;
  /** Raised when a layout on this node has to look again: its own box, its children or one of their boxes changed. */
  layoutVersion = 0;

  private _x = 0;
  private _y = 0;
  private _scaleX = 1;
  private _scaleY = 1;
  private _angle = 0;
  private _opacity = 255;
  private _color = '#FFFFFF';
  private _width = 0;
  private _height = 0;
  private _anchorX = 0.5;
  private _anchorY = 0.5;

  private cos = 1;
  private sin = 0;
  /** When this is set, it is set on all descendants too. */
  private worldStale = true;
  private a = 1;
  private b = 0;
  private c = 0;
  private d = 1;
  private tx = 0;
  private ty = 0;

  get x(): number {
    return this._x;
  }
  set x(value: number) {
    if (value === this._x) return;
    this._x = value;
    this.moved();
    this.notify('positionchanged');
  }

  get y(): number {
    return this._y;
  }
  set y(value: number) {
    if (value === this._y) return;
    this._y = value;
    this.moved();
    this.notify('positionchanged');
  }

  get position(): Point {
    return { x: this._x, y: this._y };
  }
  set position(value: Point) {
    this.setPosition(value.x, value.y);
  }

  get scaleX(): number {
    return this._scaleX;
  }
  set scaleX(value: number) {
    this.setScale(value, this._scaleY);
  }

  get scaleY(): number {
    return this._scaleY;
  }
  set scaleY(value: number) {
    this.setScale(this._scaleX, value);
  }

  /** Reading gives scaleX; writing sets both. */
  get scale(): number {
    return this._scaleX;
  }
  set scale(value: number) {
    this.setScale(value, value);
  }

  get angle(): number {
    return this._angle;
  }
  set angle(value: number) {
    if (value === this._angle) return;
    this._angle = value;
    // Quarter turns are exact, so that corners of turned boxes meet.
    const quarters = value / 90;
    if (Number.isInteger(quarters)) {
      const turn = ((quarters % 4) + 4) % 4;
      this.cos = turn === 0 ? 1 : turn === 2 ? -1 : 0;
      this.sin = turn === 1 ? 1 : turn === 3 ? -1 : 0;
    } else {
      this.cos = Math.cos(value * DEGREE);
      this.sin = Math.sin(value * DEGREE);
    }
    this.moved();
  }

  get opacity(): number {
    return this._opacity;
  }
  set opacity(value: number) {
    const opacity = Math.min(255, Math.max(0, value));
    if (opacity === this._opacity) return;
    this._opacity = opacity;
    this.markDrawn(DrawFlag.Tint);
  }

  /** With all ancestors taken in. */
  get shownOpacity(): number {
    return this.parent ? (this._opacity * this.parent.shownOpacity) / 255 : this._opacity;
  }

  get color(): string {
    return this._color;
  }
  set color(value: string) {
    if (value === this._color) return;
    this._color = value;
    this.markDrawn(DrawFlag.Tint);
    this.notify('colorchanged');
  }

  get width(): number {
    this.sizeSource?.settle();
    return this._width;
  }
  set width(value: number) {
    this.setContentSize(value, this._height);
  }

  get height(): number {
    this.sizeSource?.settle();
    return this._height;
  }
  set height(value: number) {
    this.setContentSize(this._width, value);
  }

  get anchorX(): number {
    return this._anchorX;
  }
  set anchorX(value: number) {
    this.setAnchorPoint(value, this._anchorY);
  }

  get anchorY(): number {
    return this._anchorY;
  }
  set anchorY(value: number) {
    this.setAnchorPoint(this._anchorX, value);
  }

  setPosition(x: number, y: number): this {
    if (x === this._x && y === this._y) return this;
    this._x = x;
    this._y = y;
    this.moved();
    this.notify('positionchanged');
    return this;
  }

  setScale(x: number, y = x): this {
    if (x === this._scaleX && y === this._scaleY) return this;
    this._scaleX = x;
    this._scaleY = y;
    this.moved();
    this.notify('scalechanged');
    return this;
  }

  setContentSize(width: number, height: number): this {
    if (width === this._width && height === this._height) return this;
    this.writeSize(width, height);
    this.sizeSource?.resized();
    return this;
  }

  /** For size sources: stores a size without telling the source. */
  writeSize(width: number, height: number): void {
    if (width === this._width && height === this._height) return;
    this._width = width;
    this._height = height;
    this.markDrawn(DrawFlag.Size);
    this.boxChanged();
    this.notify('sizechanged');
  }

  /** The stored size, without asking the size source. */
  get storedWidth(): number {
    return this._width;
  }
  get storedHeight(): number {
    return this._height;
  }

  settleSize(): void {
    this.sizeSource?.settle();
  }

  setAnchorPoint(x: number, y: number): this {
    if (x === this._anchorX && y === this._anchorY) return this;
    this._anchorX = x;
    this._anchorY = y;
    this.markDrawn(DrawFlag.Size);
    this.boxChanged();
    return this;
  }

  localToWorld(point: Point): Point {
    this.updateWorld();
    return {
      x: this.a * point.x + this.c * point.y + this.tx,
      y: this.b * point.x + this.d * point.y + this.ty,
    };
  }

  /** Squeezed to nothing, as by a scale of 0 here or above: it has no inside. */
  get isSqueezed(): boolean {
    return this.determinant() === 0;
  }

  /** A node squeezed to nothing answers its own origin. */
  worldToLocal(point: Point): Point {
    const determinant = this.determinant();
    if (determinant === 0) return { x: 0, y: 0 };
    const x = point.x - this.tx;
    const y = point.y - this.ty;
    return { x: (this.d * x - this.c * y) / determinant, y: (this.a * y - this.b * x) / determinant };
  }

  /** Of the anchor. */
  worldPosition(): Point {
    this.updateWorld();
    return { x: this.tx, y: this.ty };
  }

  /** In the node's own space. */
  localBox(): Rect {
    const { width, height } = this;
    return { x: -this._anchorX * width, y: -this._anchorY * height, width, height };
  }

  worldBox(): Rect {
    return boundsOf(this.worldCorners());
  }

  boxIn(other: SpatialNode, padding = 0): Rect {
    const box = boundsOf(this.worldCorners().map((corner) => other.worldToLocal(corner)));
    return {
      x: box.x - padding,
      y: box.y - padding,
      width: box.width + 2 * padding,
      height: box.height + 2 * padding,
    };
  }

  /** Whether a world point lies in the node's box, edges inside. */
  containsWorld(point: Point): boolean {
    const box = this.localBox();
    if (box.width <= 0 || box.height <= 0) return false;
    if (this.isSqueezed) return false;
    return rectContains(box, this.worldToLocal(point));
  }

  abstract markDrawn(flag: number): void;

  protected abstract notify(type: string): void;

  /** The place in the world has to be computed anew, here and below. */
  protected staleWorld(): void {
    if (this.worldStale) return;
    this.worldStale = true;
    for (const child of this.children) child.staleWorld();
  }

  /** Size, anchor or active flag have changed; layouts here and on the parent look at them. */
  boxChanged(): void {
    this.layoutVersion++;
    if (this.parent) this.parent.layoutVersion++;
  }

  private moved(): void {
    if (!this.worldStale) this.staleWorld();
    this.markDrawn(DrawFlag.Transform);
  }

  private determinant(): number {
    this.updateWorld();
    return this.a * this.d - this.b * this.c;
  }

  private worldCorners(): Point[] {
    const { x, y, width, height } = this.localBox();
    return [
      this.localToWorld({ x, y }),
      this.localToWorld({ x: x + width, y }),
      this.localToWorld({ x: x + width, y: y + height }),
      this.localToWorld({ x, y: y + height }),
    ];
  }

  private updateWorld(): void {
    if (!this.worldStale) return;
    const a = this.cos * this._scaleX;
    const b = this.sin * this._scaleX;
    const c = -this.sin * this._scaleY;
    const d = this.cos * this._scaleY;
    const above = this.parent;
    if (above) {
      above.updateWorld();
      this.a = above.a * a + above.c * b;
      this.b = above.b * a + above.d * b;
      this.c = above.a * c + above.c * d;
      this.d = above.b * c + above.d * d;
      this.tx = above.a * this._x + above.c * this._y + above.tx;
      this.ty = above.b * this._x + above.d * this._y + above.ty;
    } else {
      this.a = a;
      this.b = b;
      this.c = c;
      this.d = d;
      this.tx = this._x;
      this.ty = this._y;
    }
    this.worldStale = false;
  }
}
