import { costsOfBreaks } from './costsOfBreaks';

/** Marks that must not begin a line. */
const neverFirst = /^[，。、！？；：）》」』】〉”’…—～·,.!?;:)\]}%℃]/u;
/** Marks that must not end a line. */
const neverLast = /[（《「『【〈“‘([{✓★]$/u;
const wordPart = /^[A-Za-z0-9'_\-+.,:/%#@&]$/;
/** On the scale of `costsOfBreaks`. No break is so bad that it would be worth another line. */
const COST = { line: 1_000, emptyLine: 8, loneEnd: 6 };
/** A last line of fewer letters than this looks lost. */
const FEWEST_LAST_LETTERS = 3;
/** Widths that add up to a line's exactly may do so a little beyond it. */
const ROUNDING = 1e-6;
const needsSegmenter = /[\u200d\ufe0e\ufe0f\u20e3]|[\u{1f3fb}-\u{1f3ff}\u{1f1e6}-\u{1f1ff}]/u;
/** Made with the first text that needs it, since making it takes as long as all other code of the start. */
let segmenter: Intl.Segmenter | null = null;

/** What a reader takes for one character; joined emoji stay whole. */
export function charactersOf(text: string): string[] {
  if (!needsSegmenter.test(text)) return [...text];
  segmenter ??= new Intl.Segmenter('zh', { granularity: 'grapheme' });
  return Array.from(segmenter.segment(text), ({ segment }) => segment);
}

/** Where a line begins in its text, and where it has ended. */
export type Span = readonly [from: number, to: number];

interface Piece {
  text: string;
  from: number;
  width: number;
}

/** Breaks a text at its own line breaks and wherever a line would grow wider than `maxWidth`. */
export function breakLines(text: string, maxWidth: number, widthOf: (text: string) => number): string[] {
  return findLines(text, maxWidth, (from, to) => widthOf(text.slice(from, to))).map((span) => text.slice(...span));
}

/** As few lines as the width allows, and of all ways to set that many the one that reads best. */
export function findLines(text: string, maxWidth: number, widthOf: (...span: Span) => number): Span[] {
  let next = 0;
  return text.split('\n').flatMap((paragraph): Span[] => {
    const from = next;
    const to = from + paragraph.length;
    next = to + 1;
    if (maxWidth <= 0 || widthOf(from, to) <= maxWidth) return [[from, to]];
    const measure = (parts: readonly string[], start: number) => measurePieces(parts, start, widthOf);
    // A piece wider than the line is cut between its characters.
    const pieces = measure(unbreakablePieces(paragraph), from).flatMap((piece) =>
      piece.width > maxWidth ? measure(charactersOf(piece.text), piece.from) : piece,
    );
    return chooseLines(pieces, maxWidth);
  });
}

/** Pieces between which a line may break: single characters, whole Latin words, marks with their neighbours. */
function unbreakablePieces(text: string): string[] {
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

function measurePieces(texts: readonly string[], start: number, widthOf: (...span: Span) => number): Piece[] {
  let next = start;
  return texts.map((text) => {
    const from = next;
    next += text.length;
    return { text, from, width: widthOf(from, next) };
  });
}

/** Finds the best way to set what follows each piece, from the last one backwards. Blanks at a break are dropped. */
function chooseLines(pieces: readonly Piece[], maxWidth: number): Span[] {
  const breakCosts = costsOfBreaks(pieces.map(({ text }) => text));
  const best: { cost: number; lines: Span[] }[] = [];
  const nextAfter = (index: number): number => (pieces[index + 1]?.text === ' ' ? nextAfter(index + 1) : index + 1);
  best[pieces.length] = { cost: 0, lines: [] };
  for (let first = pieces.length - 1; first >= 0; first--) {
    let choice = { cost: Number.POSITIVE_INFINITY, last: first };
    let width = 0;
    for (let last = first; last < pieces.length; last++) {
      width += pieces[last]!.width;
      if (width > maxWidth + ROUNDING && last > first) break;
      if (pieces[last]!.text === ' ' && last > first) continue;
      const next = nextAfter(last);
      const ending =
        next < pieces.length
          ? breakCosts[last]! + COST.emptyLine * (1 - width / maxWidth) ** 2
          : COST.loneEnd * Number(last - first + 1 < FEWEST_LAST_LETTERS);
      const cost = COST.line + ending + best[next]!.cost;
      if (cost <= choice.cost) choice = { cost, last };
    }
    const { from, text } = pieces[choice.last]!;
    const line: Span = [pieces[first]!.from, from + text.length];
    best[first] = { cost: choice.cost, lines: [line, ...best[nextAfter(choice.last)]!.lines] };
  }
  return best[0]!.lines;
}
