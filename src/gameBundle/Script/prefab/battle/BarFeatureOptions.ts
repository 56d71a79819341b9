import type { GameNode, Point } from '@engine';
import type { Reward } from '@loader/service/shared/claims';
import type { GuestDialogTab } from './guest/RegularGuestDialog';
import type { JournalPlace } from './journal/journalPlaces';

/** What the board offers to its features; each picks what it needs. */
export interface BarFeatureOptions {
  hostNode: GameNode;
  isInteractionBlocked(): boolean;
  showTip(text: string): void;
  /** Lets coins and cards fly from a place in the world to their counters. */
  showReceived(reward: Reward, from: Point): void;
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
