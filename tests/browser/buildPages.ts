import { join } from 'node:path';
import { build } from 'vite';
import { buildDir, projectDir } from '../../tools/bundles/paths.ts';
import { TEST_SIGN_KEY } from '../server/GameServer.ts';
import { serveFolder } from './serveFolder.ts';

/** Builds the game and the test pages as players get them into .build, and serves them until `close` is called. */
export async function buildPages(folder: string): Promise<{ address: string; close(): Promise<void> }> {
  const outDir = join(buildDir, folder);
  process.env.VITE_WEB_SERVER_SIGN_KEY = TEST_SIGN_KEY;
  await build({
    configFile: join(projectDir, 'vite.config.ts'),
    logLevel: 'warn',
    build: {
      outDir,
      emptyOutDir: true,
      rollupOptions: {
        input: {
          game: join(projectDir, 'index.html'),
          engine: join(projectDir, 'tests/browser/pages/engine.html'),
          empty: join(projectDir, 'tests/browser/pages/empty.html'),
        },
      },
    },
  });
  return serveFolder(outDir);
}
