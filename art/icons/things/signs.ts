import { type Color, darken, lighten } from '../svg/color.ts';
import { circle, ellipse, line, path } from '../svg/shapes.ts';
import type { Emblem } from './Picture.ts';

/** Small signs around 0, 0 for badges and labels. */

export const flame: Emblem = (sketch) =>
  path(
    'M0 -14Q12 -4 11 5Q9 14 0 14T-11 5Q-11 -1 -6 -5Q-5 -1 -3 -1Q-4 -8 0 -14Z',
    sketch.linear(['#ffa42e', '#f2502e']),
  ) + path('M1 -3Q7 4 5 9Q2 13 -2 12Q-7 8 -4 4Q0 2 1 -3Z', '#ffe27a');

export const snow: Emblem = () =>
  line(
    'M0 -13V13M-11.3 -6.5L11.3 6.5M-11.3 6.5L11.3 -6.5M-4 -11L0 -7L4 -11M-4 11L0 7L4 11M-11.5 -2L-6 -3.5L-7.5 -9M11.5 2L6 3.5L7.5 9M-11.5 2L-6 3.5L-7.5 9M11.5 -2L6 -3.5L7.5 -9',
    '#3fa4e0',
    2.6,
  );

export const bubbles: Emblem = () =>
  circle(-5, 3, 6.4, '#ffffff') +
  circle(6, -3, 4.6, '#ffffff') +
  circle(5, 8, 2.8, '#ffffff') +
  circle(-4, -7, 2.4, '#ffffff');

export const wind: Emblem = () => line('M-12 -5H4Q10 -5 9 -9T3 -11M-12 1H9Q14 2 12 7T5 8M-9 7H0', '#7d9ec9', 2.8);

export const drop: Emblem = (sketch) =>
  path('M0 -13Q11 2 8 7Q0 17 -8 7Q-11 2 0 -13Z', sketch.linear(['#a8e4ff', '#2f9ae0'])) +
  line('M-4 5Q-4 8 -1 9', '#ffffff', 2);

/** The lower half of a broken egg. */
export const eggshell: Emblem = (sketch) =>
  path(
    'M-13 -4L-8 -9L-4 -4L1 -10L5 -4L10 -8L13 -3Q14 13 0 14Q-14 13 -13 -4Z',
    sketch.linear(['#ffe9d0', '#e3a878'], 'diagonal'),
  ) + line('M-8 3Q-7 8 -3 10', '#ffffff', 2);

/** A friendly head, to tell whose milk it is. */
export const animal =
  (
    color: Color,
    { horns = '#d9c49a', patch, long = false }: { horns?: Color | 'none'; patch?: Color; long?: boolean } = {},
  ): Emblem =>
  (sketch) =>
    (horns === 'none' ? '' : line('M-7 -9Q-14 -12 -12 -18M7 -9Q14 -12 12 -18', horns, 3.6)) +
    ellipse(-12, -5, 5, 3, darken(color, 0.16), "transform='rotate(20 -12 -5)'") +
    ellipse(12, -5, 5, 3, darken(color, 0.16), "transform='rotate(-20 12 -5)'") +
    ellipse(0, long ? 1 : 0, long ? 8.6 : 10, long ? 13 : 11.5, sketch.ball([lighten(color, 0.35), color])) +
    (patch ? path('M1 -11Q11 -9 9 0Q2 1 1 -11Z', patch) : '') +
    ellipse(0, 7, 7.4, 5.2, '#ffd9cf') +
    circle(-2.6, 7, 1, '#a5604c') +
    circle(2.6, 7, 1, '#a5604c') +
    circle(-4, -1, 1.5, '#4d2d64') +
    circle(4, -1, 1.5, '#4d2d64');
