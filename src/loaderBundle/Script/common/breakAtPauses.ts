const CLAUSE = /[^，。；：！？]+[，。；：！？]*/g;
/** Part of a clause: it ends after an item of a list, or before a name or a remark in brackets. */
const PHRASE = /[「【（]?[^、「【（]*、?/g;

/**
 * Breaks a text where a speaker would pause, into as few and as even lines as that allows. A clause longer than a line
 * breaks between its phrases, where it has any.
 */
export function breakAtPauses(text: string, mostLetters: number): string {
  const pieces = (text.match(CLAUSE) ?? []).flatMap((clause) => fillEvenly(clause.match(PHRASE)!, mostLetters));
  return fillEvenly(pieces, mostLetters).join('\n');
}

function fillEvenly(pieces: readonly string[], mostLetters: number): string[] {
  const { length } = pieces.join('');
  const fewestLines = Math.ceil(length / mostLetters);
  for (let letters = Math.ceil(length / fewestLines); letters < mostLetters; letters++) {
    const lines = fill(pieces, letters);
    if (lines.length <= fewestLines) return lines;
  }
  return fill(pieces, mostLetters);
}

function fill(pieces: readonly string[], mostLetters: number): string[] {
  const lines: string[] = [];
  for (const piece of pieces.filter(Boolean)) {
    const line = lines.at(-1);
    if (line !== undefined && line.length + piece.length <= mostLetters) lines[lines.length - 1] = line + piece;
    else lines.push(piece);
  }
  return lines;
}
