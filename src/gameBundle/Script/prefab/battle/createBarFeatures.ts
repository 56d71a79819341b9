import { CulinaryEntry } from '../encounter/CulinaryEntry';
import type { BarFeature } from './BarFeature';
import { type BarDialogOwners, createBarFeatureOptions } from './BarFeatureOptions';
import type { BattleMain } from './BattleMain';
import type { BattleMainDependencies } from './BattleMainDependencies';
import { ShopCatNaigaiView } from './cat/ShopCatNaigaiView';
import { RegularGuestStoryView } from './guest/RegularGuestStoryView';
import { ReviewPrompt } from './ReviewPrompt';

/** Everything that lives on the board beside the merge, in the order in which it hears of things. */
export function createBarFeatures(board: BattleMain, scene: BattleMainDependencies): BarFeature[] {
  const owners: BarDialogOwners = {};
  const options = createBarFeatureOptions(board, scene, owners);
  const shortcuts = board.rightShortcutLayerComponent;
  const guests = new RegularGuestStoryView({ ...options, mountFloatingEntry: false });
  const cat = new ShopCatNaigaiView({ ...options, companion: board.shopCatCompanion });
  owners.guests = guests;
  owners.cat = cat;
  return [
    ...(shortcuts ? [new CulinaryEntry(shortcuts.culinaryEntry, board.node)] : []),
    guests,
    cat,
    // Last: it asks only when nothing else has come up.
    new ReviewPrompt(options),
  ];
}
