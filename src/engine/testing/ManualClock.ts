import type { ClockSource } from '@engine';

/** Noon in whatever zone the machine is in, so that rules which read the hour do the same everywhere. */
export const START_OF_TESTS_MS = new Date(2025, 5, 16, 12).getTime();

/** Stands still until it is moved. */
export class ManualClock implements ClockSource {
  private monotonic = 0;

  constructor(private device: number) {}

  nowMs(): number {
    return this.monotonic;
  }

  deviceNowMs(): number {
    return this.device;
  }

  advance(seconds: number): void {
    this.monotonic += seconds * 1000;
    this.device += seconds * 1000;
  }

  /** The player sets the device's clock; lengths of time are not touched by that. */
  setDeviceTime(ms: number): void {
    this.device = ms;
  }
}

/** Repeatable numbers: the same seed gives the same sequence. */
export class SeededRandom {
  constructor(private state: number) {}

  next(): number {
    this.state = (this.state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  }
}
