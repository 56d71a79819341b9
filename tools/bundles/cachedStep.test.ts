import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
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
