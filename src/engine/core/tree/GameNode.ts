import type { Color } from '../geometry';
import { DrawFlag, drawQueue } from '../RenderSeam';
import type { Component, ComponentClass } from './Component';
import { cloneNode } from './cloneNode';
import { type Handler, ListenerTable } from './ListenerTable';
import { destroyTree, enableComponent, hide, loadComponent, show } from './lifecycle';
import type { Scene } from './Scene';
import { SpatialNode } from './SpatialNode';

export interface NodeOptions {
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  anchorX?: number;
  anchorY?: number;
  scale?: number;
  scaleX?: number;
  scaleY?: number;
  angle?: number;
  opacity?: number;
  color?: Color;
  zIndex?: number;
  active?: boolean;
  calm?: boolean;
}

export type NodeEventType =
  | 'touchstart'
  | 'touchmove'
  | 'touchend'
  | 'touchcancel'
  | 'sizechanged'
  | 'screenchanged'
  | 'scalechanged'
  | 'positionchanged'
  | 'colorchanged'
  | (string & {});

const optionNames = [
  'x',
  'y',
  'width',
  'height',
  'anchorX',
  'anchorY',
  'scale',
  'scaleX',
  'scaleY',
  'angle',
  'opacity',
  'color',
  'zIndex',
  'active',
  'calm',
] as const satisfies readonly (keyof NodeOptions)[];

type Fields = Record<string, unknown>;

const noNodes: readonly GameNode[] = Object.freeze([]);
const noComponents: readonly Component[] = Object.freeze([]);

/**
 * A node of the scene tree.
 *
 * Lists of children and components are replaced, never changed in place: a loop over `children` may destroy, add or
 * move nodes.
 */
export class GameNode extends SpatialNode {
  /** Free fields of the game. They are not copied by `clone`. */
  [tag: `__${string}`]: unknown;

  name: string;
  /** Active, in the running scene, and its components' hooks have run. */
  shown = false;
  /** What the renderer keeps for this node; see RenderSeam. */
  drawn: unknown = null;
  drawFlags: number = DrawFlag.All;
  drawQueued = false;
  /**
   * What moves here and below by itself, all day: 30 pictures a second are enough for it, unless something else is drawn
   * in between, and less than a quarter of a pixel is not worth one. Null: as the parent has it.
   */
  calm: boolean | null = null;

  private _parent: GameNode | null = null;
  private _children: readonly GameNode[] = noNodes;
  private _drawOrder: readonly GameNode[] | null = null;
  private _components: readonly Component[] = noComponents;
  private _active = true;
  private _zIndex = 0;
  private _valid = true;
  private destroying = false;
  private _listeners: ListenerTable | null = null;

  /** Only the options named in NodeOptions are read, so records with more in them may be passed on. */
  constructor(name = '', options: NodeOptions = {}) {
    super();
    this.name = name;
    for (const key of optionNames) if (options[key] !== undefined) (this as NodeOptions as Fields)[key] = options[key];
  }

  get isValid(): boolean {
    return this._valid;
  }

  get active(): boolean {
    return this._active;
  }
  set active(value: boolean) {
    if (value === this._active) return;
    this._active = value;
    if (!this._valid || this.destroying) return;
    this.boxChanged();
    if (value) {
      this.drawFlags |= DrawFlag.Visible;
      if (this._parent?.shown) show(this);
    } else {
      this.markDrawn(DrawFlag.Visible);
      hide(this);
    }
  }

  /** The node and all its ancestors are active. */
  get activeInHierarchy(): boolean {
    let node: GameNode | null = this;
    while (node) {
      if (!node._active || !node._valid) return false;
      node = node._parent;
    }
    return true;
  }

  get zIndex(): number {
    return this._zIndex;
  }
  set zIndex(value: number) {
    if (value === this._zIndex) return;
    this._zIndex = value;
    this._parent?.orderChanged();
  }

  // ---------- tree ----------

  get parent(): GameNode | null {
    return this._parent;
  }
  set parent(value: GameNode | null) {
    if (value === this._parent) return;
    if (value) value.insertChild(this, value._children.length);
    else this.removeFromParent();
  }

