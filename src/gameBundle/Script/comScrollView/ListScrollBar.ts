import { Component, type GameNode } from '@engine';
import { clamp } from '@loader/common/clamp';

/** Shows where a list stands: a handle in the node's box, as long as the visible share. */
export class ListScrollBar extends Component {
  handle: GameNode | null = null;

  /** Both shares are of the content's length. */
  show(start: number, visible: number): void {
    this.node.active = visible < 1;
    if (!this.handle?.isValid || !this.node.active) return;
    const { height } = this.node;
    const from = clamp(start, 0, 1);
    const to = clamp(start + visible, 0, 1);
    this.handle.height = Math.max(24, (to - from) * height);
    this.handle.y = height / 2 - from * height - this.handle.height / 2;
  }
}
