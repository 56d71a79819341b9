import { type Color, escapeRichText, type FontFace, GameNode, Label, type NodeOptions, RichText } from '@engine';
import { palette, typeSize } from './theme';

export interface TextOptions extends NodeOptions {
  /** Default "Label". */
  name?: string;
  text?: string;
  /** Letter size; default 32, for a title 38. */
  size?: number;
  /** 0 or left out: 1.25 of the size. */
  lineHeight?: number;
  bold?: boolean;
  align?: 'left' | 'center' | 'right';
  verticalAlign?: 'top' | 'center' | 'bottom';
  /** Colour of the outline; none without it. */
  outline?: Color;
  /** Default 6 % of the size, at least 2; a white one, which lifts ink off the scene, 5. */
  outlineWidth?: number;
  letterSpacing?: number;
}

/**
 * Text to read. Without a width it is as long as its text; with a width it wraps and grows downwards; with width and
 * height it becomes smaller until it fits.
 */
export function label(parent: GameNode, options: TextOptions = {}): Label {
  return text(parent, 'body', options);
}

/** The name of a drink or thing, in bold body letters: the round ones clot on 焦, 糖 and 酿. */
export function nameLabel(parent: GameNode, options: TextOptions = {}): Label {
  return label(parent, { size: typeSize.name, bold: true, ...options });
}

/** A name below its picture, on one line or, where the text breaks, on two. */
export function captionName(parent: GameNode, options: TextOptions & { width: number }): Label {
  const size = options.size ?? typeSize.name;
  const lineHeight = size + 2;
  const name = nameLabel(parent, { lineHeight, height: 2 * lineHeight, ...options });
  // Rather a little smaller than with one character on a line of its own.
  name.wrap = false;
  return name;
}

/** A remark or a count beside the main text: small, so bold. */
export function note(parent: GameNode, options: TextOptions = {}): Label {
  return label(parent, { size: typeSize.note, bold: true, color: palette.muted, ...options });
}

/** Headings and captions of buttons, in the round display letters. */
export function title(parent: GameNode, options: TextOptions = {}): Label {
  return text(parent, 'title', { ...options, size: options.size ?? typeSize.button });
}

export interface RichTextOptions extends TextOptions {
  font?: FontFace;
}

/** Partly coloured text: `<color=#23955B>…</color>`, `<b>…</b>`. Foreign text goes through `escapeRichText`. */
export function richText(parent: GameNode, options: RichTextOptions = {}): RichText {
  const size = options.size ?? typeSize.body;
  return textNode(parent, options).addComponent(RichText, {
    string: options.text ?? '',
    font: options.font ?? 'body',
    fontSize: size,
    lineHeight: options.lineHeight ?? Math.round(size * 1.4),
    maxWidth: options.width ?? 0,
    horizontalAlign: options.align ?? 'center',
    outlineColor: options.outline ?? palette.plum,
    outlineWidth: options.outline ? (options.outlineWidth ?? outlineFor(size, options.outline)) : 0,
  });
}

function text(parent: GameNode, font: FontFace, options: TextOptions): Label {
  const size = options.size ?? typeSize.body;
  return textNode(parent, options).addComponent(Label, {
    string: options.text ?? '',
    font,
    fontSize: size,
    lineHeight: options.lineHeight ?? 0,
    bold: options.bold ?? false,
    horizontalAlign: options.align ?? 'center',
    verticalAlign: options.verticalAlign ?? 'center',
    letterSpacing: options.letterSpacing ?? 0,
    overflow: options.width === undefined ? 'none' : options.height === undefined ? 'resizeHeight' : 'shrink',
    wrap: (options.height ?? 0) >= size * 2,
    outlineEnabled: options.outline !== undefined,
    outlineColor: options.outline ?? palette.plum,
    outlineWidth: options.outlineWidth ?? outlineFor(size, options.outline),
  });
}

/** A thicker one fills in 领 and 继. */
const outlineFor = (size: number, color?: Color) =>
  color === palette.white ? 5 : Math.max(2, Math.round(size * 0.06));

function textNode(parent: GameNode, options: TextOptions): GameNode {
  const anchorX = options.align === 'left' ? 0 : options.align === 'right' ? 1 : 0.5;
  return parent.addChild(new GameNode(options.name ?? 'Label', { anchorX, color: palette.ink, ...options }));
}

/** Any text in a colour, as a piece of a `richText`. */
export const coloredText = (text: string, color: Color) =>
  text ? `<color=${color}>${escapeRichText(text)}</color>` : '';
