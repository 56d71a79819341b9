import type { GameNode } from '@engine';
import type { DialogLayer } from '@loader/common/layers';
import type { BaseDialog } from '@loader/component/BaseDialog';
import { openDialog } from '../commPre/openDialog';

/** The dialog of one of the bar's features. Asking for it again while it loads does nothing. */
export class FeatureDialog<T extends BaseDialog> {
  private isOpening = false;

  /** With an `owner`, nothing opens once that has gone. */
  constructor(
    private readonly path: string,
    private readonly layer: DialogLayer,
    private readonly owner?: { readonly isValid: boolean },
  ) {}

  async open(board: GameNode, show: (dialog: T) => unknown): Promise<void> {
    if (this.isOpening || this.owner?.isValid === false) return;
    this.isOpening = true;
    try {
      await openDialog(this.path, board, show, { layer: this.layer, opener: this.owner });
    } finally {
      this.isOpening = false;
    }
  }
}
