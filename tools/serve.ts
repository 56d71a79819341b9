import { createServer } from 'vite';
import { buildAssets } from './build-assets.ts';
import { openInBrowser } from './setup/open-browser.ts';

/** Serves the game with live reloading: `npm start`, or `npm start -- gallery.html` for another page. */
const page = process.argv[2] ?? '';

await buildAssets();
const server = await createServer();
const usualPort = server.config.server.port;
await server.listen();
const { href: address, port } = new URL(page, server.resolvedUrls?.local[0]);
console.log(`\n  The bar is open: ${address}\n  (Ctrl+C closes it)\n`);
if (!page && port !== `${usualPort}`) {
  console.log(`  Port ${usualPort} is taken. The browser keeps a game for each port, so this may be a new one.\n`);
}
openInBrowser(address);
