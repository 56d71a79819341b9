import { createServer } from 'vite';
import { buildAssets } from './build-assets.ts';
import { openInBrowser } from './setup/open-browser.ts';

/** Serves the game with live reloading: `npm start`, or `npm start -- gallery.html` for another page. */
const page = process.argv[2] ?? '';

await buildAssets();
const server = await createServer();
await server.listen();
const address = new URL(page, server.resolvedUrls?.local[0]).href;
console.log(`\n  The bar is open: ${address}\n  (Ctrl+C closes it)\n`);
openInBrowser(address);
