import { expect, it } from 'vitest';
import { placeBubble } from './placeBubble';

const screen = { x: -500, y: -1000, width: 1000, height: 2000 };
const bubble = { width: 400, height: 100 };

it.each([
  ['above', { x: -50, y: -50 }, 'top', { at: { x: 0, y: 150 }, arrowX: 0, isAbove: true }],
  ['below, clear of the hand', { x: -50, y: -50 }, 'bottom', { at: { x: 0, y: -192 }, arrowX: 0, isAbove: false }],
  ['below at the upper edge', { x: -50, y: 850 }, 'top', { at: { x: 0, y: 708 }, arrowX: 0, isAbove: false }],
  ['above at the lower edge', { x: -50, y: -950 }, 'bottom', { at: { x: 0, y: -750 }, arrowX: 0, isAbove: true }],
  ['inside the screen', { x: 400, y: -50 }, 'top', { at: { x: 276, y: 150 }, arrowX: 144, isAbove: true }],
] as const)('a bubble stands %s', (_, corner, wished, place) => {
  expect(placeBubble({ ...corner, width: 100, height: 100 }, bubble, screen, wished)).toEqual(place);
});
