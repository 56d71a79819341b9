import { fileURLToPath } from 'node:url';

const at = (path: string) => fileURLToPath(new URL(`../src/${path}`, import.meta.url));

/** Import aliases, the same for the game, the tests and the tools; tsconfig.json repeats them for the compiler. */
export const aliases = [
  { find: '@engine/testing', replacement: at('engine/testing/index.ts') },
  { find: /^@engine$/, replacement: at('engine/index.ts') },
  { find: '@loader', replacement: at('loaderBundle/Script') },
  { find: '@game', replacement: at('gameBundle') },
];
