/** Work may begin until this many milliseconds after the start of a frame. */
const BUDGET = 6;

/**
 * Work that holds up the game, one piece after the other. What comes too late in a frame waits for the next one: a fast
 * device does several in each, a slow one a single one, and the game goes on moving.
 */
export class FrameTurns {
  private last: Promise<unknown> = Promise.resolve();
  private frameStart = Number.NEGATIVE_INFINITY;

  take<T>(work: () => Promise<T>): Promise<T> {
    const result = this.last.then(() => this.untilThereIsTime()).then(work);
    this.last = result.catch(() => {});
    return result;
  }

  private async untilThereIsTime(): Promise<void> {
    if (performance.now() - this.frameStart > BUDGET) this.frameStart = await new Promise(requestAnimationFrame);
  }
}
