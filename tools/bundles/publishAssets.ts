import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';
import { type PublishedFiles, publishFiles } from './publishFiles.ts';

const STYLE_SHEET = /<link rel="stylesheet" href="\.?\/([^"]+)" \/>/g;
/** The first screen waits for it. */
const FIRST_LIST = 'bundles/loaderBundle/bundle.json';

/** Puts the built assets beside the game's code under their published names, and tells the page those names. */
export function publishAssets(): Plugin[] {
  let published: PublishedFiles;
  let folders: string[];
  return [
    {
      name: 'publish-assets',
      apply: 'build',
      config: () => ({ build: { copyPublicDir: false } }),
      configResolved({ publicDir, root }) {
        published = publishFiles(publicDir);
        folders = [publicDir, root];
      },
      transformIndexHtml: {
        order: 'pre',
        handler(html) {
          const read = (path: string) => readFileSync(folders.map((folder) => join(folder, path)).find(existsSync)!);
          const attrs = { rel: 'preload', href: published.names[FIRST_LIST], as: 'fetch', crossorigin: true };
          return {
            // Style sheets lie inside the page, where they cannot get lost.
            html: html.replace(STYLE_SHEET, (_, path) => `<style>${read(path)}</style>`),
            tags: [{ tag: 'link', attrs: { ...attrs, 'vite-ignore': true }, injectTo: 'head' }],
          };
        },
      },
      generateBundle() {
        for (const [fileName, source] of published.files) this.emitFile({ type: 'asset', fileName, source });
      },
    },
    {
      name: 'publish-names',
      apply: 'build',
      transformIndexHtml: {
        order: 'post',
        handler(_html, { bundle }) {
          const chunks = Object.values(bundle ?? {}).filter((file) => file.type === 'chunk');
          const code = Object.fromEntries(chunks.map(({ name, fileName }) => [`code/${name}`, fileName]));
          const attrs = { type: 'application/json', id: 'published-names' };
          return [
            { tag: 'script', attrs, children: JSON.stringify({ ...published.names, ...code }), injectTo: 'head' },
          ];
        },
      },
    },
  ];
}
