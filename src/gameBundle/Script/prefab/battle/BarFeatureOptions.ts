import type { GameNode } from '@engine';
import type { GuestDialogTab } from './guest/RegularGuestDialog';
import type { JournalPlace } from './journal/journalPlaces';

/** What the board offers to its features; each picks what it needs. */
export interface BarFeatureOptions {
  hostNode: GameNode;
  isInteractionBlocked(): boolean;
  showTip(text: string): void;
  playClickSound(): void;
  playPokeSound(): void;
  onQuickFillRecipe(elementIds: readonly string[], recipeName: string): boolean;
  /** Buys a locked element and tells the player how it went. */
  onPurchaseElement(elementId: string): boolean;
  onOpenBarJournalModal(tab?: JournalPlace): void;
  onOpenDailyFortuneModal(): void;
  onOpenRegularGuestModal(guestId?: string, tab?: GuestDialogTab): void;
  onOpenShopCatModal(): void;
  onOpenFoodStreetMain(): void;
}
