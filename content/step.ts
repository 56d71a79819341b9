import { BundleWriter } from '../tools/bundles/BundleWriter.ts';
import type { BuildStep } from '../tools/bundles/cachedStep.ts';
import { allTables } from './allTables.ts';
import { buildWorld } from './generator/buildWorld.ts';
import { columnsOf } from './generator/columnsOf.ts';
import { manifestOf } from './generator/manifest.ts';
import { readSources } from './generator/readSources.ts';

/** Writes all data tables into one file, so that the game starts after a single request. */
export const tablesStep: BuildStep = {
  name: 'tables',
  inputs: ['content', 'tools/bundles'],
  outputs: ['.build/public/bundles/loaderBundle/tables.part.json'],
  run() {
    const { world } = buildWorld(readSources());
    const tables = allTables(world);
    const texts: Record<string, string> = { manifest: JSON.stringify(manifestOf(tables, new Date())) };
    const shared = {
      elementId: world.elements.map(({ id }) => id),
      elementName: world.elements.map(({ name }) => name),
    };
    texts.shared_columns = JSON.stringify(shared);
    for (const [name, rows] of Object.entries(tables)) texts[name] = JSON.stringify(columnsOf(rows, shared));
    const writer = new BundleWriter('loaderBundle', 'tables');
    const pack = writer.pack('tables', texts);
    for (const name of Object.keys(texts)) writer.add(`localconfig/${name}`, { kind: 'json', pack, key: name });
    writer.finish();
  },
};
