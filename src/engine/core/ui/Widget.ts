import { drawnProperties } from '../draw/drawnProperties';
import { Component } from '../tree/Component';
import { view } from './View';

/**
 * Keeps the node at the edges of its parent. Both margins of one direction stretch it. It runs when it is enabled, when
 * a margin or the parent's size changes, and on demand; in between the node may be moved freely.
 */
export class Widget extends Component {
  static override readonly unique = true;

  declare left: number | null;
  declare right: number | null;
  declare top: number | null;
  declare bottom: number | null;
  /** The node covers the visible part of the screen, and hears 'screenchanged' when that or its safe part has changed. */
  declare fullScreen: boolean;
  /** Units at the lower end of what lies here that are empty. A phone's own bar that reaches higher lifts the node. */
  declare emptyFoot: number | null;

  private due = true;
  private parentWidth = 0;
  private parentHeight = 0;
  private viewVersion = 0;

  override onEnable(): void {
    this.updateNow();
  }

  override lateUpdate(): void {
    const { parent } = this.node;
    const same =
      !this.due &&
      this.viewVersion === view.version &&
      this.parentWidth === parent?.width &&
      this.parentHeight === parent.height;
    if (!same) this.updateNow();
  }

  propertyChanged(): void {
    this.due = true;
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
    if (bottom !== null) node.y = box.y + bottom + this.lift() + node.anchorY * height;
    else if (top !== null) node.y = box.y + box.height - top - (1 - node.anchorY) * height;
    this.due = false;
    this.viewVersion = view.version;
    this.parentWidth = parent.width;
    this.parentHeight = parent.height;
    if (this.fullScreen) node.emit('screenchanged');
  }

  private lift(): number {
    return this.emptyFoot === null ? 0 : Math.max(0, view.safeArea().y - this.emptyFoot);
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
}

drawnProperties(Widget, { left: null, right: null, top: null, bottom: null, fullScreen: false, emptyFoot: null });
