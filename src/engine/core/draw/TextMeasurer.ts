/** 'title' is the round display type, 'body' the text type; null is the system's sans-serif. */
export type FontFace = 'title' | 'body';

export interface TextStyle {
  font: FontFace | null;
  fontSize: number;
  bold: boolean;
  letterSpacing: number;
}

export interface TextMeasurer {
  /** Width of one line. */
  width(text: string, style: TextStyle): number;
}

/** Raised when the typefaces have changed, so that texts measured before are out of date. */
export const typefaces = { version: 0 };

const noWidth = /[\u200b-\u200f]|[\ufe00-\ufe0f]/u;
const fullWidth =
  /[\u1100-\u115f\u2014\u2026\u2500-\u27bf\u2e80-\ua4cf\uac00-\ud7a3\uf900-\ufaff\ufe30-\ufe6f\uff00-\uff60\uffe0-\uffe6]|[\u{1f000}-\u{3fffd}]/u;

/** Without fonts: a full-width character is as wide as the type size, any other half. */
export class PlainTextMeasurer implements TextMeasurer {
  width(text: string, style: TextStyle): number {
    let units = 0;
    let characters = 0;
    let joined = false;
    for (const character of text) {
      const joiner = character === '\u200d';
      if (!joined && !noWidth.test(character)) {
        units += fullWidth.test(character) ? 1 : 0.5;
        characters++;
      }
      joined = joiner;
    }
    return units * style.fontSize + characters * style.letterSpacing;
  }
}
