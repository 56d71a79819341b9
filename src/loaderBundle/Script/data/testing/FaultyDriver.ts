import type { LocalStorageDriver } from '../LocalStorageDriver';

/** A key-value store for tests whose writes can fail as real ones do. */
export class FaultyDriver implements LocalStorageDriver {
  readonly texts = new Map<string, string>();
  writes = 0;
  /** `full` stores nothing, `torn` the first half; both raise. */
  fault: 'full' | 'torn' | null = null;
  /** Characters that fit in. */
  capacity = Number.POSITIVE_INFINITY;

  getItem(key: string): string | null {
    return this.texts.get(key) ?? null;
  }

  setItem(key: string, value: string): void {
    this.writes++;
    if (this.fault === 'torn') this.texts.set(key, value.slice(0, value.length / 2));
    const others = [...this.texts].reduce((sum, [name, text]) => sum + (name === key ? 0 : text.length), 0);
    if (this.fault || others + value.length > this.capacity) throw new Error('QuotaExceededError');
    this.texts.set(key, value);
  }

  removeItem(key: string): void {
    this.texts.delete(key);
  }

  /** The key under which the account's save lies. */
  saveKey(): string {
    return [...this.texts.keys()].find((key) => key.endsWith(':player_save_v2'))!;
  }
}
