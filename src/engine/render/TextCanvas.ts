import type { TextMeasurer, TextStyle } from '../core/draw/TextMeasurer';
import { canvasFont } from './fonts';

/** Type size at which characters are measured; widths grow in proportion. */
const MEASURED_SIZE = 100;

/** Characters that take their shape from their neighbours. */
const JOINED = /[\u200d\ufe00-\ufe0f\u20e3]|[\u{1f1e6}-\u{1f1ff}\u{1f3fb}-\u{1f3ff}]/u;

/**
 * Measures text by the characters' own widths, without kerning, which makes long texts and shrinking ones cheap. Text
 * is painted without kerning too, so that both agree.
 */
export class CanvasTextMeasurer implements TextMeasurer {
  private readonly context = document.createElement('canvas').getContext('2d')!;
  private widths = new Map<string, Map<string, number>>();

  width(text: string, style: TextStyle): number {
    const face = `${style.font ?? 'system'}${style.bold ? ' bold' : ''}`;
    let known = this.widths.get(face);
    if (!known) {
      known = new Map();
      this.widths.set(face, known);
    }
    let width = 0;
    let count = 0;
    for (const character of JOINED.test(text) ? [text] : text) {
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
    this.context.font = canvasFont(style.font, MEASURED_SIZE, style.bold);
    this.context.fontKerning = 'none';
    return this.context.measureText(text).width;
  }
}
