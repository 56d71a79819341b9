import { engine } from '@engine';
import type { EventPayloadMap } from './EventPayloadMap';
import type { GameEventName } from './GameEvent';

type Handler<T = never> = (payload: T) => void;

interface Listener {
  handler: Handler;
  target: object;
  once: boolean;
  removed: boolean;
}

/** Delivers named events to their listeners; a target is the receiver of its handlers and the key to remove them. */
export class EventBus {
  private readonly listeners = new Map<GameEventName, Listener[]>();
  private keep: ((deliver: () => void) => void) | null = null;

  /** Equal before and after something that cleans up behind itself. */
  get listenerCount(): number {
    return [...this.listeners.values()].flat().length;
  }

  on<K extends GameEventName>(name: K, handler: Handler<EventPayloadMap[K]>, target: object): void {
    this.add(name, handler, target, false);
  }

  once<K extends GameEventName>(name: K, handler: Handler<EventPayloadMap[K]>, target: object): void {
    this.add(name, handler, target, true);
  }

  off<K extends GameEventName>(name: K, handler: Handler<EventPayloadMap[K]>, target: object): void {
    this.removeWhere(name, (listener) => listener.handler === handler && listener.target === target);
  }

  targetOff(target: object): void {
    for (const name of this.listeners.keys()) this.removeWhere(name, (listener) => listener.target === target);
  }

  /** Runs every listener of the event before it returns. A failing listener is logged and stops nobody else. */
  emit<K extends GameEventName>(name: K, payload: EventPayloadMap[K]): void {
    if (this.keep) {
      this.keep(() => this.emit(name, payload));
      return;
    }
    for (const listener of [...(this.listeners.get(name) ?? [])]) {
      if (listener.removed) continue;
      if (listener.once) this.removeWhere(name, (other) => other === listener);
      try {
        (listener.handler as Handler<EventPayloadMap[K]>).call(listener.target, payload);
      } catch (error) {
        engine.log.error(`[EventManager] listener of ${name} failed`, error);
      }
    }
  }

  /** What is emitted while the action runs is not delivered: `keep` gets it, to deliver it later or never. */
  withhold<T>(keep: (deliver: () => void) => void, action: () => T): T {
    const outer = this.keep;
    this.keep = keep;
    try {
      return action();
    } finally {
      this.keep = outer;
    }
  }

  clear(): void {
    for (const name of this.listeners.keys()) this.removeWhere(name, () => true);
  }

  private add(name: GameEventName, handler: Handler, target: object, once: boolean): void {
    const list = this.listeners.get(name);
    const listener = { handler, target, once, removed: false };
    if (list) list.push(listener);
    else this.listeners.set(name, [listener]);
  }

  private removeWhere(name: GameEventName, matches: (listener: Listener) => boolean): void {
    const kept = (this.listeners.get(name) ?? []).filter((listener) => {
      if (!matches(listener)) return true;
      listener.removed = true; // a delivery under way skips it
      return false;
    });
    if (kept.length > 0) this.listeners.set(name, kept);
    else this.listeners.delete(name);
  }
}

/** The one bus of the process. */
export const EventManager = new EventBus();
