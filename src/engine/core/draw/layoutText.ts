import { host } from '../host/Host';
import { breakLines, charactersOf } from './breakLines';
import type { TextStyle } from './TextMeasurer';

export type Overflow = 'none' | 'resizeHeight' | 'clamp' | 'shrink';

export interface TextBox {
  width: number;
  height: number;
  overflow: Overflow;
  wrap: boolean;
  /** 0 means 1.25 times the type size. */
  lineHeight: number;
}

export interface TextLayout {
  lines: string[];
  /** Smaller than asked for when the text had to shrink. */
  fontSize: number;
  lineHeight: number;
  /** Size of the text itself. */
  width: number;
  height: number;
}

const SMALLEST_TYPE = 8;

/** Turns a text into finished lines. A renderer only has to draw them. */
export function layoutText(text: string, style: TextStyle, box: TextBox): TextLayout {
  if (box.overflow === 'shrink') return shrink(text, style, box);
  const layout = setLines(text, style, box, box.overflow === 'resizeHeight' || (box.overflow === 'clamp' && box.wrap));
  return box.overflow === 'clamp' ? clamp(layout, style, box) : layout;
}

export function lineHeightOf(fontSize: number, lineHeight: number): number {
  return lineHeight > 0 ? lineHeight : Math.round(fontSize * 1.25);
}

function setLines(text: string, style: TextStyle, box: TextBox, wrap: boolean): TextLayout {
  const widthOf = (line: string) => host.textMeasurer.width(line, style);
  const lines = wrap ? breakLines(text, box.width, widthOf) : text.split('\n');
  const lineHeight = lineHeightOf(style.fontSize, box.lineHeight);
  return {
    lines,
    fontSize: style.fontSize,
    lineHeight,
    width: Math.max(...lines.map(widthOf)),
    height: lines.length * lineHeight,
  };
}

/** Cuts whole lines and characters, so that nothing half visible is left at the edges. */
function clamp(layout: TextLayout, style: TextStyle, box: TextBox): TextLayout {
  const widthOf = (line: string) => host.textMeasurer.width(line, style);
  const rows = Math.max(1, Math.floor(box.height / layout.lineHeight + 0.01));
  const lines = layout.lines.slice(0, rows).map((line) => {
    if (widthOf(line) <= box.width) return line;
    const characters = charactersOf(line);
    let fitting = characters.length;
    while (fitting > 0 && widthOf(characters.slice(0, fitting).join('')) > box.width) fitting--;
    return characters.slice(0, fitting).join('');
  });
  return { ...layout, lines, width: Math.max(...lines.map(widthOf)), height: lines.length * layout.lineHeight };
}

/** The largest whole type size at which the text fits its box. */
function shrink(text: string, style: TextStyle, box: TextBox): TextLayout {
  const layoutAt = (fontSize: number): TextLayout => {
    const factor = fontSize / style.fontSize;
    return setLines(text, { ...style, fontSize }, { ...box, lineHeight: box.lineHeight * factor }, box.wrap);
  };
  const fits = ({ width, height, lineHeight }: TextLayout) =>
    width <= box.width + 0.01 && (height <= box.height + 0.01 || height <= lineHeight);
  const full = layoutAt(style.fontSize);
  if (fits(full) || style.fontSize <= SMALLEST_TYPE) return full;
  let small = SMALLEST_TYPE;
  let large = Math.ceil(style.fontSize);
  while (large - small > 1) {
    const middle = (small + large) >> 1;
    if (fits(layoutAt(middle))) small = middle;
    else large = middle;
  }
  return layoutAt(small);
}