  get children(): readonly GameNode[] {
    return this._children;
  }

  get childrenCount(): number {
    return this._children.length;
  }

  /** Children from the lowest to the topmost: by z-order, then by sibling index. */
  get drawOrder(): readonly GameNode[] {
    if (!this._drawOrder) {
      const sorted = this._children.every((child, i, all) => i === 0 || all[i - 1]!._zIndex <= child._zIndex);
      this._drawOrder = sorted ? this._children : [...this._children].sort((a, b) => a._zIndex - b._zIndex);
    }
    return this._drawOrder;
  }

  get root(): GameNode {
    let node: GameNode = this;
    while (node._parent) node = node._parent;
    return node;
  }

  /** The scene the node runs in, active or not; null outside the running tree. */
  get scene(): Scene | null {
    const { root } = this;
    return root.isRunningScene ? (root as Scene) : null;
  }

  get isRunningScene(): boolean {
    return false;
  }

  addChild<T extends GameNode>(child: T, zIndex?: number): T {
    if (zIndex !== undefined) child.zIndex = zIndex;
    this.insertChild(child, this._children.length);
    return child;
  }

  /** A dead node takes no children, and a dead child goes nowhere. */
  insertChild(child: GameNode, siblingIndex: number): void {
    if (!this._valid || !child._valid || child.destroying) return;
    for (let above: GameNode | null = this; above; above = above._parent) {
      if (above === child) throw new Error(`"${child.name}" cannot be put below itself`);
    }
    if (child._parent === this) {
      child.setSiblingIndex(siblingIndex);
      return;
    }
    child.leaveParent();
    const children = [...this._children];
    children.splice(Math.max(0, siblingIndex), 0, child);
    child._parent = this;
    child.staleWorld();
    this.setChildren(children);
    if (this.shown && child._active) {
      if (!child.shown) show(child);
    } else if (child.shown) {
      hide(child);
    }
  }

  /** Components and listeners stay; the node can be put back. */
  removeFromParent(): void {
    if (!this._parent) return;
    this.leaveParent();
    this.staleWorld();
    if (this.shown) hide(this);
  }

  /** Takes effect at once: afterwards the node and all below it are invalid and nowhere to be found. */
  destroy(): void {
    if (!this._valid || this.destroying) return;
    this.destroying = true;
    destroyTree(this);
  }

  destroyAllChildren(): void {
    for (const child of this._children) child.destroy();
  }

  setSiblingIndex(index: number): void {
    const parent = this._parent;
    if (!parent) return;
    const children = parent._children.filter((child) => child !== this);
    children.splice(Math.max(0, index), 0, this);
    parent.setChildren(children);
  }

  setAsLastSibling(): void {
    this.setSiblingIndex(Number.POSITIVE_INFINITY);
  }

  /** Direct child, first match. */
  getChildByName(name: string): GameNode | null {
    return this._children.find((child) => child.name === name) ?? null;
  }

  /** "BuyBtn/Layout/icon" */
  findByPath(path: string): GameNode | null {
    let node: GameNode | null = this;
    for (const name of path.split('/')) node = node?.getChildByName(name) ?? null;
    return node;
  }

  /** Any depth, depth first. */
  findDescendant(name: string): GameNode | null {
    for (const child of this._children) {
      const found = child.name === name ? child : child.findDescendant(name);
      if (found) return found;
    }
    return null;
  }

  // ---------- components ----------

  get components(): readonly Component[] {
    return this._components;
  }

  /** `props` are set before `onLoad`. A class that allows one instance per node answers the one that is there. */
  addComponent<T extends Component>(type: new () => T, props?: Partial<T>): T {
    const { unique, requires } = type as unknown as typeof Component;
    const present = unique ? this.getComponent(type) : null;
    if (present) return assignGiven(present, props);
    for (const companion of requires) if (!this.getComponent(companion)) this.addComponent(companion);
    const component = new type();
    this.adoptComponent(component);
    assignGiven(component, props);
    component.onAttached();
    loadComponent(component);
    enableComponent(component);
    return component;
  }

