import { guard } from '../host/errors';
import { ListenerTable } from '../tree/ListenerTable';

/** The app goes out of sight and comes back. */
export class AppEvents {
  private readonly listeners = new ListenerTable();

  get size(): number {
    return this.listeners.size;
  }

  on(type: 'hide' | 'show', fn: () => void, target?: object): void {
    this.listeners.add(type, fn, target, false, false);
  }

  off(target: object): void {
    this.listeners.removeTarget(target);
  }

  send(type: 'hide' | 'show'): void {
    this.listeners.call(type, false, [], guard);
  }
}
