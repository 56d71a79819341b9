import type { Plugin } from 'vite';

/** A page with the game's styles and fonts, but without the game. */
export const SCRIPT_PAGE = 'tests/scriptPage.html';

/** Lets that page run a script, named by its path in the project, when it is served or built. */
export function runOnScriptPage(script: string): Plugin {
  return {
    name: 'script-page',
    transformIndexHtml: {
      order: 'pre',
      handler: () => [{ tag: 'script', attrs: { type: 'module', src: `/${script}` }, injectTo: 'body' }],
    },
  };
}
