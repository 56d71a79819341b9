import { engine } from '@engine';

/** A flight that never reports back keeps its slot no longer than this. */
const LIMIT_MS = 1200;

/** The slots whose element is on its way to them or from them. */
export class SlotFlights {
  /** Slot by the timer that ends the wait for it. */
  private readonly timers = new Map<number, number>();

  constructor(private readonly onChanged: () => void) {}

  get areRunning(): boolean {
    return this.timers.size > 0;
  }

  has(slotIndex: number): boolean {
    return [...this.timers.values()].includes(slotIndex);
  }

  /** `fly` calls back when the element has arrived, perhaps after the wait for it has ended. */
  run(slotIndex: number, fly: (onArrived: () => void) => void, onArrived: () => void): void {
    const timer = engine.timers.setTimeout(() => this.finish(timer), LIMIT_MS);
    this.timers.set(timer, slotIndex);
    this.onChanged();
    try {
      fly(() => {
        onArrived();
        this.finish(timer);
      });
    } catch (error) {
      engine.log.warn('[MergeLayer] slot transition failed', error);
      this.finish(timer);
    }
  }

  cancelAll(): void {
    for (const timer of this.timers.keys()) engine.timers.clearTimeout(timer);
    this.timers.clear();
  }

  private finish(timer: number): void {
    engine.timers.clearTimeout(timer);
    this.timers.delete(timer);
    this.onChanged();
  }
}
