import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { basename, join } from 'node:path';
import { deserialize } from 'node:v8';
import { buildDir } from '../../tools/bundles/paths.ts';
import { inParallel } from '../parallel/inParallel.ts';
import { FAMILIES } from './clips.ts';
import { type ClipJob, fingerprintOf, type MadeClip } from './makeClip.ts';

/** Makes all sounds on all cores, and of them only those whose family has changed. */
export async function makeClips(): Promise<MadeClip[]> {
  const cacheDir = join(buildDir, 'played');
  mkdirSync(cacheDir, { recursive: true });
  const jobs = Object.entries(FAMILIES).flatMap(([family, { clips }]) => {
    const fingerprint = fingerprintOf(family);
    return Object.keys(clips).map((path): ClipJob => {
      return { family, path, fingerprint, keptIn: join(cacheDir, `${basename(path)}-${fingerprint}`) };
    });
  });
  const kept = new Map(
    jobs.filter(({ keptIn }) => existsSync(keptIn)).map((job) => [job, deserialize(readFileSync(job.keptIn))]),
  );
  const missing = jobs.filter((job) => !kept.has(job));
  const made = await inParallel<ClipJob, MadeClip>(new URL('makeClip.ts', import.meta.url), missing);
  const inUse = new Set(jobs.map(({ keptIn }) => basename(keptIn)));
  for (const file of readdirSync(cacheDir)) if (!inUse.has(file)) rmSync(join(cacheDir, file));
  return jobs.map((job): MadeClip => kept.get(job) ?? made[missing.indexOf(job)]!);
}
