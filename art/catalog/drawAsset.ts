import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { deserialize, serialize } from 'node:v8';
import type { AssetSink } from '../../tools/bundles/BundleWriter.ts';
import type { Look } from '../ui/atlas/compress.ts';
import { writeAtlas } from '../ui/atlas/renderAtlas.ts';
import { writeFlipBook } from '../ui/atlas/writeFlipBook.ts';
import { writePicture } from '../ui/atlas/writePicture.ts';
import type { Frame } from '../ui/Frame.ts';
import { UiSketch } from '../ui/svg/UiSketch.ts';
import type { Catalog, Shelf } from './Catalog.ts';

export interface AssetJob {
  /** Address of the module that exports the `catalog`. */
  module: string;
  bundle: string;
  kind: keyof Shelf;
  path: string;
  /** The step's folder inside the bundle. */
  part: string;
  cacheDir: string;
  /** Changes with the code that paints and compresses. */
  painter: string;
}

export interface DrawnAsset {
  /** Its file in the cache. */
  key: string;
  files: Parameters<AssetSink['file']>[];
  entries: Parameters<AssetSink['add']>[];
}

/** Paints one asset of a catalog, as a job for another thread; a drawing that was painted before comes from the cache. */
export default async function drawAsset(job: AssetJob): Promise<DrawnAsset> {
  const { catalog }: { catalog: Catalog } = await import(job.module);
  const shelf = catalog[job.bundle]!;
  const key = createHash('sha1')
    .update(JSON.stringify([job.painter, job.kind, job.path, shelf[job.kind]![job.path]], withDrawings))
    .digest('hex');
  const cached = join(job.cacheDir, key);
  if (existsSync(cached)) return deserialize(readFileSync(cached));

  const asset: DrawnAsset = { key, files: [], entries: [] };
  await write(shelf, job, {
    file(name, content) {
      asset.files.push([name, content]);
      return `${job.part}/${name}`;
    },
    add: (path, entry) => void asset.entries.push([path, entry]),
  });
  writeFileSync(cached, serialize(asset));
  return asset;
}

function write(shelf: Shelf, { kind, path }: AssetJob, sink: AssetSink): Promise<void> {
  if (kind === 'flipBooks') return writeFlipBook(sink, path, shelf.flipBooks![path]!, 'painted');
  if (kind === 'atlases') {
    const frames = shelf.atlases![path]!;
    return writeAtlas(sink, path, frames, lookOf(Object.values(frames)));
  }
  const frame = shelf.pictures![path]!;
  return writePicture(sink, path, frame, { look: lookOf([frame]) });
}

/** Stretching would draw the faults of a stronger compression out into stripes. */
const lookOf = (frames: readonly Frame[]): Look => (frames.some(({ border }) => border) ? 'crisp' : 'painted');

/** Puts the svg text in place of each frame's `draw`: making it takes a hundredth of the time that painting does. */
function withDrawings(name: string, value: unknown): unknown {
  if (name !== 'draw') return value;
  const sketch = new UiSketch();
  return sketch.document((value as Frame['draw'])(sketch), [0, 0, 1, 1]);
}
