/** How much a line's end disturbs the reader. Chinese has no blanks, so any other place may lie inside a word. */
const COST = { sentence: 0, clause: 0.5, listItem: 0.8, bracket: 1.5, colon: 2, blank: 2.5, word: 3.5, inCount: 5 };
/** On top of that. */
const EXTRA = { inName: 3, inRemark: 1, beforeSeparator: 5 };

const END_OF_SENTENCE = /[。！？；…~]+[”’」）)]*$/u;
const SEPARATOR = /^[·+/&]$/u;

/** For each piece of a paragraph, what it costs to end a line after it. */
export function costsOfBreaks(pieces: readonly string[]): number[] {
  let names = 0;
  let remarks = 0;
  return pieces.map((piece, index) => {
    names = Math.max(0, names + count(piece, /[【「《]/gu) - count(piece, /[】」》]/gu));
    remarks = Math.max(0, remarks + count(piece, /[（(]/gu) - count(piece, /[）)]/gu));
    const isBlankNext = pieces[index + 1] === ' ';
    const next = pieces[index + (isBlankNext ? 2 : 1)] ?? '';
    return (
      costBetween(piece, next, isBlankNext) +
      (names > 0 ? EXTRA.inName : 0) +
      (remarks > 0 ? EXTRA.inRemark : 0) +
      (SEPARATOR.test(next) ? EXTRA.beforeSeparator : 0)
    );
  });
}

function costBetween(piece: string, next: string, hasBlank: boolean): number {
  if (END_OF_SENTENCE.test(piece)) return COST.sentence;
  if (piece.endsWith('，')) return COST.clause;
  if (piece.endsWith('、') || piece.endsWith('——') || SEPARATOR.test(piece)) return COST.listItem;
  if (/[】」》）)”]$/u.test(piece) || /^[【「《（(“]/u.test(next)) return COST.bracket;
  if (piece.endsWith('：')) return COST.colon;
  if (/[\d第]$/u.test(piece)) return COST.inCount;
  return hasBlank ? COST.blank : COST.word;
}

const count = (text: string, marks: RegExp) => text.match(marks)?.length ?? 0;
