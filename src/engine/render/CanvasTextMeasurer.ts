import { charactersOf } from '../core/draw/breakLines';
import type { TextMeasurer, TextStyle } from '../core/draw/TextMeasurer';
import { canvasFont } from './fonts';
import { INLINE_SIZE, inlinePictureOf } from './inlinePictures';

/** Type size at which characters are measured; widths grow in proportion. */
const MEASURED_SIZE = 100;

/** Adds up the characters' own widths, which makes long texts and shrinking ones cheap; they are drawn one by one too. */
export class CanvasTextMeasurer implements TextMeasurer {
  private readonly context = document.createElement('canvas').getContext('2d')!;
  private readonly widths = new Map<string, Map<string, number>>();

  width(text: string, style: TextStyle): number {
    const face = `${style.font ?? 'system'}${style.bold ? ' bold' : ''}`;
    let known = this.widths.get(face);
    if (!known) {
      known = new Map();
      this.widths.set(face, known);
    }
    let width = 0;
    let count = 0;
    for (const character of charactersOf(text)) {
      let own = known.get(character);
      if (own === undefined) {
        own = this.measure(character, style);
        known.set(character, own);
      }
      width += own;
      count++;
    }
    return (width * style.fontSize) / MEASURED_SIZE + count * style.letterSpacing;
  }

  /** The typefaces have changed. */
  forget(): void {
    this.widths.clear();
  }

  private measure(text: string, style: TextStyle): number {
    if (inlinePictureOf(text)) return INLINE_SIZE * MEASURED_SIZE;
    this.context.font = canvasFont(style.font, MEASURED_SIZE, style.bold);
    return this.context.measureText(text).width;
  }
}
