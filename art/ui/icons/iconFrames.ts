import type { Frame, Frames } from '../Frame.ts';
import { emoji } from '../svg/emoji.ts';
import type { Drawing } from '../svg/UiSketch.ts';
import { signs } from './signs.ts';
import { things } from './things.ts';

const SIZE = 96;

/** Icons that the emoji set has already. */
const EMOJI: Readonly<Record<string, string>> = {
  task: 'clipboard',
  encounter: 'crystal-ball',
  collection: 'open-book',
  'daily-board': 'calendar',
  settings: 'gear',
  'sidebar-gift': 'party-popper',
  desktop: 'mobile-phone-with-arrow',
  subscribe: 'bell',
  'opening-gift': 'wrapped-gift',
  gift: 'wrapped-gift',
  'red-envelope': 'red-envelope',
  music: 'musical-notes',
  sound: 'speaker-high-volume',
  shake: 'mobile-phone',
  performance: 'high-voltage',
  save: 'package',
  reset: 'counterclockwise-arrows-button',
  search: 'magnifying-glass-tilted-left',
  idea: 'light-bulb',
  goal: 'bullseye',
  lock: 'locked',
};

export function pictureOf(draw: Drawing, size = SIZE, density = 1): Frame {
  const scale = size / 100;
  return {
    width: size,
    height: size,
    density,
    draw: (s) => `<g transform='translate(${size / 2} ${size / 2}) scale(${scale})'>${draw(s)}</g>`,
  };
}

export function iconFrames(): Frames {
  const frames: Record<string, Frame> = {};
  for (const [name, source] of Object.entries(EMOJI)) {
    frames[`icon-${name}`] = pictureOf(() => emoji(source, 0, 0, 100));
  }
  for (const [name, draw] of Object.entries({ ...signs, ...things })) frames[`icon-${name}`] = pictureOf(draw);
  return frames;
}
