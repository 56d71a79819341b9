import { BundleWriter } from '../../tools/bundles/BundleWriter.ts';
import type { BuildStep } from '../../tools/bundles/cachedStep.ts';
import { inParallel } from '../parallel/inParallel.ts';
import { CLIPS } from './clips.ts';
import type { ClipJob } from './makeClip.ts';

/** The best format first. */
const FORMATS = ['ogg', 'mp3'] as const;

/** Plays and encodes all sounds. */
export const audioStep: BuildStep = {
  name: 'audio',
  inputs: ['art/audio', 'art/parallel', 'tools/bundles/BundleWriter.ts'],
  outputs: ['.build/public/bundles/audioBundle/audio.part.json'],
  async run() {
    const jobs: ClipJob[] = Object.keys(CLIPS).flatMap((path) => FORMATS.map((format) => ({ path, format })));
    const sounds = await inParallel<ClipJob, Uint8Array>(new URL('makeClip.ts', import.meta.url), jobs);
    const writer = new BundleWriter('audioBundle', 'audio');
    const files = jobs.map(({ path, format }, i) => writer.file(`${path}.${format}`, sounds[i]!));
    for (const [i, path] of Object.keys(CLIPS).entries()) {
      writer.add(path, { kind: 'audio', files: files.slice(i * FORMATS.length, (i + 1) * FORMATS.length) });
    }
    writer.finish();
  },
};
