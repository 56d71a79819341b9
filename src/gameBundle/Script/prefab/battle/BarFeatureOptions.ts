import type { GameNode, Point } from '@engine';
import { AppRuntime } from '@loader/app/AppRuntime';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { attemptElementAction } from '@loader/service/element/attemptElementAction';
import { purchaseTip } from '@loader/service/element/purchaseTip';
import type { Reward } from '@loader/service/shared/claims';
import type { BattleMain } from './BattleMain';
import type { BattleMainDependencies } from './BattleMainDependencies';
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

/** The features whose dialogs others lead to. They are made with the options, so they are entered afterwards. */
export interface BarDialogOwners {
  journal?: { openModal(tab?: JournalPlace): unknown };
  fortune?: { openModal(): unknown };
  guests?: { openModal(tab: GuestDialogTab, guestId?: string): unknown };
  cat?: { openModal(): unknown };
}

export function createBarFeatureOptions(
  board: BattleMain,
  scene: BattleMainDependencies,
  owners: BarDialogOwners,
): BarFeatureOptions {
  return {
    hostNode: board.node,
    isInteractionBlocked: () => board.isBarFeatureInteractionBlocked(),
    showTip: (text) => scene.showTip?.(text),
    showReceived: (reward, from) => board.topStatusLayer.collectReward(reward, from),
    playClickSound: () => scene.playIngredientClickSound?.(),
    playPokeSound: () => scene.playCupPokeSound?.(),
    onQuickFillRecipe: (elementIds, recipeName) => board.quickFillInputs(elementIds, recipeName),
    onPurchaseElement: (elementId) => purchaseElement(board, scene, elementId),
    onOpenBarJournalModal: (tab) => void owners.journal?.openModal(tab),
    onOpenDailyFortuneModal: () => void owners.fortune?.openModal(),
    onOpenRegularGuestModal: (guestId, tab) => void owners.guests?.openModal(tab || 'serve', guestId),
    onOpenShopCatModal: () => void owners.cat?.openModal(),
    onOpenFoodStreetMain: () => EventManager.emit(GameEvent.FOOD_STREET_MAIN_OPEN_REQUESTED, {}),
  };
}

function purchaseElement(board: BattleMain, scene: BattleMainDependencies, elementId: string): boolean {
  const result = attemptElementAction(elementId, () => scene.purchaseLockedElement(elementId));
  scene.showTip?.(purchaseTip({ ...result, elementId }, AppRuntime.getConfigRuntime().elementConfigRepo));
  if (result.ok) board.requestRefresh();
  return result.ok;
}
