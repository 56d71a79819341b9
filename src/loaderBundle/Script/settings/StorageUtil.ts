import { host, type KeyValueStore } from '@engine';
import type { StorageKeyName } from './StorageKey';

/** Small device settings in the local key-value store. A store that is missing or full raises. */
export const StorageUtil = {
  /** The stored number, or the default when nothing readable is stored. */
  getKeyToValue(key: StorageKeyName, defaultValue: number): number {
    const text = store().getItem(key);
    const value = text === null || text.trim() === '' ? Number.NaN : Number(text);
    return Number.isNaN(value) ? defaultValue : value;
  },

  setKeyToValue(key: StorageKeyName, value: number | string): void {
    store().setItem(key, String(value));
  },

  getKeyToString(key: StorageKeyName, defaultValue: string): string {
    return store().getItem(key) ?? defaultValue;
  },
};

function store(): KeyValueStore {
  if (!host.storage) throw new Error('local storage is not available');
  return host.storage;
}
