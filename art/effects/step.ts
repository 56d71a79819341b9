import { BundleWriter } from '../../tools/bundles/BundleWriter.ts';
import type { BuildStep } from '../../tools/bundles/cachedStep.ts';
import { type Clips, writeFlipBook } from '../ui/atlas/writeFlipBook.ts';
import { writePicture } from '../ui/atlas/writePicture.ts';
import { successBackdrop } from './backdrop.ts';
import { fireFrames, smokeFrames } from './fire.ts';
import { chargeFrames, hitFrames } from './light.ts';

/** The clips of each animated picture, by its path in the main bundle. */
const flipBooks: Readonly<Record<string, Clips>> = {
  'effects/fire': { fire: { frames: fireFrames, fps: 14 }, smoke: { frames: smokeFrames, fps: 18 } },
  'effects/charge': { skill1: { frames: chargeFrames, fps: 18 } },
  'effects/hit': { skill1_hit: { frames: hitFrames, fps: 26 } },
};

/** Draws what moves while a drink is made. */
export const effectsStep: BuildStep = {
  name: 'effects',
  inputs: ['art/effects', 'art/ui/atlas', 'art/ui/svg', 'art/ui/icons/signs.ts', 'art/icons/svg', 'tools/bundles'],
  outputs: ['.build/public/bundles/gameBundle/effects.part.json'],
  async run() {
    const writer = new BundleWriter('gameBundle', 'effects');
    for (const [path, clips] of Object.entries(flipBooks)) await writeFlipBook(writer, path, clips);
    await writePicture(writer, 'effects/success_backdrop', successBackdrop);
    writer.finish();
  },
};
