import { host } from '../host/Host';
import { loadWithTimeout } from './loadWithTimeout';

/**
 * Imports code that the launch needs. Browsers remember an import that has failed as long as the page lives, so only a
 * new page can try again; the failure is passed on when the host has tried that often enough.
 */
export async function loadCode<T>(what: string, load: () => Promise<T>): Promise<T> {
  try {
    return await loadWithTimeout(what, load);
  } catch (error) {
    if (!host.tryPageAgain()) throw error;
    return new Promise(() => {});
  }
}
