import { readFileSync } from 'node:fs';
import { join, posix } from 'node:path';
import { expect, test } from 'vitest';
import { STEPS } from './build-assets.ts';
import { projectDir } from './bundles/paths.ts';

/** They decide when a step runs and where it writes, not what it makes. */
const MACHINERY = ['tools/bundles/cachedStep.ts', 'tools/bundles/paths.ts'];
/** An import of code, or a module that is handed to the workers. */
const USED_MODULE = /^(?:import|export)(?! type)[^;']*from '(\.[^']+)'|new URL\('([^']+\.ts)'/gm;

function codeUsedBy(entry: string): string[] {
  const files = new Set([entry]);
  for (const file of files) {
    for (const [, imported, handed] of readFileSync(join(projectDir, file), 'utf8').matchAll(USED_MODULE)) {
      files.add(posix.join(posix.dirname(file), imported ?? handed!));
    }
  }
  return [...files];
}

test('every build step counts all the code that it uses among its inputs, so that no change leaves old assets', async () => {
  for (const importStep of STEPS) {
    const { name, inputs } = await importStep();
    const code = codeUsedBy(name === 'tables' ? 'content/step.ts' : `art/${name}/step.ts`);
    const isListed = (file: string) => [...inputs, ...MACHINERY].some((input) => `${file}/`.startsWith(`${input}/`));
    const unlisted = code.filter((file) => !isListed(file));
    expect(unlisted, name).toEqual([]);
  }
});
