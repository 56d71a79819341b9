import { defineConfig } from 'vite';
import { aliases } from './tools/aliases.ts';

export default defineConfig({
  base: './',
  publicDir: '.build/public',
  resolve: { alias: aliases },
  build: { outDir: 'dist', target: 'es2022', chunkSizeWarningLimit: 1500 },
  server: { host: '127.0.0.1' },
});