  /** Puts a bare component on the node; the caller ends its set-up. */
  adoptComponent(component: Component): void {
    component.node = this;
    if (this._valid) this._components = [...this._components, component];
  }

  forgetComponent(component: Component): void {
    this._components = this._components.filter((other) => other !== component);
    this.markDrawn(DrawFlag.Content);
  }

  getComponent<T extends Component>(type: ComponentClass<T>): T | null {
    for (const component of this._components) if (component instanceof type) return component;
    return null;
  }

  getComponents<T extends Component>(type: ComponentClass<T>): T[] {
    return this._components.filter((component) => component instanceof type) as T[];
  }

  /** The node itself first, then depth first. */
  getComponentInChildren<T extends Component>(type: ComponentClass<T>, includeInactive = false): T | null {
    const own = this.getComponent(type);
    if (own) return own;
    for (const child of this._children) {
      if (!includeInactive && !child._active) continue;
      const found = child.getComponentInChildren(type, includeInactive);
      if (found) return found;
    }
    return null;
  }

  getComponentsInChildren<T extends Component>(type: ComponentClass<T>, includeInactive = false): T[] {
    const found = this.getComponents(type);
    for (const child of this._children) {
      if (includeInactive || child._active) found.push(...child.getComponentsInChildren(type, includeInactive));
    }
    return found;
  }

  /** The node itself first, then its ancestors. */
  getComponentInParent<T extends Component>(type: ComponentClass<T>): T | null {
    for (let node: GameNode | null = this; node; node = node._parent) {
      const found = node.getComponent(type);
      if (found) return found;
    }
    return null;
  }

  // ---------- events ----------

  get listeners(): ListenerTable | null {
    return this._listeners;
  }

  /** The handler runs with the target as `this`. The same listener twice counts once. */
  on(type: NodeEventType, handler: Handler, target?: object, useCapture = false): void {
    this.listen(type, handler, target, useCapture, false);
  }

  once(type: NodeEventType, handler: Handler, target?: object): void {
    this.listen(type, handler, target, false, true);
  }

  off(type: NodeEventType, handler?: Handler, target?: object, useCapture?: boolean): void {
    this._listeners?.remove(type, handler, target, useCapture);
  }

  offTarget(target: object): void {
    this._listeners?.removeTarget(target);
  }

  emit(type: string, ...args: unknown[]): void {
    if (this._valid) this._listeners?.call(type, false, args);
  }

  // ---------- copying, drawing, end ----------

  /** Deep copy: references inside the subtree point into the copy; listeners and callbacks are not copied. */
  clone(): GameNode {
    return cloneNode(this, (name) => new GameNode(name));
  }

  markDrawn(flag: number): void {
    this.drawFlags |= flag;
    if (this.shown && !this.drawQueued && this.drawFlags) drawQueue.add(this);
  }

  /** The last step of a destruction; everybody else calls `destroy`. */
  invalidate(): void {
    this._valid = false;
    this.shown = false;
    this._parent = null;
    this._children = noNodes;
    this._drawOrder = null;
    this._components = noComponents;
    this._listeners?.clear();
    this._listeners = null;
    this.sizeSource = null;
  }

  protected notify(type: string): void {
    if (this._listeners) this.emit(type, this);
  }

  private listen(type: string, handler: Handler, target: object | undefined, capture: boolean, once: boolean): void {
    if (!this._valid) return;
    this._listeners ??= new ListenerTable();
    this._listeners.add(type, handler, target, capture, once);
  }

  private leaveParent(): void {
    const parent = this._parent;
    if (!parent) return;
    this._parent = null;
    parent.setChildren(parent._children.filter((child) => child !== this));
  }

  private setChildren(children: readonly GameNode[]): void {
    this._children = children;
    this.layoutVersion++;
    this.orderChanged();
  }

  private orderChanged(): void {
    this._drawOrder = null;
    this.markDrawn(DrawFlag.Children);
  }
}

/** A property that is left undefined keeps the class's own value. */
function assignGiven<T extends object>(target: T, props: Partial<T> = {}): T {
  for (const [key, value] of Object.entries(props)) {
    if (value !== undefined) (target as Fields)[key] = value;
  }
  return target;
}
