import type { BarFeature } from './BarFeature';
import type { BattleMain } from './BattleMain';
import { ReviewPrompt } from './ReviewPrompt';

/**
 * Joins here, each with its own nodes of the board: the bar's ambience with the cup's face, today's fortune drink, the
 * regular guests, the bar journal, the gifts of login days, the daily board, the shop cat, the ring of culinary
 * encounters, and the news of entries that have just opened.
 */
export function createBarFeatures(board: BattleMain): BarFeature[] {
  return [new ReviewPrompt(board)];
}
