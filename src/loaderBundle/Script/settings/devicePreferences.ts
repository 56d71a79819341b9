import { host } from '@engine';

/** A text that the device keeps for its own sake; empty when there is none or the store cannot be read. */
export function readPreference(key: string): string {
  try {
    return host.storage?.getItem(key) ?? '';
  } catch {
    return '';
  }
}

/** An empty text removes the key. */
export function writePreference(key: string, text: string): void {
  try {
    if (text) host.storage?.setItem(key, text);
    else host.storage?.removeItem(key);
  } catch {
    // the caller holds the value for this run
  }
}
