import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import subsetFont from 'subset-font';
import { readCharacterMap } from './readCharacterMap.ts';

const resolve = createRequire(import.meta.url).resolve;

/**
 * One weight of a font package. The package holds the usual characters in one file and the rarer ones in some hundred
 * slices, each named by the range of characters that it serves.
 */
export class SourceFont {
  readonly folder: string;
  private readonly slices: { name: string; holds: (codePoint: number) => boolean }[];

  constructor(
    private readonly name: string,
    private readonly weight: number,
  ) {
    this.folder = dirname(resolve(`@fontsource/${name}/package.json`));
    const ranges: Record<string, string> = JSON.parse(readFileSync(join(this.folder, 'unicode.json'), 'utf8'));
    this.slices = Object.entries(ranges).map(([slice, range]) => ({
      name: slice.replace(/[[\]]/g, ''),
      holds: rangeTest(range),
    }));
  }

  get licence(): string {
    return readFileSync(join(this.folder, 'LICENSE'), 'utf8');
  }

  /** The named file cut down to the given characters; those that it lacks are left out. */
  async subset(part: string, characters: string, targetFormat = 'woff2'): Promise<Uint8Array> {
    return subsetFont(this.read(part), characters, {
      targetFormat,
      noHinting: true,
      // The game sets every character by its own width.
      keepFeatures: [],
      dropTables: ['vhea', 'vmtx', 'BASE', 'STAT', 'GPOS', 'GSUB'],
    });
  }

  /** The slices that serve the given characters, each with those that it can really draw. */
  async slicesOf(characters: string): Promise<{ slice: string; characters: string }[]> {
    const shares = new Map<string, string>();
    for (const character of characters) {
      const slice = this.slices.find((candidate) => candidate.holds(character.codePointAt(0)!));
      if (slice) shares.set(slice.name, (shares.get(slice.name) ?? '') + character);
    }
    const slices = await Promise.all(
      [...shares].map(async ([slice, share]) => ({ slice, characters: await this.drawnBy(slice, share) })),
    );
    return slices.filter((slice) => slice.characters !== '');
  }

  /** Those of the characters that a file of the package can draw. */
  async drawnBy(part: string, characters: string): Promise<string> {
    const font = await subsetFont(this.read(part), undefined, { targetFormat: 'truetype', keepAllGlyphs: true });
    const drawn = readCharacterMap(font);
    return [...characters].filter((character) => drawn.has(character.codePointAt(0)!)).join('');
  }

  private read(part: string): Uint8Array {
    return readFileSync(join(this.folder, 'files', `${this.name}-${part}-${this.weight}-normal.woff2`));
  }
}

function rangeTest(range: string): (codePoint: number) => boolean {
  const spans = range.split(',').map((span) => {
    const [from, to = from] = span.replace(/u\+/i, '').split('-');
    return [Number.parseInt(from!, 16), Number.parseInt(to!, 16)] as const;
  });
  return (codePoint) => spans.some(([from, to]) => codePoint >= from && codePoint <= to);
}
