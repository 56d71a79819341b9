import { guard } from '../host/errors';

const SILENCE_LIMIT = 20;
/** A frame after a long pause says little about the line, so it counts for no more than this. */
const LONGEST_FRAME = 1;

interface Watch {
  silence: number;
  giveUp(): void;
}

const watches = new Set<Watch>();

/** Runs once a frame. */
export function watchLoads(dt: number): void {
  for (const watch of watches) {
    watch.silence += Math.min(dt, LONGEST_FRAME);
    if (watch.silence >= SILENCE_LIMIT) guard(() => watch.giveUp());
  }
}

/**
 * Settles in any case: with the result, with the failure, or after 20 s in which `heard` was not called. What comes
 * later goes to `discard`.
 */
export function loadWithTimeout<T>(
  what: string,
  load: (heard: () => void) => Promise<T>,
  discard: (late: T) => void = () => {},
): Promise<T> {
  return new Promise((resolve, reject) => {
    const watch: Watch = {
      silence: 0,
      giveUp() {
        watches.delete(watch);
        reject(new Error(`${what}: no answer for ${SILENCE_LIMIT} s`));
      },
    };
    watches.add(watch);
    const heard = () => {
      watch.silence = 0;
    };
    // Started in a microtask, so that a loader that throws at once fails like any other.
    Promise.resolve()
      .then(() => load(heard))
      .then(
        (result) => {
          if (watches.delete(watch)) resolve(result);
          else discard(result);
        },
        (error) => {
          if (watches.delete(watch)) reject(error);
        },
      );
  });
}
