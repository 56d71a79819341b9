import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { BundleName } from '../src/loaderBundle/Script/resource/BundleName.ts';
import { buildAlone } from './bundles/buildAlone.ts';
import { runCached } from './bundles/cachedStep.ts';
import { joinBundleIndexes } from './bundles/joinBundleIndexes.ts';
import { buildDir } from './bundles/paths.ts';

/** In this order: icons are drawn from the tables, fonts hold the characters of tables and texts. */
export const STEPS = [
  async () => (await import('../content/step.ts')).tablesStep,
  async () => (await import('../art/ui/step.ts')).uiStep,
  async () => (await import('../art/effects/step.ts')).effectsStep,
  async () => (await import('../art/bar/step.ts')).barStep,
  async () => (await import('../art/street/step.ts')).streetStep,
  async () => (await import('../art/icons/step.ts')).iconsStep,
  async () => (await import('../art/audio/step.ts')).audioStep,
  async () => (await import('../art/fonts/step.ts')).fontsStep,
];

/** Makes tables, pictures, sounds and fonts of their sources; what has not changed is kept. */
export function buildAssets(): Promise<void> {
  return buildAlone(join(buildDir, 'lock'), runSteps);
}

async function runSteps(): Promise<void> {
  for (const importStep of STEPS) {
    const step = await importStep();
    const start = performance.now();
    if (await runCached(step, performance.timeOrigin)) {
      console.log(`${step.name.padEnd(8)} built in ${((performance.now() - start) / 1000).toFixed(1)} s`);
    }
  }
  // A bundle without assets of its own still has to load.
  joinBundleIndexes(Object.values(BundleName));
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) await buildAssets();
