import { BundleWriter } from '../../tools/bundles/BundleWriter.ts';
import type { BuildStep } from '../../tools/bundles/cachedStep.ts';
import { writeAtlas } from '../ui/atlas/renderAtlas.ts';
import { writePicture } from '../ui/atlas/writePicture.ts';
import type { Frame, Frames } from '../ui/Frame.ts';
import { successBackdrop } from './backdrop.ts';
import { fireFrames, smokeFrames } from './fire.ts';
import { chargeFrames, hitFrames } from './light.ts';

interface Clip {
  frames: readonly Frame[];
  fps: number;
}

/** The clips of each animated picture, by its path in the main bundle. */
const flipBooks: Readonly<Record<string, Readonly<Record<string, Clip>>>> = {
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

async function writeFlipBook(writer: BundleWriter, path: string, clips: Readonly<Record<string, Clip>>): Promise<void> {
  const pictures: Record<string, Frame> = {};
  const entries = Object.entries(clips).map(([clip, { frames, fps }]) => {
    const names = frames.map((_, index) => `${clip}_${index}`);
    frames.forEach((frame, index) => {
      pictures[names[index]!] = frame;
    });
    return [clip, { frames: names, fps }] as const;
  });
  await writeAtlas(writer, path, pictures satisfies Frames);
  writer.add(path, { kind: 'flipBook', atlas: path, clips: Object.fromEntries(entries) });
}
