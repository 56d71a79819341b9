import { engine } from '@engine';

/** Answers further apart speak of different times: another device may have stored a save since. */
const MAX_GAP_MS = 20_000;
const NEEDED_ANSWERS = 2;

/** Whether the server has no save at all. One answer may lack a save that is there. */
export class MissingCopy {
  private answersWithout = 0;
  private lastAnswerMs = Number.NEGATIVE_INFINITY;

  get isCertain(): boolean {
    return this.answersWithout >= NEEDED_ANSWERS && this.isRecent;
  }

  noteAnswer(hasCopy: boolean): void {
    const earlier = this.isRecent ? this.answersWithout : 0;
    this.answersWithout = hasCopy ? 0 : earlier + 1;
    this.lastAnswerMs = engine.clock.nowMs();
  }

  private get isRecent(): boolean {
    return engine.clock.nowMs() - this.lastAnswerMs < MAX_GAP_MS;
  }
}
