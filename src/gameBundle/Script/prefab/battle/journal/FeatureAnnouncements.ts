import { BarFeatureUnlockService } from '@loader/service/journal/BarFeatureUnlockService';
import type { BarFeature } from '../BarFeature';
import type { BoardNews } from '../BoardNews';

/** Tells the player of a feature that has just opened; of several at once, only of the first. */
export class FeatureAnnouncements implements BarFeature {
  constructor(private readonly news: BoardNews) {}

  mount(): void {
    BarFeatureUnlockService.startRun();
  }

  refresh(): void {
    const [text] = BarFeatureUnlockService.consumeNewlyUnlockedAnnouncements();
    if (text) this.news.tell(text);
  }
}
