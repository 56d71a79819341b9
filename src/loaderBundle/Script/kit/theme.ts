import type { Color } from '@engine';

/** Colours of text, lines and plates. Every one has its meaning; none is used as the only sign of something. */
export const palette = {
  ink: '#4D2D64',
  /** Outline of white text on pictures and pink faces. */
  plum: '#64265E',
  muted: '#836A96',
  /** Headings from size 31 up, and what is not met yet. */
  pink: '#FD6897',
  /** Met, claimed, cheaper. Bold and from size 26 up on light ground. */
  green: '#23955B',
  amber: '#C47218',
  disabled: '#7C7088',
  white: '#FFFFFF',
  cream: '#FFFDF8',
  /** The tint of an 'inner-card'. */
  card: '#F6F1FF',
  dim: '#2A1538',
} as const satisfies Record<string, Color>;

export type ElementCategory = 'ingredient' | 'seasoning' | 'method' | 'flavor' | 'dish';
export type CardTone = ElementCategory | 'locked';

export const categoryColors: Readonly<Record<CardTone, Color>> = {
  ingredient: '#DEFCEC',
  seasoning: '#EEE9FE',
  method: '#DCF1FD',
  flavor: '#FFE9DC',
  dish: '#FDE2EC',
  locked: '#F1EEF5',
};

/** A unit is 0.36 px on a common phone: 28 is 10 px there. */
export const typeSize = {
  mainButton: 52,
  dialogTitle: 46,
  /** Tabs, titles of rows, captions of buttons. */
  button: 38,
  /** Names of drinks and things. */
  name: 34,
  body: 32,
  /** Notes, counts and badges. */
  note: 28,
  /** Nothing that is read is smaller. */
  smallest: 24,
} as const;

/** What stands at the screen's edge keeps this far from it. */
export const screenMargin = 24;

/** Smallest side of anything that is tapped. */
export const touchSize = 88;

/** Height over which tabs and the drawer's lower buttons take touches. */
export const thumbHeight = 120;

/** How a panel, a page or a card comes in. */
export const panelMotion = { seconds: 0.24, easing: 'backOut' } as const;
