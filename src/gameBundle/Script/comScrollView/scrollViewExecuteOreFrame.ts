import { Component, engine } from '@engine';

/** Runs a generator in portions: about a budget of milliseconds for each frame, at least one step. */
export class scrollViewExecuteOreFrame extends Component {
  static override readonly notCopied = ['generator', 'finish'];

  private generator: Iterator<unknown> | null = null;
  private budgetMs = 0;
  private finish: (() => void) | null = null;

  /** Ends an earlier run. Resolves when the run is over or has been given up. */
  executePreFrame(generator: Iterator<unknown>, budgetMs: number): Promise<void> {
    this.stopExecuteFrame();
    return new Promise((resolve) => {
      this.generator = generator;
      this.budgetMs = budgetMs;
      this.finish = resolve;
      this.runPortion();
    });
  }

  stopExecuteFrame(onStopped?: () => void): void {
    this.unschedule(this.runPortion);
    const finish = this.finish;
    this.generator = null;
    this.finish = null;
    finish?.();
    onStopped?.();
  }

  override onDisable(): void {
    this.stopExecuteFrame();
  }

  private runPortion(): void {
    const { generator } = this;
    if (!generator) return;
    const end = engine.clock.nowMs() + this.budgetMs;
    do {
      const { done } = generator.next();
      // The step may have stopped this run or begun another.
      if (this.generator !== generator) return;
      if (done) {
        this.stopExecuteFrame();
        return;
      }
    } while (engine.clock.nowMs() <= end);
    this.scheduleOnce(this.runPortion);
  }
}
