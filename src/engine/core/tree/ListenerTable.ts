// biome-ignore lint/suspicious/noExplicitAny: each event type has arguments of its own
export type Handler = (...args: any[]) => void;

interface Listener {
  handler: Handler;
  target: object | undefined;
  capture: boolean;
  once: boolean;
  removed: boolean;
}

/** Nodes and components that have been destroyed hear nothing more, even where they forgot to leave. */
function isDead({ target }: Listener): boolean {
  return (target as { isValid?: boolean } | undefined)?.isValid === false;
}

/**
 * The listeners of one node. The lists are replaced, never changed, so that a handler may add and remove listeners:
 * added ones miss the running event, removed ones are not called any more.
 */
export class ListenerTable {
  private readonly lists = new Map<string, readonly Listener[]>();

  /** Living listeners. */
  get size(): number {
    let size = 0;
    for (const list of this.lists.values()) for (const listener of list) if (!isDead(listener)) size++;
    return size;
  }

  add(type: string, handler: Handler, target: object | undefined, capture: boolean, once: boolean): void {
    const list = this.lists.get(type) ?? [];
    if (list.some((l) => l.handler === handler && l.target === target && l.capture === capture)) return;
    this.lists.set(type, [...list, { handler, target, capture, once, removed: false }]);
  }

  /** Without a handler every listener of the type goes; without a capture flag both phases are meant. */
  remove(type: string, handler?: Handler, target?: object, capture?: boolean): void {
    this.removeWhere(type, (l) => {
      if (handler && l.handler !== handler) return false;
      if (handler || target ? l.target !== target : false) return false;
      return capture === undefined || l.capture === capture;
    });
  }

  removeTarget(target: object): void {
    for (const type of [...this.lists.keys()]) this.removeWhere(type, (l) => l.target === target);
  }

  hasAny(types: readonly string[]): boolean {
    if (this.lists.size === 0) return false;
    return types.some((type) => this.lists.has(type));
  }

  /** Calls the listeners of one phase in the order of registration. */
  call(type: string, capture: boolean, args: readonly unknown[], guard?: (call: () => void) => void): void {
    const list = this.lists.get(type);
    if (!list) return;
    for (const listener of list) {
      if (listener.removed || listener.capture !== capture) continue;
      if (isDead(listener)) {
        this.removeWhere(type, isDead);
        continue;
      }
      if (listener.once) this.removeWhere(type, (l) => l === listener);
      if (guard) guard(() => listener.handler.apply(listener.target, args as unknown[]));
      else listener.handler.apply(listener.target, args as unknown[]);
    }
  }

  clear(): void {
    for (const type of [...this.lists.keys()]) this.removeWhere(type, () => true);
  }

  private removeWhere(type: string, matches: (listener: Listener) => boolean): void {
    const list = this.lists.get(type);
    if (!list) return;
    const kept = list.filter((l) => !matches(l));
    if (kept.length === list.length) return;
    for (const listener of list) if (!kept.includes(listener)) listener.removed = true;
    if (kept.length) this.lists.set(type, kept);
    else this.lists.delete(type);
  }
}
