import { mkdirSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { BundleWriter } from '../../tools/bundles/BundleWriter.ts';
import { type BuildStep, fingerprint } from '../../tools/bundles/cachedStep.ts';
import { buildDir } from '../../tools/bundles/paths.ts';
import { inParallel } from '../parallel/inParallel.ts';
import { emojiLicense } from '../ui/svg/emoji.ts';
import type { Catalog } from './Catalog.ts';
import type { AssetJob, DrawnAsset } from './drawAsset.ts';

const PAINTER = ['art/catalog/drawAsset.ts', 'art/ui/atlas', 'art/ui/svg/png.ts'];
const SHARED_INPUTS = ['art/catalog', 'art/parallel', 'art/ui', 'art/icons/svg', 'tools/bundles/BundleWriter.ts'];
/** Atlases take longest, so they start first. */
const KINDS = ['atlases', 'flipBooks', 'pictures'] as const;

interface CatalogStepOptions {
  name: string;
  /** The module that exports the `catalog`. */
  module: URL;
  /** The bundles that the catalog fills. */
  bundles: readonly string[];
  /** What the drawings are made of, apart from the interface's own shapes. */
  inputs: readonly string[];
}

/** A build step that paints a catalog on all cores, and of it only the pictures whose drawing has changed. */
export function catalogStep({ name, module, bundles, inputs }: CatalogStepOptions): BuildStep {
  return {
    name,
    inputs: [...inputs, ...SHARED_INPUTS],
    outputs: bundles.map((bundle) => `.build/public/bundles/${bundle}/${name}.part.json`),
    async run() {
      const { catalog }: { catalog: Catalog } = await import(module.href);
      const cacheDir = join(buildDir, 'painted', name);
      mkdirSync(cacheDir, { recursive: true });
      const common = { module: module.href, part: name, cacheDir, painter: fingerprint(PAINTER) };
      const jobs = KINDS.flatMap((kind) =>
        Object.entries(catalog).flatMap(([bundle, shelf]) =>
          Object.keys(shelf[kind] ?? {}).map((path): AssetJob => ({ ...common, bundle, kind, path })),
        ),
      );
      const assets = await inParallel<AssetJob, DrawnAsset>(new URL('drawAsset.ts', import.meta.url), jobs);
      for (const bundle of Object.keys(catalog)) {
        writeBundle(
          new BundleWriter(bundle, name),
          assets.filter((_, index) => jobs[index]!.bundle === bundle),
        );
      }
      const inUse = new Set(assets.map(({ key }) => key));
      for (const key of readdirSync(cacheDir)) if (!inUse.has(key)) rmSync(join(cacheDir, key));
    },
  };
}

function writeBundle(writer: BundleWriter, assets: readonly DrawnAsset[]): void {
  for (const { files, entries } of assets) {
    for (const file of files) writer.file(...file);
    for (const entry of entries) writer.add(...entry);
  }
  writer.file('emoji-license.txt', readFileSync(emojiLicense));
  writer.finish();
}
