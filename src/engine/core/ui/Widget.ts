import { Component } from '../tree/Component';
import { view } from './View';

/**
 * Keeps the node at the edges of its parent. Both margins of one direction stretch it. It runs when it is enabled, when
 * a margin or the parent's size changes, and on demand; in between the node may be moved freely.
 */
export class Widget extends Component {
  static override readonly unique = true;
  static override readonly notCopied = ['seen'];

  left: number | null = null;
  right: number | null = null;
  top: number | null = null;
  bottom: number | null = null;
  /** The node covers the visible part of the screen. */
  fullScreen = false;

  private seen = '';

  override onEnable(): void {
    this.updateNow();
  }

  override lateUpdate(): void {
    if (this.seen !== this.look()) this.updateNow();
  }

  updateNow(): void {
    const { node } = this;
    const { parent } = node;
    if (!parent) return;
    if (this.fullScreen) this.coverScreen();
    const box = parent.localBox();
    const { left, right, top, bottom } = this;
    if (left !== null && right !== null) node.width = (box.width - left - right) / node.scaleX;
    if (top !== null && bottom !== null) node.height = (box.height - top - bottom) / node.scaleY;
    const width = node.width * node.scaleX;
    const height = node.height * node.scaleY;
    if (left !== null) node.x = box.x + left + node.anchorX * width;
    else if (right !== null) node.x = box.x + box.width - right - (1 - node.anchorX) * width;
    if (bottom !== null) node.y = box.y + bottom + node.anchorY * height;
    else if (top !== null) node.y = box.y + box.height - top - (1 - node.anchorY) * height;
    this.seen = this.look();
  }

  private coverScreen(): void {
    const { node } = this;
    const { width, height } = view.visibleSize();
    const corner = node.parent!.worldToLocal({ x: -width / 2, y: -height / 2 });
    const opposite = node.parent!.worldToLocal({ x: width / 2, y: height / 2 });
    const covered = { width: opposite.x - corner.x, height: opposite.y - corner.y };
    node.setContentSize(covered.width / node.scaleX, covered.height / node.scaleY);
    node.setPosition(corner.x + node.anchorX * covered.width, corner.y + node.anchorY * covered.height);
  }

  private look(): string {
    const { parent } = this.node;
    return [this.left, this.right, this.top, this.bottom, view.version, parent?.width, parent?.height].join(' ');
  }
}
