/*
 * Offers two stores in memory, one for keyed strings and one for text files; each call makes its
 * own map, so no two stores share content.
 */
import type { FileStore, KeyValueStore } from '@engine';

export function memoryStorage(): KeyValueStore {
  const values = new Map<string, string>();
  return {
    getItem: (key) => values.get(key) ?? null,
    // Values are kept as text: 5 comes back as "5".
    setItem: (key, value) => void values.set(key, String(value)),
    removeItem: (key) => void values.delete(key),
    keys: () => [...values.keys()],
  };
}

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
