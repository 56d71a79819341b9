import { frameLists } from '../frame/FrameLists';
import { scheduler } from '../frame/Scheduler';
import type { GameNode } from './GameNode';
import { disableComponent, enableComponent, removeComponent } from './lifecycle';
import { Stage } from './Stage';

export type ComponentClass<T> = abstract new (...args: never[]) => T;

/**
 * Behaviour or data on a node. The hooks run in this order: `onLoad` once, `onEnable`, `start` once before the first
 * `update`, `update`, `lateUpdate`, `onDisable`, `onDestroy` (only after an `onLoad`).
 *
 * `clone()` copies all own plain properties but functions; a class lists further exceptions in `static notCopied`.
 */
export abstract class Component {
  /** One instance for each node. */
  static readonly unique: boolean = false;
  /** Classes added beside this one when the node has none of them. */
  static readonly requires: readonly (new () => Component)[] = [];
  static readonly notCopied: readonly string[] = [];

  node!: GameNode;
  /** Bits of `Stage`. */
  stage = 0;
  private _enabled = true;

  get enabled(): boolean {
    return this._enabled;
  }
  set enabled(value: boolean) {
    if (value === this._enabled) return;
    this._enabled = value;
    if (!this.node?.shown) return;
    if (value) enableComponent(this);
    else disableComponent(this);
  }

  get isValid(): boolean {
    return !(this.stage & Stage.Removed) && !!this.node?.isValid;
  }

  /** Enabled, on an active node of the running scene. */
  get running(): boolean {
    return (this.stage & Stage.Running) !== 0;
  }

  /** The component has its node and its first properties; the node may still be outside the running scene. */
  onAttached(): void {}
  onLoad(): void {}
  onEnable(): void {}
  start(): void {}
  update(_dt: number): void {}
  lateUpdate(_dt: number): void {}
  onDisable(): void {}
  onDestroy(): void {}

  /** Once after `delay` seconds; 0 means the next frame. A handler that is already set starts again. */
  scheduleOnce(handler: () => void, delay = 0): void {
    scheduler.set(this, handler, { interval: delay, repeat: 0 });
  }

  /**
   * Every `interval` seconds (0: every frame), `repeat` times after the first call. The first call comes after `delay`,
   * or after one interval when that is left out.
   */
  schedule(handler: (dt: number) => void, interval = 0, repeat = Number.POSITIVE_INFINITY, delay?: number): void {
    scheduler.set(this, handler, { interval, repeat, delay });
  }

  unschedule(handler: (...args: never[]) => void): void {
    scheduler.cancel(this, handler);
  }

  destroy(): void {
    removeComponent(this);
  }

  getComponent<T extends Component>(type: ComponentClass<T>): T | null {
    return this.node.getComponent(type);
  }
}

frameLists.setPlainHooks(Component.prototype);
