import { Component, type GameNode, type Label } from '@engine';
import { breakAtPauses } from '@loader/common/breakAtPauses';
import type { BaseButton } from '@loader/component/BaseButton';
import { pop } from '../commPre/moves';

/** Room between the target and the panel; whoever speaks sits on the panel's upper edge. */
const GAP = { below: 250, above: 60 };
/** In letters. */
const LONGEST_LINE = 19;

export interface DialogContent {
  text: string;
  /** Middle of the panel; left out, it keeps clear of the target. */
  panelY?: number;
  target: GameNode | null;
  skippable: boolean;
  onContinue: () => void;
  onSkip: () => void;
}

/** Somebody tells the player something and waits for the answer. */
export class TutorialDialogView extends Component {
  dialogPanel!: GameNode;
  contentLabel!: Label;
  continueButton!: BaseButton;
  skipButton!: BaseButton;

  override onAttached(): void {
    this.hide();
  }

  show({ text, panelY, target, skippable, onContinue, onSkip }: DialogContent): void {
    const { dialogPanel: panel } = this;
    this.node.active = true;
    this.contentLabel.string = breakAtPauses(text, LONGEST_LINE);
    this.skipButton.node.active = skippable;
    this.continueButton.registerClickCallback(onContinue);
    this.skipButton.registerClickCallback(onSkip);
    panel.y = panelY ?? (target ? this.placeBeside(target) : 0);
    pop(panel, 0.85);
  }

  hide(): void {
    this.node.active = false;
  }

  /** On the side of the target that has more room. */
  private placeBeside(target: GameNode): number {
    const { y, height } = target.boxIn(this.node);
    const half = this.dialogPanel.height / 2;
    return y + height / 2 > 0 ? y - GAP.below - half : y + height + GAP.above + half;
  }
}
