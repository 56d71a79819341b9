import { DrawingComponent } from '../draw/DrawingComponent';
import { drawnProperties } from '../draw/drawnProperties';
import { Graphics } from '../draw/Graphics';
import type { Color } from '../geometry';
import type { GameNode } from '../tree/GameNode';

/** Shows a share of 0 to 1: by the width of a fill node, or as a ring that grows clockwise from the top. */
export class ProgressBar extends DrawingComponent {
  static override readonly unique = true;

  declare progress: number;
  declare mode: 'straight' | 'ring';
  declare fill: GameNode | null;
  /** Width of the full fill; 0 takes the fill's width at the start. */
  declare totalLength: number;
  declare ringRadius: number;
  declare ringWidth: number;
  declare ringColor: Color;

  override onAttached(): void {
    this.propertyChanged();
  }

  override propertyChanged(): void {
    if (!this.node?.isValid) return;
    const share = Math.min(1, Math.max(0, this.progress || 0));
    if (this.mode === 'ring') this.drawRing(share);
    else if (this.fill?.isValid) this.stretchFill(this.fill, share);
  }

  private stretchFill(fill: GameNode, share: number): void {
    if (this.totalLength === 0) {
      if (fill.width === 0) return;
      this.totalLength = fill.width;
    }
    // A fill shorter than high would lose its round ends.
    fill.width = share === 0 ? 0 : Math.max(Math.min(fill.height, this.totalLength), this.totalLength * share);
  }

  private drawRing(share: number): void {
    const graphics = this.node.addComponent(Graphics).clear();
    if (share === 0) return;
    graphics.lineWidth = this.ringWidth;
    graphics.strokeColor = this.ringColor;
    graphics.lineCap = 'round';
    graphics.arc(0, 0, this.ringRadius, 90, 90 - 360 * share, false).stroke();
  }
}

drawnProperties(ProgressBar, {
  progress: 0,
  mode: 'straight',
  fill: null,
  totalLength: 0,
  ringRadius: 40,
  ringWidth: 8,
  ringColor: '#FFFFFF',
});
