import { BundleWriter } from '../tools/bundles/BundleWriter.ts';
import type { BuildStep } from '../tools/bundles/cachedStep.ts';
import { buildWorld } from './generator/buildWorld.ts';
import { manifestOf } from './generator/manifest.ts';
import { readSources } from './generator/readSources.ts';
import { worldTables } from './generator/tables/index.ts';
import { ruleTables } from './rules/index.ts';

/** Writes all data tables into one file, so that the game starts after a single request. */
export const tablesStep: BuildStep = {
  name: 'tables',
  inputs: ['content', 'tools/bundles'],
  outputs: ['.build/public/bundles/loaderBundle/tables.part.json'],
  run() {
    const { world } = buildWorld(readSources());
    const tables = { ...worldTables(world), ...ruleTables(world) };
    const documents = { manifest: manifestOf(tables, new Date()), ...tables };
    const writer = new BundleWriter('loaderBundle', 'tables');
    const texts = Object.entries(documents).map(([name, content]) => [name, JSON.stringify(content)]);
    const pack = writer.pack('tables', Object.fromEntries(texts));
    for (const name of Object.keys(documents)) writer.add(`localconfig/${name}`, { kind: 'json', pack, key: name });
    writer.finish();
  },
};
