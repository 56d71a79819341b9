import { guard } from '../host/errors';
import { Component } from '../tree/Component';
import { GameNode } from '../tree/GameNode';
import { ListenerTable } from '../tree/ListenerTable';

/** The app goes out of sight and comes back. */
export class AppEvents {
  private readonly listeners = new ListenerTable();
  private targets = new Set<GameNode | Component>();

  get size(): number {
    this.dropDead();
    return this.listeners.size;
  }

  on(type: 'hide' | 'show', fn: () => void, target?: object): void {
    this.listeners.add(type, fn, target, false, false);
    if (target instanceof GameNode || target instanceof Component) this.targets.add(target);
  }

  off(target: object): void {
    this.listeners.removeTarget(target);
  }

  send(type: 'hide' | 'show'): void {
    this.dropDead();
    this.listeners.call(type, false, [], guard);
  }

  /** What a destroyed node or component left behind must not act. */
  private dropDead(): void {
    for (const target of this.targets) {
      if (target.isValid) continue;
      this.listeners.removeTarget(target);
      this.targets.delete(target);
    }
  }
}
