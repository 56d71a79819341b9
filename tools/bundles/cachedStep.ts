import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import { buildDir, projectDir, publicDir } from './paths.ts';

export interface BuildStep {
  name: string;
  /** Files and folders, from the project's root, whose content decides whether the step must run again. */
  inputs: readonly string[];
  /** Files or folders, from the project's root, that must exist for the last result to count. */
  outputs: readonly string[];
  run(): void | Promise<void>;
}

/**
 * Runs a build step unless its inputs are those of its last successful run. Answers whether it ran. `codeReadAt` is the
 * time from which the step's code may have been read: a source that was changed later is built again next time.
 */
export async function runCached(step: BuildStep, codeReadAt = Number.POSITIVE_INFINITY): Promise<boolean> {
  const stampFile = join(buildDir, 'stamps', step.name);
  const stamp = fingerprint(step.inputs);
  const fresh =
    existsSync(stampFile) &&
    readFileSync(stampFile, 'utf8') === stamp &&
    step.outputs.every((output) => existsSync(join(projectDir, output)));
  if (fresh) return false;
  rmSync(stampFile, { force: true });
  await step.run();
  const sources = step.inputs.flatMap((input) => filesBelow(join(projectDir, input)));
  const isNewer = (file: string) => (statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0) > codeReadAt;
  if (sources.some((file) => !file.startsWith(publicDir) && isNewer(file))) return true;
  mkdirSync(join(buildDir, 'stamps'), { recursive: true });
  writeFileSync(stampFile, stamp);
  return true;
}

/** Changes with the name or content of any file below the inputs. */
export function fingerprint(inputs: readonly string[]): string {
  const hash = createHash('sha1');
  for (const input of inputs) {
    for (const file of filesBelow(join(projectDir, input))) {
      hash.update(relative(projectDir, file)).update('\0').update(readFileSync(file)).update('\0');
    }
  }
  return hash.digest('hex');
}

function filesBelow(path: string): string[] {
  if (!existsSync(path)) return [];
  if (!statSync(path).isDirectory()) return [path];
  return readdirSync(path)
    .sort()
    .flatMap((name) => filesBelow(join(path, name)));
}
