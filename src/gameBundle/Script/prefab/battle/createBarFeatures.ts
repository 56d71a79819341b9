import { CulinaryEntry } from '../encounter/CulinaryEntry';
import type { BarFeature } from './BarFeature';
import { type BarDialogOwners, createBarFeatureOptions } from './BarFeatureOptions';
import type { BattleMain } from './BattleMain';
import type { BattleMainDependencies } from './BattleMainDependencies';
import { ReviewPrompt } from './ReviewPrompt';

/** Everything that lives on the board beside the merge, in the order in which it hears of things. */
export function createBarFeatures(board: BattleMain, scene: BattleMainDependencies): BarFeature[] {
  const owners: BarDialogOwners = {};
  const options = createBarFeatureOptions(board, scene, owners);
  const shortcuts = board.rightShortcutLayerComponent;
  return [
    ...(shortcuts ? [new CulinaryEntry(shortcuts.culinaryEntry, board.node)] : []),
    // Last: it asks only when nothing else has come up.
    new ReviewPrompt(options),
  ];
}
