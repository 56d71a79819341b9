import { host } from '../host/Host';
import { loadWithTimeout } from './loadWithTimeout';

/**
 * Imports code that the launch needs. Browsers neither tell how an import gets on nor ever repeat one that has failed, so
 * the host fetches the file first; should the import fail all the same, only a new page can try again. The failure is
 * passed on when the host has tried that often enough.
 */
export async function loadCode<T>(file: string, load: () => Promise<T>): Promise<T> {
  try {
    return await loadWithTimeout(`Code "${file}"`, async (heard) => {
      await host.fetchCode(file, heard).catch(() => {});
      return load();
    });
  } catch (error) {
    if (!host.tryPageAgain()) throw error;
    return new Promise(() => {});
  }
}
