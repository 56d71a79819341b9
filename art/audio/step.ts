import { BundleWriter } from '../../tools/bundles/BundleWriter.ts';
import type { BuildStep } from '../../tools/bundles/cachedStep.ts';
import { findFaults } from './bounds.ts';
import { makeClips } from './makeClips.ts';

/** The best format first. */
const FORMATS = ['ogg', 'mp3'] as const;

/** Plays and encodes all sounds, and fails when one does not fit in with the others. */
export const audioStep: BuildStep = {
  name: 'audio',
  inputs: ['art/audio', 'art/parallel', 'tools/bundles/BundleWriter.ts'],
  outputs: ['.build/public/bundles/audioBundle/audio.part.json'],
  async run() {
    const clips = await makeClips();
    const faults = findFaults(clips);
    if (faults.length > 0) throw new Error(`These sounds do not fit in with the others:\n${faults.join('\n')}`);
    const writer = new BundleWriter('audioBundle', 'audio');
    for (const { path, files } of clips) {
      const names = FORMATS.map((format) => writer.file(`${path}.${format}`, files[format]));
      writer.add(path, { kind: 'audio', files: names });
    }
    writer.finish();
  },
};
