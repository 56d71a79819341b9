import type { GameNode } from '@engine';
import { BaseDialog } from '@loader/component/BaseDialog';

/** A dialog or the tutorial's guide lies over the board. A dialog that is just closing may count as gone. */
export function isBoardCovered(board: GameNode, ignoresClosing = false): boolean {
  const { root } = board;
  if (root.findByPath('comLayer/tutorialGuideLayer')?.activeInHierarchy) return true;
  const dialogs = root.getComponentsInChildren(BaseDialog);
  return dialogs.some((dialog) => !ignoresClosing || !dialog.isDialogClosing);
}
