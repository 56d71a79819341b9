import { charactersOf } from '../core/draw/breakLines';
import type { Label } from '../core/draw/Label';
import type { TextLayout } from '../core/draw/layoutText';
import type { TextMeasurer } from '../core/draw/TextMeasurer';
import type { PaintedRegion } from './AtlasPage';
import { canvasFont } from './fonts';
import type { GraphicsCard } from './GraphicsCard';
import { INLINE_SIZE, type InlinePicture, inlinePictureOf } from './inlinePictures';
import { PaintedAtlas } from './PaintedAtlas';
import type { Region } from './Region';

/** The larger ones take 16 MB; more letters than they all hold are never on the screen at once. */
const MAX_PAGES = 5;

/** Narrow and small letters stand at quarters of a pixel, or their spacing would look uneven. */
const STEPS_IN_PIXEL = 4;
const SMALL_PIXELS = 24;

/** From the baseline up to the middle of a Chinese character, in type sizes. */
const MIDDLE = 0.37;
/** The outline of a picture is its shape, put down this often in a circle. */
const OUTLINE_STAMPS = 16;

const HAS_OWN_COLORS = /\p{Emoji_Presentation}|\ufe0f|\u200d/u;

/** One character, painted white to be coloured when it is drawn; or null when there is nothing to see. */
interface Glyph {
  painted: PaintedRegion;
  /** From the place on the baseline where the character starts to the picture's top left corner, in pixels. */
  x: number;
  y: number;
  hasOwnColors: boolean;
}

/** All characters of one typeface, size and outline. */
interface GlyphSet {
  font: string;
  /** The type size in pixels. */
  size: number;
  /** In pixels; 0 for the letters themselves. */
  outline: number;
  glyphs: Map<string, Glyph | null>;
  lastShown: number;
  dropped: boolean;
}

export interface PlacedGlyph {
  glyph: Glyph;
  /** Of the picture's top left corner, in whole pixels from the text's. */
  x: number;
  y: number;
  isOutline: boolean;
}

/** A finished text: its characters at their places, outlines first. */
export interface TextRun {
  layout: TextLayout;
  /** Pixels for each unit of the label. */
  density: number;
  glyphs: PlacedGlyph[];
  sets: GlyphSet[];
}

/**
 * Paints each character once for each size and puts texts together from them, so that new texts, running numbers and
 * changing colours cost no painting.
 */
export class Glyphs {
  /** For coloured shapes, which then share their draw calls with the texts on them. */
  readonly white: Region;
  private readonly atlas = new PaintedAtlas(MAX_PAGES);
  private readonly sets = new Map<string, GlyphSet>();
  private readonly metrics = document.createElement('canvas').getContext('2d')!;
  private frame = 0;

  constructor(private readonly measurer: TextMeasurer) {
    const { region } = this.atlas.paint(8, 8, (context) => {
      context.fillStyle = '#fff';
      context.fillRect(0, 0, 8, 8);
    })!;
    const u = (region.u0 + region.u1) / 2;
    const v = (region.v0 + region.v1) / 2;
    this.white = { ...region, u0: u, v0: v, u1: u, v1: v };
  }

  beginFrame(): void {
    this.frame++;
  }

  /** The run that was made for the label before is answered again while it still holds. */
  runOf(label: Label, density: number, before: TextRun | null): TextRun {
    const { layout } = label;
    const isCurrent = before?.layout === layout && before.density === density && this.keep(before);
    return isCurrent ? before : this.compose(label, layout, density);
  }

  /** Keeps a run's characters through this frame; false when some have already given up their place. */
  keep({ sets }: TextRun): boolean {
    for (const set of sets) set.lastShown = this.frame;
    return !sets.some((set) => set.dropped);
  }

  send(card: GraphicsCard): void {
    this.atlas.send(card);
  }

  /** The typefaces have changed: everything is painted anew. */
  forget(): void {
    for (const key of [...this.sets.keys()]) this.drop(key);
  }

  private compose(label: Label, layout: TextLayout, density: number): TextRun {
    const size = Math.round(layout.fontSize * density * 100) / 100;
    const font = canvasFont(label.font, size, label.bold);
    const letters = this.setOf(font, size, 0);
    const sets = [letters];
    const glyphs: PlacedGlyph[] = [];
    if (label.outlineEnabled && label.outlineWidth > 0) {
      const outlines = this.setOf(font, size, label.outlineWidth * density);
      sets.push(outlines);
      this.place(outlines, label, layout, density, glyphs);
    }
    this.place(letters, label, layout, density, glyphs);
    return { layout, density, glyphs, sets };
  }

