import { Component, Layout } from '@engine';
import { componentOf } from '@loader/kit';

const FULL_ROW = 5;
const SPACING = { full: 24, roomy: 45 };

/** Moves the entrances together when all of them show. Each is shown by its own feature, at its own time. */
export class EntranceSpacing extends Component {
  override update(): void {
    const layout = componentOf(this.node, Layout);
    const shown = this.node.children.reduce((count, entrance) => count + Number(entrance.active), 0);
    const spacing = shown >= FULL_ROW ? SPACING.full : SPACING.roomy;
    if (layout.spacing === spacing) return;
    layout.spacing = spacing;
    layout.updateNow();
  }
}
