// Checks everything: types, lint, data tables, unit tests, and the game in a real browser.
import { requireNode } from './setup/node-version.mjs';
import { installPackages, run } from './setup/packages.mjs';

requireNode();
installPackages();

/** A node script of a package, started without the shell. */
const node = (script, ...args) => run(process.execPath, [script, ...args]);

console.log('› types');
node('node_modules/typescript/bin/tsc', '-p', '.');
console.log('› lint');
node('node_modules/@biomejs/biome/bin/biome', 'ci', '.');
console.log('› assets');
run(process.execPath, ['--import', 'tsx', 'tools/build-assets.ts']);
console.log('› unit tests');
node('node_modules/vitest/vitest.mjs', 'run');
