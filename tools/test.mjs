// Checks everything: types, lint, data tables, unit tests, and the game in a real browser.
import { findChromium } from './setup/chromium.mjs';
import { requireNode } from './setup/node-version.mjs';
import { installPackages, run } from './setup/packages.mjs';

requireNode();
installPackages();

/** A file or a log takes no colours. */
const isPlain = !process.stdout.isTTY;
if (isPlain) process.env.NO_COLOR = '1';

// Settings of a build that the environment names are none of the tests', and .env.local they don't read.
for (const name of Object.keys(process.env)) if (name.startsWith('VITE_')) delete process.env[name];

/** A node script of a package, started without the shell. */
const node = (script, ...args) => run(process.execPath, [script, ...args]);

console.log('› types');
node('node_modules/typescript/bin/tsc', '-p', '.');
console.log('› lint');
node('node_modules/@biomejs/biome/bin/biome', 'ci', '.', ...(isPlain ? ['--colors=off'] : []));
console.log('› assets');
run(process.execPath, ['--import', 'tsx', 'tools/build-assets.ts']);
console.log('› data tables');
run(process.execPath, ['--import', 'tsx', 'content/check.ts', '--quiet']);
console.log('› unit tests');
node('node_modules/vitest/vitest.mjs', 'run', '--reporter=dot');
console.log('› the game in a browser');
process.env.CHROMIUM_PATH = await chromiumOrExplain();
node('node_modules/vitest/vitest.mjs', 'run', '-c', 'tests/browser/vitest.config.ts');

async function chromiumOrExplain() {
  try {
    return await findChromium();
  } catch (error) {
    console.error(error.message);
    process.exit(1);
  }
}
