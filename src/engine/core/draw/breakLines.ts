/** Marks that must not begin a line. */
const neverFirst = /^[，。、！？；：）》」』】〉”’…—～·,.!?;:)\]}%℃]/u;
/** Marks that must not end a line. */
const neverLast = /[（《「『【〈“‘([{]$/u;
const wordPart = /^[A-Za-z0-9'_\-+.,:/%#@&]$/;
const needsSegmenter = /[\u200d\ufe0e\ufe0f\u20e3]|[\u{1f3fb}-\u{1f3ff}\u{1f1e6}-\u{1f1ff}]/u;
/** Made with the first text that needs it, since making it takes as long as all other code of the start. */
let segmenter: Intl.Segmenter | null = null;

/** What a reader takes for one character; joined emoji stay whole. */
export function charactersOf(text: string): string[] {
  if (!needsSegmenter.test(text)) return [...text];
  segmenter ??= new Intl.Segmenter('zh', { granularity: 'grapheme' });
  return Array.from(segmenter.segment(text), ({ segment }) => segment);
}

/** Hangs over the edge rather than begin a line. */
export function isClosingMark(text: string): boolean {
  return text.length === 1 && neverFirst.test(text);
}

/** Pieces between which a line may break: single characters, whole Latin words, marks with their neighbours. */
export function unbreakablePieces(text: string): string[] {
  const pieces: string[] = [];
  let previous = '';
  for (const character of charactersOf(text)) {
    const last = pieces.length - 1;
    const joins =
      last >= 0 &&
      previous !== ' ' &&
      ((wordPart.test(previous) && wordPart.test(character)) || neverFirst.test(character) || neverLast.test(previous));
    if (joins) pieces[last] += character;
    else pieces.push(character);
    previous = character;
  }
  return pieces;
}

/** Breaks a text at its own line breaks and wherever a line would grow wider than `maxWidth`. */
export function breakLines(text: string, maxWidth: number, widthOf: (text: string) => number): string[] {
  return text.split('\n').flatMap((paragraph) => breakParagraph(paragraph, maxWidth, widthOf));
}

function breakParagraph(paragraph: string, maxWidth: number, widthOf: (text: string) => number): string[] {
  if (maxWidth <= 0 || widthOf(paragraph) <= maxWidth) return [paragraph];
  const lines: string[] = [];
  let line = '';
  const pending = unbreakablePieces(paragraph);
  for (let i = 0; i < pending.length; i++) {
    const piece = pending[i]!;
    if (widthOf(line + piece) <= maxWidth) {
      line += piece;
      continue;
    }
    if (line !== '') {
      lines.push(line.trimEnd());
      line = '';
      if (piece !== ' ') i--;
      continue;
    }
    // A single piece wider than the line is cut between its characters.
    const characters = charactersOf(piece);
    if (characters.length === 1) {
      line = piece;
      continue;
    }
    let fitting = 1;
    while (widthOf(characters.slice(0, fitting + 1).join('')) <= maxWidth) fitting++;
    lines.push(characters.slice(0, fitting).join(''));
    pending[i--] = characters.slice(fitting).join('');
  }
  if (line !== '' || lines.length === 0) lines.push(line);
  return lines;
}
