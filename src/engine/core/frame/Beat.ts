/** The screen's frames come a little early or late. */
const SLACK_SECONDS = 0.004;

/** Gathers the time of frames and hands it out a few times a second: a frame in which nothing has moved is not drawn. */
export class Beat {
  /** In a frame with a beat, the time since the beat before; 0 in all others. */
  seconds = 0;
  private gathered = 0;

  constructor(private readonly perSecond: number) {}

  /** Once for each frame; answers `seconds`. */
  advance(dt: number): number {
    this.gathered += dt;
    this.seconds = this.gathered + SLACK_SECONDS >= 1 / this.perSecond ? this.gathered : 0;
    this.gathered -= this.seconds;
    return this.seconds;
  }

  reset(): void {
    this.seconds = 0;
    this.gathered = 0;
  }
}

/**
 * For what drifts, glows and breathes all day, by less than a pixel from beat to beat. As all of it moves in the same
 * frames, a screen at rest leaves two frames of three undrawn.
 */
export const slowBeat = new Beat(20);

/** Draws what is calm: see `GameNode.calm`. */
export const calmBeat = new Beat(30);

/** `slowBeat` for calm nodes. It comes with every second picture of theirs: others would show its steps unevenly. */
export const calmSlowBeat = new Beat(15);
