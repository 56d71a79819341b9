import { Component, type GameNode } from '@engine';

/** Shows where a list stands: a handle in the node's box, as long as the visible share. */
export class ListScrollBar extends Component {
  handle: GameNode | null = null;

  /** Both shares are of the content's length. */
  show(start: number, visible: number): void {
    this.node.active = visible < 1;
    if (!this.handle?.isValid || !this.node.active) return;
    const { height } = this.node;
    const from = Math.min(1, Math.max(0, start));
    const to = Math.min(1, Math.max(0, start + visible));
    this.handle.height = Math.max(24, (to - from) * height);
    this.handle.y = height / 2 - from * height - this.handle.height / 2;
  }
}
