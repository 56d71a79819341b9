import { spawnSync } from 'node:child_process';
import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { buildAlone } from './buildAlone.ts';
import { type BuildStep, runCached } from './cachedStep.ts';
import { buildDir, projectDir } from './paths.ts';

const folder = '.build/test-cached-step';
const source = join(projectDir, folder, 'source.txt');
const result = join(projectDir, folder, 'result.txt');

beforeAll(() => {
  mkdirSync(join(projectDir, folder), { recursive: true });
  rmSync(join(buildDir, 'stamps/test-step'), { force: true });
});
afterAll(() => rmSync(join(projectDir, folder), { recursive: true }));

test('a build step runs again only when its sources changed, its result is gone or it failed', async () => {
  let broken = false;
  const step: BuildStep = {
    name: 'test-step',
    inputs: [`${folder}/source.txt`],
    outputs: [`${folder}/result.txt`],
    run() {
      if (broken) throw new Error('broken');
      writeFileSync(result, 'made');
    },
  };
  writeFileSync(source, 'one');
  expect(await runCached(step)).toBe(true);
  expect(await runCached(step)).toBe(false);

  rmSync(result);
  expect(await runCached(step)).toBe(true);

  writeFileSync(source, 'two');
  broken = true;
  await expect(runCached(step)).rejects.toThrow('broken');
  broken = false;
  expect(await runCached(step)).toBe(true);
});

test('a source that was changed after the build had read its code is not stamped as built', async () => {
  const step: BuildStep = { name: 'test-step', inputs: [`${folder}/source.txt`], outputs: [], run() {} };
  writeFileSync(source, 'three');
  expect([await runCached(step, Date.now() - 60_000), await runCached(step), await runCached(step)]).toEqual([
    true,
    true,
    false,
  ]);
});

test('builds take turns, and a killed one holds up none', async () => {
  const lock = join(projectDir, folder, 'lock');
  writeFileSync(lock, String(spawnSync(process.execPath, ['-v']).pid));
  const steps: string[] = [];
  const build = async () => {
    steps.push('start');
    await new Promise((resolve) => setTimeout(resolve, 150));
    steps.push('end');
  };
  await Promise.all([buildAlone(lock, build), buildAlone(lock, build)]);
  expect(steps).toEqual(['start', 'end', 'start', 'end']);
});
