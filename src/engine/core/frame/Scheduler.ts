import { TIME_TOLERANCE } from '../geometry';
import { reportError } from '../host/errors';

/** Timers stand still while their owner does not run. */
export interface TimerOwner {
  readonly running: boolean;
}

// biome-ignore lint/suspicious/noExplicitAny: cancelling takes any handler
type TimerHandler = (...args: any[]) => void;

interface Timer {
  readonly owner: TimerOwner | null;
  readonly handler: TimerHandler;
  readonly interval: number;
  /** Seconds until the next call. */
  left: number;
  callsLeft: number;
  /** Seconds since the last call. */
  sinceCall: number;
  readonly setInFrame: number;
  cancelled: boolean;
}

export interface TimerPlan {
  interval: number;
  repeat?: number;
  delay?: number;
}

/**
 * All timers of the game in the order in which they were set. A timer is looked at once per frame, from the frame after
 * the one that set it; what a repeating timer missed is dropped.
 */
class Scheduler {
  private readonly timers: Timer[] = [];
  private readonly byOwner = new Map<TimerOwner, Timer[]>();
  private frame = 0;

  get count(): number {
    return this.timers.reduce((count, timer) => count + (timer.cancelled ? 0 : 1), 0);
  }

  /** A handler that the owner has already set starts again. */
  set(owner: TimerOwner | null, handler: TimerHandler, plan: TimerPlan): () => void {
    if (owner) this.cancel(owner, handler);
    const timer: Timer = {
      owner,
      handler,
      interval: plan.interval,
      left: plan.delay ?? plan.interval,
      callsLeft: (plan.repeat ?? Number.POSITIVE_INFINITY) + 1,
      sinceCall: 0,
      setInFrame: this.frame,
      cancelled: false,
    };
    this.timers.push(timer);
    if (owner) {
      const own = this.byOwner.get(owner);
      if (own) own.push(timer);
      else this.byOwner.set(owner, [timer]);
    }
    return () => this.drop(timer);
  }

  cancel(owner: TimerOwner, handler: (...args: never[]) => void): void {
    const timer = this.byOwner.get(owner)?.find((t) => t.handler === handler);
    if (timer) this.drop(timer);
  }

  cancelAll(owner: TimerOwner): void {
    for (const timer of this.byOwner.get(owner) ?? []) timer.cancelled = true;
    this.byOwner.delete(owner);
  }

  clear(): void {
    for (const timer of this.timers) timer.cancelled = true;
    this.byOwner.clear();
  }

  /** Timers set from now on belong to the new frame and wait for the next one. */
  beginFrame(): void {
    this.frame++;
  }

  advance(dt: number): void {
    const timers = this.timers;
    let kept = 0;
    for (let i = 0; i < timers.length; i++) {
      const timer = timers[i]!;
      if (!timer.cancelled && timer.setInFrame !== this.frame && (!timer.owner || timer.owner.running)) {
        this.tick(timer, dt);
      }
      if (!timer.cancelled) timers[kept++] = timer;
    }
    timers.length = kept;
  }

  private tick(timer: Timer, dt: number): void {
    timer.left -= dt;
    timer.sinceCall += dt;
    if (timer.left > TIME_TOLERANCE) return;
    const elapsed = timer.sinceCall;
    timer.sinceCall = 0;
    timer.callsLeft--;
    if (timer.callsLeft <= 0) this.drop(timer);
    else timer.left = timer.interval > 0 ? timer.interval - (-timer.left % timer.interval) : 0;
    try {
      timer.handler.call(timer.owner, elapsed);
    } catch (error) {
      reportError(error);
    }
  }

  private drop(timer: Timer): void {
    timer.cancelled = true;
    if (!timer.owner) return;
    const own = this.byOwner.get(timer.owner);
    if (!own) return;
    const index = own.indexOf(timer);
    if (index >= 0) own.splice(index, 1);
    if (own.length === 0) this.byOwner.delete(timer.owner);
  }
}

export const scheduler = new Scheduler();
