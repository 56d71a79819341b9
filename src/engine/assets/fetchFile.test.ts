import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { untilItComes } from '../core/assets/untilItComes';
import { fetchFile } from './fetchFile';

type Answer = (signal: AbortSignal | undefined) => Promise<Response>;

const status = (code: number) => async () => new Response('', { status: code });
const file: Answer = async () => new Response('茶');
const noLine: Answer = () => Promise.reject(new TypeError('Failed to fetch'));
const silence: Answer = (signal) =>
  new Promise((_, reject) => signal?.addEventListener('abort', () => reject(new Error('given up'))));
const tornOff: Answer = async () => new Response(new ReadableStream({ pull: (stream) => stream.error('reset') }));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it.each<[string, Answer[], string, number]>([
  ['a busy server', [status(503), file], '茶', 2],
  ['silence, no line and a file that breaks off', [silence, noLine, tornOff, file], '茶', 4],
  ['a server that stays busy', Array(9).fill(status(503)), 'x answered 503', 4],
  ['a server that stays silent', Array(9).fill(silence), 'given up', 4],
  ['a file that is not there', [status(404), file], 'x answered 404', 1],
])('with %s', async (_, answers, outcome, tries) => {
  let asked = 0;
  vi.stubGlobal('fetch', (_url: string, { signal }: { signal?: AbortSignal }) => answers[asked++]!(signal));
  const result = fetchFile('x').then(
    (response) => response.text(),
    (error: Error) => error.message,
  );
  await vi.advanceTimersByTimeAsync(60_000);
  expect([await result, asked, vi.getTimerCount()]).toEqual([outcome, tries, 0]);
});

it.each<[string, Answer, number[]]>([
  ['no line', noLine, [0, 0.3, 1.3, 4.3, 14.3, 24.3, 34.3]],
  ['a silent server', silence, [0, 5.3, 14.3, 29.3, 57.3, 85.3, 113.3]],
])('asks no more than every ten seconds for a file that somebody waits for, with %s', async (_, failure, times) => {
  const asked: number[] = [];
  const start = performance.now();
  vi.stubGlobal('fetch', (_url: string, { signal }: { signal?: AbortSignal }) => {
    asked.push((performance.now() - start) / 1000);
    return (asked.length < times.length ? failure : file)(signal);
  });
  const path = `lost ${times.length}`;
  const comes = untilItComes(() => fetchFile(path));
  await vi.advanceTimersByTimeAsync(times[4]! * 1000 - 1);
  await expect(fetchFile(path)).rejects.toThrow();
  await vi.advanceTimersByTimeAsync(200_000);
  await comes;
  expect(asked).toEqual(times);
});

it('tries a file that nobody has waited for any more as often as at first', async () => {
  const ask = vi.fn(noLine);
  vi.stubGlobal('fetch', ask);
  const load = () => fetchFile('given up');
  await Promise.allSettled([untilItComes(load, () => false), vi.advanceTimersByTimeAsync(200_000)]);
  ask.mockClear();
  await Promise.allSettled([load(), vi.advanceTimersByTimeAsync(60_000)]);
  expect(ask).toHaveBeenCalledTimes(4);
});
