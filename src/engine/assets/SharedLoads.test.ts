import { expect, it, vi } from 'vitest';
import { SharedLoads } from './SharedLoads';

it('loads once for all who wait, lets each of them hear it, and begins anew after a failure', async () => {
  const loads = new SharedLoads<string>();
  let hear = () => {};
  let end = (_: Error) => {};
  const load = vi.fn((heard: () => void) => {
    hear = heard;
    return new Promise<string>((_, reject) => (end = reject));
  });
  const ears = [vi.fn(), vi.fn()];
  const results = Promise.allSettled(ears.map((heard) => loads.get('icons', heard, load)));
  hear();
  end(new Error('offline'));
  expect((await results).map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  expect([load.mock.calls.length, ...ears.map(({ mock }) => mock.calls.length)]).toEqual([1, 1, 1]);
  expect(
    await loads.get(
      'icons',
      () => {},
      async () => '茶',
    ),
  ).toBe('茶');
});
