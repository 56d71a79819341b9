import type { TestProject } from 'vitest/node';
import { buildPages } from './buildPages.ts';

declare module 'vitest' {
  interface ProvidedContext {
    /** Address of the built pages, with a slash at its end. */
    pages: string;
  }
}

/** Keeps the game and the test pages at hand while the browser tests run. */
export default async function servePages(project: TestProject): Promise<() => Promise<void>> {
  const { address, close } = await buildPages();
  project.provide('pages', address);
  return close;
}
