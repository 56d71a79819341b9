import { defineConfig, type Plugin } from 'vite';
import { aliases } from './tools/aliases.ts';

/**
 * The rendering library brings all of its parts along because some register themselves on import. The game names those
 * that it uses, which are a third.
 */
const usedPartsOfPixi: Plugin = {
  name: 'used-parts-of-pixi',
  apply: 'build',
  transform: { filter: { id: /[\\/]pixi\.js[\\/]/ }, handler: () => ({ moduleSideEffects: false }) },
};

export default defineConfig({
  base: './',
  publicDir: '.build/public',
  resolve: { alias: aliases },
  plugins: [usedPartsOfPixi],
  build: {
    outDir: 'dist',
    target: 'es2022',
    rolldownOptions: {
      output: {
        codeSplitting: {
          // Few files: on a slow line each round of requests costs more than the code in it. The first screen's code is
          // in two, which browsers read at the same time.
          groups: [
            { name: 'libraries', tags: ['$initial'], test: /[\\/]node_modules[\\/]|rolldown.runtime/, priority: 3 },
            { name: 'start', tags: ['$initial'], priority: 2 },
            // The channels that need a host stay files of their own, which a browser never fetches.
            { name: 'launch', test: /[\\/]loaderBundle[\\/](?!Script.channel.(android|douyin))/, priority: 1 },
            { name: 'game', test: /[\\/]gameBundle[\\/]/ },
          ],
        },
      },
    },
  },
  server: { host: '127.0.0.1' },
});
