import type { ConfigManager } from './ConfigManager';
import type { UnlockPresentationRow } from './ConfigTypes';

/** How the discovery of an element of some rarity is shown. */
export class UnlockPresentationRepo {
  private readonly byRarity: ReadonlyMap<string, UnlockPresentationRow>;

  constructor(manager: ConfigManager) {
    this.byRarity = new Map(manager.tryGetTable('unlock_presentation').map((row) => [row.rarity, row]));
  }

  getByRarity(rarity: string): UnlockPresentationRow | undefined {
    return this.byRarity.get(rarity);
  }
}
