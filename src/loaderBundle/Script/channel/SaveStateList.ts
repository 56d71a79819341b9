import { host } from '@engine';
import type { PlayerDataPayload } from '../data/GameDataTypes';
import { saveIdentity } from '../data/SaveProtection';

/** Hours of uploads. */
const MAX_REMEMBERED = 1000;

/** States of one account's save that this device remembers. They are a help: a store that is full or closed does no harm. */
export class SaveStateList {
  private readonly key: string;

  constructor(name: string, channelId: string, accountKey: string) {
    this.key = `${name}:${encodeURIComponent(channelId)}:${encodeURIComponent(accountKey)}`;
  }

  add(save: PlayerDataPayload): void {
    const identity = saveIdentity(save);
    const known = this.read();
    if (known.includes(identity)) return;
    try {
      host.storage?.setItem(this.key, JSON.stringify([...known, identity].slice(-MAX_REMEMBERED)));
    } catch {
      // a full device must not keep the save from the server
    }
  }

  has(identity: string): boolean {
    return this.read().includes(identity);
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
