import { Component, type GameNode, type Label, stopTweensOf, tween } from '@engine';
import { breakAtPauses } from '@loader/common/breakAtPauses';
import { type BubblePlacement, placeBubble } from './placeBubble';
import { DEFAULT_FOCUS_PADDING } from './TutorialMaskFocusView';

/** In letters. */
const LONGEST_LINE = 19;
const PADDING = { x: 44, y: 24 };
const ARROW_OVERLAP = 4;

export interface BubbleLook {
  /** How far the light reaches beyond the target. */
  padding?: number;
  placement?: BubblePlacement;
}

/** A speech bubble that keeps beside its target. */
export class TutorialBubbleView extends Component {
  bubblePanel!: GameNode;
  bubbleLabel!: Label;
  arrow!: GameNode;

  private target: GameNode | null = null;
  private padding = DEFAULT_FOCUS_PADDING;
  private placement: BubblePlacement = 'top';

  override onAttached(): void {
    this.hide();
  }

  /** Without a target or a text there is no bubble. */
  show(
    text: string,
    target: GameNode | null,
    { padding = DEFAULT_FOCUS_PADDING, placement = 'top' }: BubbleLook = {},
  ): void {
    this.target = target;
    this.padding = padding;
    this.placement = placement;
    this.node.active = target !== null && text !== '';
    if (!this.node.active) return;
    this.bubbleLabel.string = breakAtPauses(text, LONGEST_LINE);
    const { width, height } = this.bubbleLabel.node;
    this.bubblePanel.setContentSize(width + 2 * PADDING.x, height + 2 * PADDING.y);
    this.follow();
    this.pop();
  }

  hide(): void {
    this.target = null;
    this.node.active = false;
  }

  override lateUpdate(): void {
    this.follow();
  }

  private follow(): void {
    const { target, arrow, bubblePanel: panel } = this;
    if (!target?.isValid) return;
    const rect = target.boxIn(this.node, this.padding);
    const { at, arrowX, isAbove } = placeBubble(rect, panel, this.node.localBox(), this.placement);
    panel.position = at;
    const edge = (panel.height + arrow.height) / 2 - ARROW_OVERLAP;
    arrow.setPosition(arrowX, isAbove ? -edge : edge);
    arrow.scaleY = isAbove ? 1 : -1;
  }

  private pop(): void {
    const { bubblePanel: panel } = this;
    stopTweensOf(panel);
    panel.scale = 0.8;
    tween(panel).to(0.28, { scale: 1 }, { easing: 'backOut' }).start();
  }
}
