import { host, memoryStorage } from '@engine';

/** The key-value store under the save, its history and the review flag. */
export interface LocalStorageDriver {
  /** Null when the key is absent. */
  getItem(key: string): string | null;
  /** Raises when the text cannot be stored. */
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}

/** The device's store; without one a map that lasts until the game ends. */
export function createDefaultLocalDriver(): LocalStorageDriver {
  const store = host.storage ?? memoryStorage();
  return {
    getItem(key) {
      const text = store.getItem(key);
      // some stores answer a missing key with empty text
      return text === '' && !store.keys().includes(key) ? null : text;
    },
    setItem: (key, value) => store.setItem(key, value),
    removeItem: (key) => store.removeItem(key),
  };
}
