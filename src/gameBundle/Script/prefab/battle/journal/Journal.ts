import type { GameNode } from '@engine';
import type { DecorSlot } from '@loader/service/counter/decorCatalog';
import type { BarFeatureOptions } from '../BarFeatureOptions';
import type { ArchiveSubTab } from './journalPlaces';

export type JournalOptions = Pick<
  BarFeatureOptions,
  | 'showTip'
  | 'playClickSound'
  | 'onQuickFillRecipe'
  | 'onPurchaseElement'
  | 'onOpenRegularGuestModal'
  | 'onOpenShopCatModal'
>;

/** All that one opening of the journal remembers; every number is read afresh for each draw. */
export interface JournalChoices {
  archiveSubTab: ArchiveSubTab;
  activeDecorFilter: DecorSlot | 'all';
  showCounterOrderHints: boolean;
}

/** The journal as its tabs see it. */
export interface Journal {
  /** Owns the icons that the tabs load. */
  readonly node: GameNode;
  readonly options: JournalOptions;
  readonly choices: JournalChoices;
  /** Runs what a control does. However much it changes, the tab is drawn once, afterwards. Nothing runs once the journal is gone. */
  run(action: () => void): void;
  /** Draws the tab again, with a tip when one is given. */
  refreshTabContent(tip?: string): void;
  /** For controls that lead away. */
  closeThenRun(action: () => void): void;
  /** Closes the journal and puts a recipe into the slots. */
  fillBoard(inputIds: readonly string[], name: string): void;
  /** `grant` runs when the advert was watched to its end and the journal still exists; it may answer a tip. */
  watchAdvert(adRewardId: string, mayPlay: () => boolean, grant: () => string | undefined): void;
}
