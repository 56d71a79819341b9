import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { BundleIndex } from '../../src/engine/assets/BundleIndex.ts';
import { bundlesDir } from './paths.ts';

/** Makes each bundle's `bundle.json` of the parts that the build steps left; a bundle without parts is an empty one. */
export function joinBundleIndexes(names: readonly string[]): void {
  for (const name of names) {
    const folder = join(bundlesDir, name);
    mkdirSync(folder, { recursive: true });
    const joined: BundleIndex = { name, assets: {} };
    for (const file of readdirSync(folder)
      .filter((entry) => entry.endsWith('.part.json'))
      .sort()) {
      const part: BundleIndex = JSON.parse(readFileSync(join(folder, file), 'utf8'));
      for (const [path, entries] of Object.entries(part.assets)) {
        joined.assets[path] = [...(joined.assets[path] ?? []), ...entries];
      }
    }
    writeFileSync(join(folder, 'bundle.json'), JSON.stringify(joined));
  }
}
