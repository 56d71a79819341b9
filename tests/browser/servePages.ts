import { join } from 'node:path';
import { build } from 'vite';
import type { TestProject } from 'vitest/node';
import { buildDir, projectDir } from '../../tools/bundles/paths.ts';
import { TEST_SIGN_KEY } from '../server/GameServer.ts';
import { serveFolder } from './serveFolder.ts';

declare module 'vitest' {
  interface ProvidedContext {
    /** Address of the built pages, with a slash at its end. */
    pages: string;
  }
}

/** Builds the game and the engine's test page as players get them, and serves both while the tests run. */
export default async function servePages(project: TestProject): Promise<() => Promise<void>> {
  const outDir = join(buildDir, 'browser-tests');
  process.env.VITE_WEB_SERVER_SIGN_KEY = TEST_SIGN_KEY;
  await build({
    configFile: join(projectDir, 'vite.config.ts'),
    logLevel: 'warn',
    build: {
      outDir,
      emptyOutDir: true,
      rollupOptions: {
        input: { game: join(projectDir, 'index.html'), engine: join(projectDir, 'tests/browser/pages/engine.html') },
      },
    },
  });
  const { address, close } = await serveFolder(outDir);
  project.provide('pages', address);
  return close;
}
