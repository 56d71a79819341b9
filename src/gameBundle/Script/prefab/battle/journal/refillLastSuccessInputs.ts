import { loadJournalState } from '@loader/service/journal/journalState';
import type { BattleMain } from '../BattleMain';
import type { BattleMainDependencies } from '../BattleMainDependencies';

/** Puts the inputs of the last drink back into the slots. */
export function refillLastSuccessInputs(board: BattleMain, scene: Pick<BattleMainDependencies, 'showTip'>): boolean {
  const inputIds = loadJournalState().lastSuccessMergeInputs;
  if (inputIds.length > 0) return board.quickFillInputs(inputIds, '上一杯配方');
  scene.showTip?.('还没有调过上一杯哦~');
  return false;
}
