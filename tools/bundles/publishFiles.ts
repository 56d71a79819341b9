import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { basename, extname, join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { BundleIndex } from '../../src/engine/assets/BundleIndex.ts';

export interface PublishedFiles {
  /** By their published path. */
  files: Map<string, Uint8Array | string>;
  /** Published paths of the files that code asks for by name: the fonts and the bundles' lists. */
  names: Record<string, string>;
}

const LIST = 'bundle.json';
/** The game's own copy of a list is compressed: not every server does that, and together they are 400 KB. */
const PACKED_LIST = 'bundle.pack';
/** The members of a bundle's list that name its files. */
const FILE_MEMBERS = new Set(['file', 'files', 'pack', 'pages', 'drawings']);

/**
 * The built assets as they are published: each named by its content, so that browsers may keep them for ever. Licences
 * keep their names, and so does a plain copy of each bundle's list, for hosts that serve the bundle under a version of their own.
 */
export function publishFiles(publicDir: string): PublishedFiles {
  const files: PublishedFiles['files'] = new Map();
  const read = (path: string) => readFileSync(join(publicDir, path));
  const publish = (path: string, content: Uint8Array | string = read(path)) => {
    const name = namedByContent(path, content);
    files.set(name, content);
    return name;
  };

  const names: PublishedFiles['names'] = {};
  for (const entry of readdirSync(publicDir, { recursive: true, encoding: 'utf8' })) {
    const path = entry.replaceAll('\\', '/');
    if (path.endsWith('.txt')) files.set(path, read(path));
    else if (path.startsWith('fonts/') && !path.endsWith('.css')) names[path] = publish(path);
    else if (basename(path) === LIST) {
      const folder = path.slice(0, -LIST.length);
      const list = renameFiles(JSON.parse(read(path).toString()), (file) =>
        publish(folder + file).slice(folder.length),
      );
      files.set(path, list);
      names[path] = publish(`${folder}${PACKED_LIST}`, gzipSync(list, { level: 9 }));
    }
  }
  return { files, names };
}

function renameFiles(index: BundleIndex, rename: (file: string) => string): string {
  const renamed = new Map<string, string>();
  const once = (file: string) => renamed.get(file) ?? renamed.set(file, rename(file)).get(file)!;
  for (const entry of Object.values(index.assets).flat()) {
    for (const [member, value] of Object.entries(entry)) {
      if (!FILE_MEMBERS.has(member)) continue;
      Object.assign(entry, { [member]: Array.isArray(value) ? value.map(once) : once(value) });
    }
  }
  return JSON.stringify(index);
}

function namedByContent(path: string, content: Uint8Array | string): string {
  const ending = extname(path);
  return `${path.slice(0, -ending.length)}.${createHash('sha1').update(content).digest('hex').slice(0, 10)}${ending}`;
}
