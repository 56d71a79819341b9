import { AppRuntime } from '@loader/app/AppRuntime';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { attemptElementAction } from '@loader/service/element/attemptElementAction';
import { purchaseTip } from '@loader/service/element/purchaseTip';
import { CulinaryEntry } from '../encounter/CulinaryEntry';
import { BattleAtmosphereView } from './ambience/BattleAtmosphereView';
import type { BarFeature } from './BarFeature';
import type { BarFeatureOptions } from './BarFeatureOptions';
import type { BattleMain } from './BattleMain';
import type { BattleMainDependencies } from './BattleMainDependencies';
import { BoardNews } from './BoardNews';
import { ShopCatNaigaiView } from './cat/ShopCatNaigaiView';
import { LoginEntry } from './daily/LoginEntry';
import { RetentionGiftEntryView } from './daily/RetentionGiftEntryView';
import { TodayBusinessBoardView } from './daily/TodayBusinessBoardView';
import { DailyDrinkFortuneView } from './fortune/DailyDrinkFortuneView';
import type { GuestDialogTab } from './guest/RegularGuestDialog';
import { RegularGuestStoryView } from './guest/RegularGuestStoryView';
import { BarJournalView } from './journal/BarJournalView';
import { FeatureAnnouncements } from './journal/FeatureAnnouncements';
import type { JournalPlace } from './journal/journalPlaces';
import { ReviewPrompt } from './ReviewPrompt';

/** The features whose dialogs others lead to. They are made with the options, so they are entered afterwards. */
interface BarDialogOwners {
  journal?: { openModal(tab?: JournalPlace): unknown };
  fortune?: { openModal(): unknown };
  guests?: { openModal(tab: GuestDialogTab, guestId?: string): unknown };
  cat?: { openModal(): unknown };
}

/** Everything that lives on the board beside the merge, in the order in which it hears of things. */
export function createBarFeatures(board: BattleMain, scene: BattleMainDependencies): BarFeature[] {
  const owners: BarDialogOwners = {};
  const options = createBarFeatureOptions(board, scene, owners);
  const news = new BoardNews(() => scene.isDialogComing?.() || board.isTaskFeedbackBlocked());
  const fortune = new DailyDrinkFortuneView(options);
  const guests = new RegularGuestStoryView({ ...options, mountFloatingEntry: false });
  const journal = new BarJournalView(options, board.barJournalEntryNode);
  const cat = new ShopCatNaigaiView({ ...options, companion: board.shopCatCompanion, news });
  Object.assign(owners, { fortune, guests, journal, cat } satisfies BarDialogOwners);
  return [
    news,
    createAtmosphereView(board, options),
    new LoginEntry(),
    new CulinaryEntry(board.rightShortcutLayerComponent.culinaryEntry, board.node),
    fortune,
    guests,
    journal,
    new RetentionGiftEntryView(options, board.openingGiftEntryNode, board.legacyGiftEntryNode),
    new TodayBusinessBoardView(options, board.todayBoardEntryNode),
    cat,
    new FeatureAnnouncements(news),
    // Last: it asks only when nothing else has come up.
    new ReviewPrompt(options),
  ];
}

function createBarFeatureOptions(
  board: BattleMain,
  scene: BattleMainDependencies,
  owners: BarDialogOwners,
): BarFeatureOptions {
  return {
    hostNode: board.node,
    isInteractionBlocked: () => board.isBarFeatureInteractionBlocked(),
    showTip: (text) => scene.showTip?.(text),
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

function createAtmosphereView(board: BattleMain, { playPokeSound }: BarFeatureOptions): BattleAtmosphereView {
  return new BattleAtmosphereView({
    skyHost: board.backgroundBase.getChildByName('Sky')!,
    ambientHost: board.kitchenRenderings,
    overlayHost: board.node,
    // Unlike the entries, the cup also waits for a closing dialog to be gone.
    isInteractionBlocked: () => board.isMergeInteractionLocked() || board.isTaskFeedbackBlocked(),
    getSelectedCount: () => board.countSelectedInputs(),
    playPokeSound,
  });
}
