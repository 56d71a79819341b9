// Plays the game in the browser. Runs as the first command after cloning: it installs and builds what is missing.
import { requireNode } from './setup/node-version.mjs';
import { installPackages, run } from './setup/packages.mjs';

requireNode();
installPackages();
run(process.execPath, ['--import', 'tsx', 'tools/serve.ts', ...process.argv.slice(2)]);
