import { engine } from '@engine';
import { clamp } from '../../common/clamp';
import { fnv1a } from '../../common/fnv1a';

/** A source of uniform draws in [0, 1). */
export type Draw = () => number;

const TWO_TO_32 = 2 ** 32;
const LAST_ROLL = 0.999999;

export const freshDraw: Draw = () => engine.random.next();

/** Draws that all follow from one seed in [0, 1); another text gives another sequence. */
export function createCulinaryRandomSequence(seed: number, mixingText: string): Draw {
  let state = fnv1a(mixingText, Math.floor((TWO_TO_32 - 1) * clamp(seed || 0, 0, 0.999999999)));
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / TWO_TO_32;
  };
}

export function shuffleCulinaryValues<T>(values: readonly T[], draw: Draw): T[] {
  const shuffled = [...values];
  for (let last = shuffled.length - 1; last > 0; last--) {
    const other = Math.floor(draw() * (last + 1));
    [shuffled[last], shuffled[other]] = [shuffled[other]!, shuffled[last]!];
  }
  return shuffled;
}

/** Takes one draw unless the list is empty, also for a list of one. */
export function pickUniform<T>(values: readonly T[], draw: Draw): T | undefined {
  return values.length > 0 ? values[Math.floor(draw() * values.length)] : undefined;
}

/** The value on whose share of all weights the roll falls; none when nothing has a weight. */
export function pickWeighted<T>(values: readonly T[], weightOf: (value: T) => number, roll: number): T | undefined {
  const weighted = values.filter((value) => weightOf(value) > 0);
  let rest = clamp(roll, 0, LAST_ROLL) * weighted.reduce((sum, value) => sum + weightOf(value), 0);
  for (const value of weighted) {
    rest -= weightOf(value);
    if (rest < 0) return value;
  }
  return weighted.at(-1);
}
