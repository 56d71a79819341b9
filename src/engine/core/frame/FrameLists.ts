import { guard, reportError } from '../host/errors';
import type { Component } from '../tree/Component';
import { Stage } from '../tree/Stage';

/** Something that moves nodes together with the tweens, before the timers. */
export interface Mover {
  readonly running: boolean;
  advanceMotion(dt: number): void;
}

type Hook = 'update' | 'lateUpdate';
const listedBit = { update: Stage.ListedForUpdate, lateUpdate: Stage.ListedForLateUpdate } as const;

/** The components that take part in a frame. Only those with a hook of their own are listed. */
class FrameLists {
  private plain!: Pick<Component, Hook | 'start'>;
  private readonly starting: Component[] = [];
  private readonly hooked: Record<Hook, Component[]> = { update: [], lateUpdate: [] };
  private readonly movers: Mover[] = [];

  /** Tells the empty hooks apart from overridden ones. */
  setPlainHooks(prototype: Component): void {
    this.plain = prototype;
  }

  /** A component has been enabled. */
  add(component: Component): void {
    if (component.stage & Stage.Started) {
      this.list(component);
    } else if (!(component.stage & Stage.ListedForStart)) {
      component.stage |= Stage.ListedForStart;
      this.starting.push(component);
    }
  }

  addMover(mover: Mover): void {
    if (!this.movers.includes(mover)) this.movers.push(mover);
  }

  runStarts(): void {
    // A start may enable further components; they start in the same frame.
    for (let i = 0; i < this.starting.length; i++) {
      const component = this.starting[i]!;
      component.stage &= ~Stage.ListedForStart;
      if (!component.running) continue;
      component.stage |= Stage.Started;
      if (component.start !== this.plain.start) guard(() => component.start());
      if (component.running) this.list(component);
    }
    this.starting.length = 0;
  }

  runMovers(dt: number): void {
    const movers = this.movers;
    const count = movers.length;
    let kept = 0;
    for (let i = 0; i < movers.length; i++) {
      const mover = movers[i]!;
      if (!mover.running) continue;
      movers[kept++] = mover;
      if (i < count) guard(() => mover.advanceMotion(dt));
    }
    movers.length = kept;
  }

  /** Components listed meanwhile wait for the next frame. */
  run(hook: Hook, dt: number): void {
    const list = this.hooked[hook];
    const count = list.length;
    let kept = 0;
    for (let i = 0; i < list.length; i++) {
      const component = list[i]!;
      if (!component.running) {
        component.stage &= ~listedBit[hook];
        continue;
      }
      list[kept++] = component;
      if (i >= count) continue;
      try {
        component[hook](dt);
      } catch (error) {
        reportError(error);
      }
    }
    list.length = kept;
  }

  private list(component: Component): void {
    for (const hook of ['update', 'lateUpdate'] as const) {
      if (component.stage & listedBit[hook] || component[hook] === this.plain[hook]) continue;
      component.stage |= listedBit[hook];
      this.hooked[hook].push(component);
    }
  }
}

export const frameLists = new FrameLists();
