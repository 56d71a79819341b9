import { fetchFile } from './fetchFile';
import { publishedName } from './publishedName';

/** Leaves a file of the program in the browser's cache. A page that runs from its sources knows none by name. */
export async function fetchCode(file: string, heard: () => void): Promise<void> {
  const path = `code/${file}`;
  const name = publishedName(path);
  if (name !== path) await fetchFile(name, heard);
}
