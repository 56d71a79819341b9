import { existsSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { type BuildStep, runCached } from './bundles/cachedStep.ts';
import { joinBundleIndexes } from './bundles/joinBundleIndexes.ts';

/** Every bundle of the game; one without assets of its own still has to load. */
const BUNDLES = [
  'resources',
  'loaderBundle',
  'gameBundle',
  'audioBundle',
  'itemIconsEarly',
  'itemIconsMid',
  'itemIconsLate',
  'itemIconsPost1',
  'itemIconsPost2',
  'itemIconsPost3',
  'itemIconsPost4',
  'culinaryEncounterBundle',
  'foodStreetShopBundle',
  'mergeFailureBundle',
];

/** In this order: icons are drawn from the tables, fonts hold the characters of tables and texts. */
const STEPS = [
  ['../content/step.ts', 'tablesStep'],
  ['../art/ui/step.ts', 'uiStep'],
  ['../art/effects/step.ts', 'effectsStep'],
  ['../art/icons/step.ts', 'iconsStep'],
  ['../art/audio/step.ts', 'audioStep'],
  ['../art/fonts/step.ts', 'fontsStep'],
] as const;

/** Makes tables, pictures, sounds and fonts of their sources; what has not changed is kept. */
export async function buildAssets(): Promise<void> {
  for (const [file, member] of STEPS) {
    if (!existsSync(new URL(file, import.meta.url))) continue;
    const step: BuildStep = (await import(file))[member];
    const start = performance.now();
    if (await runCached(step)) {
      console.log(`${step.name.padEnd(8)} built in ${((performance.now() - start) / 1000).toFixed(1)} s`);
    }
  }
  joinBundleIndexes(BUNDLES);
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) await buildAssets();
