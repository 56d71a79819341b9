import { engine } from '@engine';

export type Range = readonly [from: number, below: number];

/** Any number of the range, each as likely as the others. */
export function anyOf([from, below]: Range): number {
  return from + (below - from) * engine.random.next();
}
