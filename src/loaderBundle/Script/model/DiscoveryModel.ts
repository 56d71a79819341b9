import { asList, normalizeStringList } from './records';

/** How a culinary reward unlocked an element, as stored. */
const UNLOCKED_BY_DELAYED_AD = 1;
const UNLOCKED_BY_MENTORSHIP = 2;

/** The elements the player has discovered, in the order of discovery. Memory only; the game data manager saves it. */
export class DiscoveryModel {
  private discovered = new Set<string>();
  /** Pairs of an element and its source, and whatever else a later version has put between them. */
  private unlockEntries: readonly unknown[] = [];

  hydrate(elementIds: unknown): void {
    this.discovered = new Set(normalizeStringList(elementIds));
  }

  /** Also takes the older form, a plain list of ids; those were all unlocked by delayed adverts. */
  hydrateCulinaryUnlockSources(entries: unknown): void {
    this.unlockEntries = asList(entries).map((entry) =>
      typeof entry === 'string' ? [entry, UNLOCKED_BY_DELAYED_AD] : entry,
    );
  }

  has(elementId: string): boolean {
    return this.discovered.has(elementId);
  }

  get count(): number {
    return this.discovered.size;
  }

  /** A new list; what the caller does with it does not reach the model. */
  getSnapshot(): string[] {
    return [...this.discovered];
  }

  getCulinaryUnlockSnapshot(): unknown[] {
    return [...this.unlockEntries];
  }

  /** True only for the first discovery. */
  markDiscovered(elementId: string): boolean {
    const id = elementId.trim();
    if (!id || this.discovered.has(id)) return false;
    this.discovered.add(id);
    return true;
  }

  markDiscoveredByDelayedAd(elementId: string): boolean {
    return this.markUnlocked(elementId, UNLOCKED_BY_DELAYED_AD);
  }

  markDiscoveredByMentorship(elementId: string): boolean {
    return this.markUnlocked(elementId, UNLOCKED_BY_MENTORSHIP);
  }

  remove(elementId: string): void {
    this.discovered.delete(elementId);
    this.unlockEntries = this.unlockEntries.filter((entry) => !Array.isArray(entry) || entry[0] !== elementId);
  }

  private markUnlocked(elementId: string, source: number): boolean {
    if (!this.markDiscovered(elementId)) return false;
    this.unlockEntries = [...this.unlockEntries, [elementId.trim(), source]];
    return true;
  }
}
