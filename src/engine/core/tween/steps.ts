import { TIME_TOLERANCE } from '../geometry';
import { guard } from '../host/errors';
import { Component } from '../tree/Component';
import { GameNode } from '../tree/GameNode';
import type { Track } from './tracks';

/** The step goes on in the next frame. */
export const UNFINISHED = -1;

/** One run of a tween. The step's own callbacks may stop it. */
export interface Run {
  running: boolean;
}

export interface Step {
  begin(): void;
  /** Answers the seconds left over, or UNFINISHED. */
  advance(dt: number, run: Run): number;
}

/** Takes a length of time; the tracks read their start values when it begins. */
export class TimedStep implements Step {
  private tracks: Track[] = [];
  private elapsed = 0;

  constructor(
    private readonly seconds: number,
    private readonly makeTracks: () => Track[],
    private readonly ease: (t: number) => number,
    private readonly onUpdate?: (ratio: number) => void,
  ) {}

  begin(): void {
    this.elapsed = 0;
    this.tracks = this.makeTracks();
  }

  advance(dt: number): number {
    this.elapsed += dt;
    const over = this.elapsed - this.seconds;
    const done = over >= -TIME_TOLERANCE;
    const ratio = done ? 1 : this.ease(this.elapsed / this.seconds);
    for (const track of this.tracks) track.apply(ratio);
    if (this.onUpdate) guard(() => this.onUpdate!(ratio));
    return done ? Math.max(0, over) : UNFINISHED;
  }
}

/** Seconds that a frame counts at most where the player has to see or feel them pass: nothing changes while it lasts. */
const LONGEST_FRAME = 0.1;

/** A pause by what the player lives through. */
export class StayStep implements Step {
  private left = 0;

  constructor(private readonly seconds: number) {}

  begin(): void {
    this.left = this.seconds;
  }

  advance(dt: number): number {
    this.left -= Math.min(dt, LONGEST_FRAME);
    return this.left > TIME_TOLERANCE ? UNFINISHED : Math.max(0, -this.left);
  }
}

export class CallStep implements Step {
  constructor(private readonly call: () => void) {}

  begin(): void {}

  advance(dt: number): number {
    guard(this.call);
    return dt;
  }
}

/** One after the other, on one target. */
export class SequenceStep implements Step {
  dropped = false;
  private index = 0;
  private begun = false;

  constructor(
    readonly target: object,
    readonly steps: readonly Step[],
  ) {}

  begin(): void {
    this.index = 0;
    this.begun = false;
  }

  advance(dt: number, run: Run): number {
    let left = dt;
    while (this.index < this.steps.length) {
      // A callback of the step before may have ended or paused the target.
      if (this.dropped || isGone(this.target)) return left;
      if (isPaused(this.target)) return UNFINISHED;
      const step = this.steps[this.index]!;
      if (!this.begun) {
        this.begun = true;
        step.begin();
      }
      left = step.advance(left, run);
      if (left === UNFINISHED || !run.running) return UNFINISHED;
      this.index++;
      this.begun = false;
    }
    return left;
  }
}

/** Side by side; as long as the longest. */
export class ParallelStep implements Step {
  private done: boolean[] = [];
  private elapsedOver = 0;

  constructor(readonly branches: readonly SequenceStep[]) {}

  begin(): void {
    this.done = this.branches.map(() => false);
    for (const branch of this.branches) branch.begin();
  }

  advance(dt: number, run: Run): number {
    let finished = true;
    this.elapsedOver = dt;
    for (let i = 0; i < this.branches.length; i++) {
      if (this.done[i]) continue;
      const left = this.branches[i]!.advance(dt, run);
      if (!run.running) return UNFINISHED;
      if (left === UNFINISHED) finished = false;
      else {
        this.done[i] = true;
        this.elapsedOver = Math.min(this.elapsedOver, left);
      }
    }
    return finished ? this.elapsedOver : UNFINISHED;
  }
}

/** With so much time left in one frame the game has been away. */
const ABSENCE_SECONDS = 10;

/** After an absence only the last part of an endless repetition is played: hours hold many thousand rounds. */
export class RepeatStep implements Step {
  private round = 0;

  constructor(
    readonly body: SequenceStep,
    private readonly times: number,
  ) {}

  begin(): void {
    this.round = 0;
    this.body.begin();
  }

  advance(dt: number, run: Run): number {
    let left = dt;
    while (this.round < this.times) {
      const before = left;
      left = this.body.advance(left, run);
      if (left === UNFINISHED || !run.running) return UNFINISHED;
      this.round++;
      this.body.begin();
      if (this.times < Number.POSITIVE_INFINITY) continue;
      const seconds = before - left;
      // A round that takes no time would never end within this frame.
      if (seconds <= 0) return UNFINISHED;
      // The first round of a frame may have begun before it, and tells nothing about the length of the others.
      if (left > ABSENCE_SECONDS && before < dt) left %= seconds;
    }
    return left;
  }
}

function nodeOf(target: object): GameNode | null {
  if (target instanceof GameNode) return target;
  return target instanceof Component ? target.node : null;
}

export function isGone(target: object): boolean {
  return (target instanceof GameNode || target instanceof Component) && !target.isValid;
}

/** Tweens of a node stand still while it is not shown; those of plain records go on. */
function isPaused(target: object): boolean {
  const node = nodeOf(target);
  return node !== null && !node.shown;
}
