import { normalizeStringList } from './records';

/** How a culinary reward unlocked an element, as stored. */
const UNLOCKED_BY_DELAYED_AD = 1;
const UNLOCKED_BY_MENTORSHIP = 2;

export type CulinaryUnlockSource = typeof UNLOCKED_BY_DELAYED_AD | typeof UNLOCKED_BY_MENTORSHIP;
export type CulinaryUnlockEntry = [elementId: string, source: CulinaryUnlockSource];

/** The elements the player has discovered, in the order of discovery. Memory only; the game data manager saves it. */
export class DiscoveryModel {
  private discovered = new Set<string>();
  private unlockSources = new Map<string, CulinaryUnlockSource>();

  hydrate(elementIds: unknown): void {
    this.discovered = new Set(normalizeStringList(elementIds));
  }

  /** Also takes the older form, a plain list of ids; those were all unlocked by delayed adverts. */
  hydrateCulinaryUnlockSources(entries: unknown): void {
    this.unlockSources = new Map();
    for (const entry of Array.isArray(entries) ? entries : []) {
      const [elementId, source] = Array.isArray(entry) ? entry : [entry, UNLOCKED_BY_DELAYED_AD];
      this.unlockSources.set(
        String(elementId),
        source === UNLOCKED_BY_MENTORSHIP ? UNLOCKED_BY_MENTORSHIP : UNLOCKED_BY_DELAYED_AD,
      );
    }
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

  getCulinaryUnlockSnapshot(): CulinaryUnlockEntry[] {
    return [...this.unlockSources];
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
    this.unlockSources.delete(elementId);
  }

  private markUnlocked(elementId: string, source: CulinaryUnlockSource): boolean {
    if (!this.markDiscovered(elementId)) return false;
    this.unlockSources.set(elementId.trim(), source);
    return true;
  }
}
