const CLAUSE = /[^，。；：！？]+[，。；：！？]*/g;

/**
 * Breaks a text where a speaker would pause, into as few and as even lines as that allows. A clause longer than a line
 * keeps its length.
 */
export function breakAtPauses(text: string, mostLetters: number): string {
  const fewestLines = Math.ceil(text.length / mostLetters);
  for (let letters = Math.ceil(text.length / fewestLines); letters < mostLetters; letters++) {
    const lines = fill(text, letters);
    if (lines.length <= fewestLines) return lines.join('\n');
  }
  return fill(text, mostLetters).join('\n');
}

function fill(text: string, mostLetters: number): string[] {
  const lines: string[] = [];
  for (const clause of text.match(CLAUSE) ?? []) {
    const line = lines.at(-1);
    if (line !== undefined && line.length + clause.length <= mostLetters) lines[lines.length - 1] = line + clause;
    else lines.push(clause);
  }
  return lines;
}
