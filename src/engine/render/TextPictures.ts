import type { Label } from '../core/draw/Label';
import type { TextLayout } from '../core/draw/layoutText';
import type { PaintedRegion } from './AtlasPage';
import { canvasFont } from './fonts';
import { PaintedAtlas } from './PaintedAtlas';

/** Pages of 16 MB each; more text than they hold is never on the screen at once. */
const MAX_PAGES = 4;
const LARGEST = 2000;

/** A text painted once and shown by every label that says the same in the same way. */
export interface TextPicture {
  painted: PaintedRegion;
  /** Pixels for each unit of the label. */
  density: number;
  /** Units that outlines and overhanging letters take on each side of the laid-out text. */
  margin: number;
  /** Number of the last frame that showed it; -1 once its place was given away. */
  lastShown: number;
}

export class TextPictures {
  private readonly atlas = new PaintedAtlas(MAX_PAGES);
  private readonly pictures = new Map<string, TextPicture>();
  private frame = 0;

  beginFrame(): void {
    this.frame++;
  }

  /** `density` is how many device pixels a unit of the label takes. Null for a text without any ink. */
  pictureOf(label: Label, density: number): TextPicture | null {
    const { layout } = label;
    const largest = Math.max(layout.width, layout.height);
    if (largest <= 0 || !layout.lines.some((line) => line.trim() !== '')) return null;
    const fitting = Math.min(density, LARGEST / largest);
    const key = keyOf(label, layout, fitting);
    let picture = this.pictures.get(key);
    if (!picture) {
      const painted = this.paint(label, layout, fitting);
      if (!painted) return null;
      picture = painted;
      this.pictures.set(key, picture);
    }
    picture.lastShown = this.frame;
    return picture;
  }

  keep(picture: TextPicture): void {
    picture.lastShown = this.frame;
  }

  send(): void {
    this.atlas.send();
  }

  /** The typefaces have changed: everything is painted anew. */
  forget(): void {
    for (const key of [...this.pictures.keys()]) this.drop(key);
  }

  private paint(label: Label, layout: TextLayout, density: number): TextPicture | null {
    const outline = label.outlineEnabled ? label.outlineWidth : 0;
    const margin = Math.ceil(outline + layout.fontSize * 0.15);
    const width = Math.ceil((layout.width + margin * 2) * density);
    const height = Math.ceil((layout.height + margin * 2) * density);
    const paint = (context: CanvasRenderingContext2D) => {
      context.scale(density, density);
      context.translate(margin, margin);
      paintText(context, label, layout, outline);
    };
    const painted = this.atlas.paint(width, height, paint) ?? this.makeRoom(width, height, paint);
    return painted && { painted, density, margin, lastShown: this.frame };
  }

  /** Gives up the texts that have not been seen for longest, a quarter at a time. */
  private makeRoom(width: number, height: number, paint: (context: CanvasRenderingContext2D) => void) {
    const idle = [...this.pictures].filter(([, picture]) => picture.lastShown < this.frame);
    idle.sort(([, a], [, b]) => a.lastShown - b.lastShown);
    const share = Math.ceil(idle.length / 4);
    for (let start = 0; start < idle.length; start += share) {
      for (const [key] of idle.slice(start, start + share)) this.drop(key);
      const painted = this.atlas.paint(width, height, paint);
      if (painted) return painted;
    }
    return null;
  }

  private drop(key: string): void {
    const picture = this.pictures.get(key)!;
    picture.painted.release();
    picture.lastShown = -1;
    this.pictures.delete(key);
  }
}

function keyOf(label: Label, layout: TextLayout, density: number): string {
  const outline = label.outlineEnabled && label.outlineWidth > 0 ? `${label.outlineWidth}${label.outlineColor}` : '';
  const alignment = layout.lines.length > 1 ? label.horizontalAlign : '';
  const type = `${label.font}|${layout.fontSize}|${layout.lineHeight}|${label.bold}|${label.letterSpacing}`;
  return `${type}|${alignment}|${density}|${label.node.color}|${outline}|${layout.lines.join('\n')}`;
}

function paintText(context: CanvasRenderingContext2D, label: Label, layout: TextLayout, outline: number): void {
  context.font = canvasFont(label.font, layout.fontSize, label.bold);
  context.fontKerning = 'none';
  // Older Safari has no letter spacing on canvases; its texts stand a little closer there.
  if (label.letterSpacing !== 0 && 'letterSpacing' in context) context.letterSpacing = `${label.letterSpacing}px`;
  context.textAlign = label.horizontalAlign;
  context.textBaseline = 'alphabetic';
  context.fillStyle = label.node.color;
  context.strokeStyle = label.outlineColor;
  context.lineWidth = outline * 2;
  context.lineJoin = 'round';
  const x = { left: 0, center: layout.width / 2, right: layout.width }[label.horizontalAlign];
  // Puts the middle of a Chinese character on the middle of its line.
  const baseline = layout.lineHeight / 2 + layout.fontSize * 0.37;
  const draw = (line: (text: string, x: number, y: number) => void) => {
    for (const [row, text] of layout.lines.entries()) line(text, x, baseline + row * layout.lineHeight);
  };
  if (outline > 0) draw((text, left, y) => context.strokeText(text, left, y));
  draw((text, left, y) => context.fillText(text, left, y));
}
