import { CulinaryEntry } from '../encounter/CulinaryEntry';
import { BattleAtmosphereView } from './ambience/BattleAtmosphereView';
import type { BarFeature } from './BarFeature';
import { type BarDialogOwners, type BarFeatureOptions, createBarFeatureOptions } from './BarFeatureOptions';
import type { BattleMain } from './BattleMain';
import type { BattleMainDependencies } from './BattleMainDependencies';
import { BoardNews } from './BoardNews';
import { ShopCatNaigaiView } from './cat/ShopCatNaigaiView';
import { LoginEntry } from './daily/LoginEntry';
import { RetentionGiftEntryView } from './daily/RetentionGiftEntryView';
import { TodayBusinessBoardView } from './daily/TodayBusinessBoardView';
import { DailyDrinkFortuneView } from './fortune/DailyDrinkFortuneView';
import { RegularGuestStoryView } from './guest/RegularGuestStoryView';
import { BarJournalView } from './journal/BarJournalView';
import { FeatureAnnouncements } from './journal/FeatureAnnouncements';
import { ReviewPrompt } from './ReviewPrompt';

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
