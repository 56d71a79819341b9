import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build, type InlineConfig, type Plugin } from 'vite';
import { projectDir } from '../../tools/bundles/paths.ts';
import { HOST_SETTINGS } from '../hosts/hostSettings.ts';
import { runOnScriptPage, SCRIPT_PAGE } from '../scriptPage.ts';
import { TEST_SIGN_KEY } from '../server/GameServer.ts';
import { serveFolder } from './serveFolder.ts';

/** Builds a page as players get it, but for the clock that a test can take into its hands. */
export async function buildPage(page: string, outDir: string, more: InlineConfig = {}): Promise<void> {
  await build({
    configFile: join(projectDir, 'vite.config.ts'),
    mode: 'test',
    envDir: false,
    logLevel: 'warn',
    build: { outDir, emptyOutDir: false, rolldownOptions: { input: join(projectDir, page) } },
    ...more,
  });
}

/** Builds the game and the test pages as players get them, and serves them until `close` is called. */
export async function buildPages(plugins: Plugin[] = []): Promise<{ address: string; close(): Promise<void> }> {
  // A folder of its own, as several runs may go on at the same time.
  const outDir = mkdtempSync(join(tmpdir(), 'bar-pages-'));
  process.env.VITE_WEB_SERVER_SIGN_KEY = TEST_SIGN_KEY;
  for (const [name, value] of Object.entries(HOST_SETTINGS)) process.env[`VITE_${name}`] = value;
  // One by one: pages that are built together share code, and the game would not be what players get.
  await buildPage('index.html', outDir, { plugins });
  await buildPage(SCRIPT_PAGE, outDir, { plugins: [runOnScriptPage('tests/browser/pages/engine.ts')] });
  await buildPage('tests/browser/pages/empty.html', outDir);
  const server = await serveFolder(outDir);
  return {
    address: server.address,
    async close() {
      await server.close();
      rmSync(outDir, { recursive: true, force: true });
    },
  };
}
