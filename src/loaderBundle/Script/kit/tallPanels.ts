import { Component, engine, type GameNode, Widget } from '@engine';
import { clamp } from '../common/clamp';

/** The highest panel that fits every screen. */
export const USUAL_PANEL_HEIGHT = 1640;
/** Above and below a panel that grows, so that the coins stay in sight. */
const FREE_MARGIN = 210;
const MOST_GROWTH = 320;
/** Above and below any panel: its title plate, and the line that says how to close it. */
const LEAST_MARGIN = 100;

/**
 * What a panel of the usual height may grow by on this screen: nothing at 16:9. A dialog with a long list asks while it
 * is built, and gives the room to the list.
 */
export function spareHeight(): number {
  const { y: below, height } = engine.view.safeArea();
  const screen = engine.view.visibleSize().height;
  const margin = FREE_MARGIN + Math.max(below, screen - below - height);
  return clamp(2 * Math.floor((screen - USUAL_PANEL_HEIGHT) / 2 - margin), 0, MOST_GROWTH);
}

/** On the root of a dialog that has grown: makes it smaller when the window is made lower while it is open. */
export class StaysOnScreen extends Component {
  panel!: GameNode;

  override update(): void {
    const scale = Math.min(1, engine.view.visibleSize().height / (this.panel.height + 2 * LEAST_MARGIN));
    if (scale === this.node.scaleY) return;
    this.node.scale = scale;
    // Shades follow the screen by themselves, but not the scale of what they lie in.
    for (const widget of this.node.getComponentsInChildren(Widget)) if (widget.fullScreen) widget.updateNow();
  }
}
