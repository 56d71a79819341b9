import type { Color } from '@engine';
import { palette } from '@loader/kit';
import type { Move } from '../../commPre/moves';
import type { CatMood } from './CatFigure';

const { ink, pink, amber } = palette;

/** One thing that the cat does on the counter. */
export interface CounterAct {
  move: Move;
  mood?: CatMood;
  /** Signs that rise above her. */
  signs?: readonly (readonly [text: string, x: number, y: number, color: Color])[];
}

export const BREATHING: Move = [
  [1.4, { scaleX: 1.04, scaleY: 0.96, y: 8 }, 'sineInOut'],
  [1.4, { scaleX: 0.98, scaleY: 1.03, y: 12 }, 'sineInOut'],
];

const JUMP: Move = [
  [0.1, { y: 28, scaleX: 0.93, scaleY: 1.12, angle: -6 }, 'quadOut'],
  [0.14, { y: 10, scaleX: 1.08, scaleY: 0.92, angle: 5 }, 'bounceOut'],
  [0.08, { scaleX: 1, scaleY: 1, angle: 0 }, 'sineInOut'],
];

export const COUNTER_ACTS = {
  jump: { move: JUMP },
  hum: { move: JUMP, signs: [['♪', 22, 62, pink]] },
  greet: {
    move: JUMP,
    mood: 'happy',
    signs: [
      ['♥', -16, 56, pink],
      ['♥', 20, 68, pink],
    ],
  },
  wiggle: {
    move: [
      [0.08, { angle: -10, scaleX: 1.05, scaleY: 0.95, y: 14 }, 'quadOut'],
      [0.1, { angle: 10, scaleX: 0.97, scaleY: 1.05, y: 16 }, 'sineInOut'],
      [0.09, { angle: -5, scaleX: 1.02, scaleY: 0.98, y: 11 }, 'sineInOut'],
      [0.08, { angle: 0, scaleX: 1, scaleY: 1, y: 10 }, 'sineOut'],
    ],
  },
  celebrate: {
    move: [
      [0.1, { y: 34, scaleX: 0.92, scaleY: 1.14, angle: -8 }, 'quadOut'],
      [0.12, { y: 10, scaleX: 1.08, scaleY: 0.92, angle: 6 }, 'sineIn'],
      [0.1, { y: 28, scaleX: 0.95, scaleY: 1.1, angle: 8 }, 'quadOut'],
      [0.14, { y: 10, scaleX: 1, scaleY: 1, angle: 0 }, 'bounceOut'],
    ],
    mood: 'happy',
    signs: [
      ['♥', -24, 58, pink],
      ['★', 26, 66, amber],
    ],
  },
  comeHome: {
    move: [
      [0, { x: -72, y: 18, opacity: 0, scaleX: 0.72, scaleY: 0.72, angle: -10 }],
      [0.28, { x: 0, y: 24, opacity: 255, scaleX: 1.06, scaleY: 1.06, angle: 6 }, 'backOut'],
      [0.14, { y: 10, scaleX: 1, scaleY: 1, angle: 0 }, 'bounceOut'],
    ],
    signs: [
      ['♥', -22, 60, pink],
      ['★', 24, 68, amber],
    ],
  },
  nap: {
    move: [
      [0.45, { scaleX: 1.07, scaleY: 0.91, y: 6, angle: -4 }, 'sineInOut'],
      [0.5, {}],
      [0.45, { scaleX: 1, scaleY: 1, y: 10, angle: 0 }, 'sineInOut'],
    ],
    mood: 'sleepy',
    signs: [['Zzz', 28, 56, ink]],
  },
} as const satisfies Record<string, CounterAct>;
