/*
 * Keeps text files in a map of its own per call; a missing file reads as null.
 */
import type { FileStore } from '@engine';

export function memoryFiles(): FileStore {
  const files = new Map<string, string>();
  return {
    writableDir: () => '/writable/',
    writeText: (path, text) => {
      files.set(path, text);
      return true;
    },
    readText: (path) => files.get(path) ?? null,
    remove: (path) => files.delete(path),
  };
}
