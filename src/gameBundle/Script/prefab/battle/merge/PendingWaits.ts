import { engine, type GameNode, type Tween } from '@engine';

/** No animation of the effect is waited for longer. */
const ANIMATION_LIMIT = 3;

/** The waits of one play, so that a skip can end them all at once. */
export class PendingWaits {
  private readonly pendingFinishers = new Set<() => void>();
  private ended = false;

  get areEnded(): boolean {
    return this.ended;
  }

  /** Until the time has passed, or `earlier` has settled. */
  pause(seconds: number, earlier?: Promise<unknown>): Promise<void> {
    if (this.ended || seconds <= 0) return Promise.resolve();
    return new Promise((resolve) => {
      const timer = engine.timers.setTimeout(() => finish(), seconds * 1000);
      const finish = () => {
        engine.timers.clearTimeout(timer);
        this.pendingFinishers.delete(finish);
        resolve();
      };
      this.pendingFinishers.add(finish);
      earlier?.then(finish, finish);
    });
  }

  async play(animation: Tween<GameNode>): Promise<void> {
    if (this.ended) return;
    await this.pause(ANIMATION_LIMIT, animation.start().finished());
    animation.stop();
  }

  endAll(): void {
    this.ended = true;
    for (const finish of [...this.pendingFinishers]) finish();
  }
}
