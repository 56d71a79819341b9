import type { KeyValueStore } from '../core/host/Host';
import { memoryStorage } from '../core/host/memoryStorage';

/** The page's own store, whose writes throw when nothing more fits in. Where the browser forbids it, memory serves. */
export function openBrowserStorage(): KeyValueStore {
  try {
    localStorage.getItem('');
  } catch {
    return { ...memoryStorage(), isTemporary: true };
  }
  return {
    getItem: (key) => localStorage.getItem(key),
    setItem: (key, value) => localStorage.setItem(key, value),
    removeItem: (key) => localStorage.removeItem(key),
    keys: () => Object.keys(localStorage),
  };
}
