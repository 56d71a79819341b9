import type { Color } from '../geometry';

/** A stretch of text in one look. */
export interface TextRun {
  text: string;
  bold: boolean;
  /** null: the node's own colour */
  color: Color | null;
}

const entities: Record<string, string> = { '&lt;': '<', '&gt;': '>', '&amp;': '&', '&quot;': '"', '&apos;': "'" };
const markup = /<b>|<\/b>|<color=(#[0-9a-fA-F]{6})>|<\/color>|<br\s*\/?>|&(?:lt|gt|amp|quot|apos);/g;

/** Makes a plain text safe to stand inside a rich one. */
export function escapeRichText(text: string): string {
  return text.replace(/[&<>]/g, (character) => (character === '&' ? '&amp;' : character === '<' ? '&lt;' : '&gt;'));
}

/** Knows <b>, <color=#RRGGBB>, <br/> and the escaped characters; anything else is text. */
export function parseRichText(source: string): TextRun[] {
  const runs: TextRun[] = [];
  const colors: Color[] = [];
  let boldDepth = 0;
  const write = (text: string): void => {
    if (!text) return;
    const look = { bold: boldDepth > 0, color: colors.at(-1) ?? null };
    const last = runs.at(-1);
    if (last && last.bold === look.bold && last.color === look.color) last.text += text;
    else runs.push({ text, ...look });
  };
  let end = 0;
  for (const match of source.matchAll(markup)) {
    write(source.slice(end, match.index));
    end = match.index + match[0].length;
    const [token, color] = match;
    if (token === '<b>') boldDepth++;
    else if (token === '</b>') boldDepth = Math.max(0, boldDepth - 1);
    else if (color) colors.push(color.toUpperCase());
    else if (token === '</color>') colors.pop();
    else write(token.startsWith('<br') ? '\n' : entities[token]!);
  }
  write(source.slice(end));
  return runs;
}
