import { type Color, Component, GameNode, Graphics, type Rect, stopTweensOf, tween } from '@engine';
import { palette } from '@loader/kit';
import { coverRect } from './rects';

/** The lines run this far outside the target. */
const REACH = 4;
const CORNER_RADIUS = 32;
const BREATH_SECONDS = 0.55;
const BREATH_SCALE = 1.025;
/** Smaller changes of the size are not worth drawing. */
const SAME_SIZE = 0.5;
/** How far the light reaches beyond what it surrounds. */
export const GLOW_REACH = 20;

interface GlowLine {
  name: string;
  width: number;
  color: Color;
  alpha: number;
  /** Opacity while breathing. */
  lowest: number;
  highest: number;
}

const LINES: readonly GlowLine[] = [
  { name: 'PrimaryGlowOuter', width: 28, color: palette.pink, alpha: 145, lowest: 80, highest: 180 },
  { name: 'PrimaryGlowMiddle', width: 16, color: '#FF96BE', alpha: 205, lowest: 145, highest: 230 },
  { name: 'PrimaryGlowInner', width: 7, color: '#FFE4F0', alpha: 255, lowest: 210, highest: 255 },
  { name: 'PrimaryGlowCore', width: 2, color: '#FFFFFF', alpha: 255, lowest: 230, highest: 255 },
];

/** A frame of light around a target; it breathes while it is shown. */
export class FocusGlow extends Component {
  private layers: { line: GlowLine; node: GameNode; graphics: Graphics }[] = [];
  private drawnWidth = 0;
  private drawnHeight = 0;

  override onAttached(): void {
    this.layers = LINES.map((line) => {
      const node = this.node.addChild(new GameNode(line.name));
      const style = { lineWidth: line.width, strokeColor: line.color, strokeAlpha: line.alpha };
      return { line, node, graphics: node.addComponent(Graphics, style) };
    });
  }

  /** Hidden without a rectangle. */
  surround(rect: Rect | null): void {
    this.node.active = rect !== null;
    if (!rect) return;
    coverRect(this.node, rect);
    const { width, height } = rect;
    const isDrawn = Math.abs(width - this.drawnWidth) < SAME_SIZE && Math.abs(height - this.drawnHeight) < SAME_SIZE;
    if (!isDrawn) this.draw(width, height);
  }

  override onEnable(): void {
    for (const { line, node } of this.layers) {
      node.opacity = line.highest;
      node.scale = 1;
      tween(node)
        .to(BREATH_SECONDS, { opacity: line.lowest, scale: BREATH_SCALE }, { easing: 'sineInOut' })
        .to(BREATH_SECONDS, { opacity: line.highest, scale: 1 }, { easing: 'sineInOut' })
        .repeatForever()
        .start();
    }
  }

  override onDisable(): void {
    for (const { node } of this.layers) stopTweensOf(node);
  }

  private draw(width: number, height: number): void {
    this.drawnWidth = width;
    this.drawnHeight = height;
    const halfWidth = Math.max(1, width / 2 + REACH);
    const halfHeight = Math.max(1, height / 2 + REACH);
    const radius = Math.min(CORNER_RADIUS, halfWidth, halfHeight);
    for (const { graphics } of this.layers) {
      graphics
        .clear()
        .roundRect(-halfWidth, -halfHeight, halfWidth * 2, halfHeight * 2, radius)
        .stroke();
    }
  }
}
