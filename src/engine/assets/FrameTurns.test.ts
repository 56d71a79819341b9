import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { FrameTurns } from './FrameTurns';

let now = 1000;
let nextFrame: ((start: number) => void) | undefined;

beforeEach(() => {
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  vi.stubGlobal('requestAnimationFrame', (begin: typeof nextFrame) => {
    nextFrame = begin;
  });
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

async function drawFrame(): Promise<void> {
  await new Promise(setImmediate);
  now += 16;
  nextFrame?.(now);
  await new Promise(setImmediate);
}

test('a frame takes as much work as fits, and a failure keeps nobody waiting', async () => {
  const turns = new FrameTurns();
  const done: string[] = [];
  const work = (name: string, milliseconds: number) =>
    turns.take(async () => {
      now += milliseconds;
      done.push(name);
      if (name === 'broken') throw new Error(name);
    });
  const broken = work('broken', 3);
  for (const name of ['a', 'b', 'c']) void work(name, 4);
  broken.catch(() => {});
  await drawFrame();
  expect(done).toEqual(['broken', 'a']);
  await drawFrame();
  expect(done).toEqual(['broken', 'a', 'b', 'c']);
  await expect(broken).rejects.toThrow('broken');
});
