import { engine } from '@engine';

export function pickOne<T>(choices: readonly T[]): T {
  return choices[Math.floor(engine.random.next() * choices.length)]!;
}
