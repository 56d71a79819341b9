import { defineConfig } from 'vite';
import { aliases } from './tools/aliases.ts';
import { publishAssets } from './tools/bundles/publishAssets.ts';

export default defineConfig({
  base: './',
  // A build would list thousands of icons.
  logLevel: 'warn',
  publicDir: '.build/public',
  resolve: { alias: aliases },
  plugins: [publishAssets()],
  build: {
    outDir: 'dist',
    // Those of the libraries, which ask for it.
    license: { fileName: 'licences.txt' },
    // Those of Safari also serve the other browsers on iPhones.
    target: ['chrome94', 'safari15.4'],
    rolldownOptions: {
      // Fields of classes become plain assignments in the constructor: Safari before 16 misreads some of them.
      transform: { assumptions: { setPublicClassFields: true } },
      output: {
        codeSplitting: {
          // Few files: on a slow line each round of requests costs more than the code in it.
          groups: [
            { name: 'start', tags: ['$initial'], priority: 2 },
            // The channels that need a host stay files of their own, which a browser never fetches. The sound library is
            // none: only the launch can try a lost script again. The unpacker shares its library with the launch.
            {
              name: 'launch',
              test: /[\\/]loaderBundle[\\/](?!Script.channel.(android|douyin))|howl|gunzip/i,
              priority: 1,
            },
            { name: 'gameBundle', test: /[\\/]gameBundle[\\/]/ },
          ],
        },
      },
    },
  },
  server: { host: '127.0.0.1' },
});
