import { round } from './Sketch.ts';

const INK = '#4d2d64';

export const path = (d: string, fill: string, more = ''): string =>
  `<path d='${d}' fill='${fill}'${more && ` ${more}`}/>`;

export const line = (d: string, color: string, width: number, more = ''): string =>
  `<path d='${d}' fill='none' stroke='${color}' stroke-width='${round(width)}' stroke-linecap='round'${more && ` ${more}`}/>`;

export const ellipse = (x: number, y: number, rx: number, ry: number, fill: string, more = ''): string =>
  `<ellipse cx='${round(x)}' cy='${round(y)}' rx='${round(rx)}' ry='${round(ry)}' fill='${fill}'${more && ` ${more}`}/>`;

export const circle = (x: number, y: number, r: number, fill: string, more = ''): string =>
  `<circle cx='${round(x)}' cy='${round(y)}' r='${round(r)}' fill='${fill}'${more && ` ${more}`}/>`;

export const box = (
  x: number,
  y: number,
  width: number,
  height: number,
  corner: number,
  fill: string,
  more = '',
): string =>
  `<rect x='${round(x)}' y='${round(y)}' width='${round(width)}' height='${round(height)}' rx='${round(corner)}' fill='${fill}'${more && ` ${more}`}/>`;

/** Moves, turns (degrees) and scales a drawing that is centred on 0, 0. */
export function place(drawing: string, x: number, y: number, size = 1, turn = 0): string {
  const steps = [`translate(${round(x)} ${round(y)})`];
  if (turn) steps.push(`rotate(${round(turn)})`);
  if (size !== 1) steps.push(`scale(${Math.round(size * 100) / 100})`);
  return `<g transform='${steps.join('')}'>${drawing}</g>`;
}

export const use = (name: string, x: number, y: number, turn = 0): string =>
  `<use href='#${name}' transform='translate(${round(x)} ${round(y)})${turn ? `rotate(${round(turn)})` : ''}'/>`;

export const fillOutline = (name: string, fill: string, more = ''): string =>
  `<use href='#${name}' fill='${fill}'${more && ` ${more}`}/>`;

/** The soft oval on which objects stand: two plain ovals, since blurring costs time while cards scroll by. */
export const shadow = (x: number, y: number, width: number): string =>
  ellipse(x, y, width, width * 0.13 + 1.5, INK, "opacity='.07'") +
  ellipse(x, y, width * 0.86, width * 0.09 + 1, INK, "opacity='.11'");

/** A small glint on a shiny thing. */
export const glint = (x: number, y: number, rx: number, ry: number, turn = -35): string =>
  ellipse(x, y, rx, ry, '#fff', `opacity='.7' transform='rotate(${turn} ${round(x)} ${round(y)})'`);
