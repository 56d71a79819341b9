import { gzipSync } from 'node:zlib';
import { afterEach, expect, it, vi } from 'vitest';
import { BundleFiles } from './BundleFiles';
import type { BundleIndex } from './BundleIndex';

const index: BundleIndex = {
  name: 'icons',
  assets: {
    'a/tea': [{ kind: 'json', pack: 'all.pack', key: 'tea' }],
    'a/milk': [
      { kind: 'json', pack: 'all.pack', key: 'milk' },
      { kind: 'audio', files: ['milk.ogg'] },
    ],
  },
};

/** Answers from a table of addresses and writes down what was asked for. */
function serve(files: Record<string, unknown>): string[] {
  const asked: string[] = [];
  vi.stubGlobal('fetch', async (url: string) => {
    asked.push(url);
    if (!(url in files)) return new Response('', { status: 404 });
    const text = JSON.stringify(files[url]);
    return new Response(url.includes('.pack') ? gzipSync(text) : text);
  });
  return asked;
}

afterEach(() => vi.unstubAllGlobals());

it('fetches a pack once for all its assets, under the version of the bundle, and says when bytes arrive', async () => {
  const asked = serve({ 'x/bundle.json?v=7': index, 'x/all.pack?v=7': { tea: '"茶"', milk: '"奶"' } });
  const heard = vi.fn();
  const files = await BundleFiles.open('x/bundle.json', '7', heard);
  const texts = ['a/tea', 'a/milk'].map((path) => files.text(files.entry(path, 'json')!, heard));
  expect(await Promise.all(texts)).toEqual(['"茶"', '"奶"']);
  expect(asked).toEqual(['x/bundle.json?v=7', 'x/all.pack?v=7']);
  expect(heard.mock.calls.length).toBeGreaterThanOrEqual(4);
  expect(files.entry('a/tea', 'audio')).toBeNull();
});

it('asks again for a pack that could not be fetched', async () => {
  serve({ 'x/bundle.json': index });
  const files = await BundleFiles.open('x/bundle.json', '', () => {});
  const tea = files.entry('a/tea', 'json')!;
  await expect(files.text(tea, () => {})).rejects.toThrow('404');
  serve({ 'x/all.pack': { tea: '1' } });
  expect(await files.text(tea, () => {})).toBe('1');
});
