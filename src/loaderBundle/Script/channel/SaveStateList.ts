import { host } from '@engine';
import type { PlayerDataPayload } from '../data/GameDataTypes';
import { saveIdentity } from '../data/SaveProtection';

/** States of one account's save that this device remembers. They are a help: a store that is full or closed does no harm. */
export class SaveStateList {
  private readonly key: string;

  constructor(
    name: string,
    channelId: string,
    accountKey: string,
    private readonly limit: number,
  ) {
    this.key = `${name}:${encodeURIComponent(channelId)}:${encodeURIComponent(accountKey)}`;
  }

  /** `place` tells where it lies, for a channel that may have several copies. */
  add(save: PlayerDataPayload, place?: string): void {
    const entry = entryOf(saveIdentity(save), place);
    const known = this.read();
    if (known.includes(entry)) return;
    try {
      host.storage?.setItem(this.key, JSON.stringify([...known, entry].slice(-this.limit)));
    } catch {
      // a full device must not keep the save from the server
    }
  }

  /** Wherever they lie, oldest first. */
  get identities(): string[] {
    return this.read().map((entry) => entry.split('@')[0]!);
  }

  /** Without a place: wherever it lies. */
  has(identity: string, place?: string): boolean {
    const entry = entryOf(identity, place);
    return this.read().some((known) => known === entry || (place === undefined && known.startsWith(`${identity}@`)));
  }

  /** Whether one of them is as new as this save or newer, and not the same. */
  isAheadOf(save: PlayerDataPayload): boolean {
    const identity = saveIdentity(save);
    return this.read().some((known) => known !== identity && Number.parseInt(known, 10) >= save.revision);
  }

  get isEmpty(): boolean {
    return this.read().length === 0;
  }

  clear(): void {
    try {
      host.storage?.removeItem(this.key);
    } catch {
      // a store that forbids this keeps no new save either
    }
  }

  private read(): string[] {
    try {
      const known: unknown = JSON.parse(host.storage?.getItem(this.key) || '[]');
      return Array.isArray(known) ? known : [];
    } catch {
      return [];
    }
  }
}

function entryOf(identity: string, place?: string): string {
  return place === undefined ? identity : `${identity}@${place}`;
}
