import type { KeyValueStore } from '../core/host/Host';

/** The page's own store. Reading and writing throw when the browser forbids them or nothing more fits in. */
export const browserStorage: KeyValueStore = {
  getItem: (key) => localStorage.getItem(key),
  setItem: (key, value) => localStorage.setItem(key, value),
  removeItem: (key) => localStorage.removeItem(key),
  keys: () => Object.keys(localStorage),
};