  private place(set: GlyphSet, label: Label, layout: TextLayout, density: number, glyphs: PlacedGlyph[]): void {
    const style = { font: label.font, fontSize: layout.fontSize, bold: label.bold, letterSpacing: label.letterSpacing };
    const isSmall = layout.fontSize * density < SMALL_PIXELS;
    const indent = { left: 0, center: 0.5, right: 1 }[label.horizontalAlign];
    for (const [row, line] of layout.lines.entries()) {
      let x = (layout.width - this.measurer.width(line, style)) * indent;
      const baseline = Math.round(((row + 0.5) * layout.lineHeight + layout.fontSize * MIDDLE) * density);
      for (const character of charactersOf(line)) {
        const steps = isSmall || character < '\u2000' ? STEPS_IN_PIXEL : 1;
        const start = Math.round(x * density * steps);
        const whole = Math.floor(start / steps);
        const glyph = this.glyphOf(set, character, start / steps - whole);
        if (glyph) glyphs.push({ glyph, x: whole + glyph.x, y: baseline + glyph.y, isOutline: set.outline > 0 });
        x += this.measurer.width(character, style);
      }
    }
  }

  private setOf(font: string, size: number, outline: number): GlyphSet {
    const key = `${outline} ${font}`;
    let set = this.sets.get(key);
    if (!set) {
      set = { font, size, outline, glyphs: new Map(), lastShown: this.frame, dropped: false };
      this.sets.set(key, set);
    }
    set.lastShown = this.frame;
    return set;
  }

  /** `shift` is the part of a pixel by which the character stands further right. */
  private glyphOf(set: GlyphSet, character: string, shift: number): Glyph | null {
    const key = shift === 0 ? character : `${character}${shift}`;
    let glyph = set.glyphs.get(key);
    if (glyph === undefined) {
      const picture = inlinePictureOf(character);
      glyph = picture ? this.paintPicture(set, picture) : this.paint(set, character, shift);
      set.glyphs.set(key, glyph);
    }
    return glyph;
  }

  private paint({ font, outline }: GlyphSet, character: string, shift: number): Glyph | null {
    this.metrics.font = font;
    const box = this.metrics.measureText(character);
    const left = Math.floor(-box.actualBoundingBoxLeft - outline) - 1;
    const top = Math.floor(-box.actualBoundingBoxAscent - outline) - 1;
    const width = Math.ceil(box.actualBoundingBoxRight + outline + shift) + 1 - left;
    const height = Math.ceil(box.actualBoundingBoxDescent + outline) + 1 - top;
    const isBlank = box.actualBoundingBoxRight + box.actualBoundingBoxLeft <= 0;
    if (isBlank || character.trim() === '') return null;
    const paint = (context: CanvasRenderingContext2D) => {
      context.font = font;
      context.fillStyle = '#fff';
      if (outline === 0) {
        context.fillText(character, shift - left, -top);
        return;
      }
      context.strokeStyle = '#fff';
      context.lineWidth = outline * 2;
      context.lineJoin = 'round';
      context.strokeText(character, shift - left, -top);
    };
    const painted = this.atlas.paint(width, height, paint) ?? this.makeRoom(width, height, paint);
    return painted && { painted, x: left, y: top, hasOwnColors: outline === 0 && HAS_OWN_COLORS.test(character) };
  }

  private paintPicture({ size, outline }: GlyphSet, picture: InlinePicture): Glyph | null {
    const inner = Math.round(size * INLINE_SIZE);
    const margin = Math.ceil(outline);
    const side = inner + 2 * margin;
    const paint = (context: CanvasRenderingContext2D) => {
      picture.paint(context, margin, margin, inner);
      if (outline === 0) return;
      for (let i = 0; i < OUTLINE_STAMPS; i++) {
        const turn = (2 * Math.PI * i) / OUTLINE_STAMPS;
        picture.paint(context, margin + outline * Math.cos(turn), margin + outline * Math.sin(turn), inner);
      }
      context.globalCompositeOperation = 'source-atop';
      context.fillStyle = '#fff';
      context.fillRect(0, 0, side, side);
      context.globalCompositeOperation = 'source-over';
    };
    const painted = this.atlas.paint(side, side, paint) ?? this.makeRoom(side, side, paint);
    const y = -Math.round(size * MIDDLE + side / 2);
    return painted && { painted, x: -margin, y, hasOwnColors: outline === 0 && !picture.isTinted };
  }

  /** Gives up the sizes that have not been seen for longest, one after the other. */
  private makeRoom(width: number, height: number, paint: (context: CanvasRenderingContext2D) => void) {
    const idle = [...this.sets].filter(([, set]) => set.lastShown < this.frame);
    idle.sort(([, a], [, b]) => a.lastShown - b.lastShown);
    for (const [key] of idle) {
      this.drop(key);
      const painted = this.atlas.paint(width, height, paint);
      if (painted) return painted;
    }
    return null;
  }

  private drop(key: string): void {
    const set = this.sets.get(key)!;
    for (const glyph of set.glyphs.values()) glyph?.painted.release();
    set.dropped = true;
    this.sets.delete(key);
  }
}
