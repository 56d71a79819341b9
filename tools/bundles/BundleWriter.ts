import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { AssetEntry, BundleIndex } from '../../src/engine/assets/BundleIndex.ts';
import { bundlesDir } from './paths.ts';

/** Where the files and index entries of an asset go. */
export type AssetSink = Pick<BundleWriter, 'file' | 'add'>;

/**
 * Collects the assets that one build step puts into one bundle. Each step owns a folder and an index part of its own,
 * so that steps can run alone; `joinBundleIndexes` makes the `bundle.json` of all parts.
 *
 *   const writer = new BundleWriter('gameBundle', 'ui');
 *   writer.add('ui/common/coin', { kind: 'spriteFrame', file: writer.file('coin.webp', picture), size: [64, 64] });
 *   writer.finish();
 */
export class BundleWriter {
  private readonly index: BundleIndex;

  constructor(
    bundle: string,
    private readonly part: string,
  ) {
    this.index = { name: bundle, assets: {} };
    rmSync(join(bundlesDir, bundle, part), { recursive: true, force: true });
  }

  /** Writes a file and answers its name inside the bundle. */
  file(name: string, content: string | Uint8Array): string {
    const inBundle = `${this.part}/${name}`;
    const path = join(bundlesDir, this.index.name, inBundle);
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, content);
    return inBundle;
  }

  /**
   * Writes many texts as one compressed file, which is fetched once. Its name must not end in ".gz": some servers then
   * tell the browser to unpack it.
   */
  pack(name: string, texts: Record<string, string>): string {
    return this.file(`${name}.pack`, gzipSync(JSON.stringify(texts), { level: 9 }));
  }

  add(path: string, entry: AssetEntry): void {
    const entries = this.index.assets[path] ?? [];
    if (entries.some((other) => other.kind === entry.kind)) {
      throw new Error(`${this.index.name}/${path} has two assets of kind ${entry.kind}`);
    }
    this.index.assets[path] = [...entries, entry];
  }

  finish(): void {
    const folder = join(bundlesDir, this.index.name);
    mkdirSync(folder, { recursive: true });
    writeFileSync(join(folder, `${this.part}.part.json`), JSON.stringify(this.index));
  }
}
