/*
 * Gives each kind of roof effect three drawing functions, one for each particle. A shape draws
 * around the origin of the Graphics it is handed and does not clear it first, so shapes can be
 * laid over each other. Only bubble and ring use the shop's tint; the rest have fixed colours.
 */
import type { Color, Graphics } from '@engine';
import { drawFourPointStar, drawGlint, drawMiniHeart, palette } from '@loader/kit';
import type { FacadeFxKind } from '@loader/service/street/shopPlaces';

/** `tint` is the colour of the shop's glow. */
type Shape = (g: Graphics, tint: Color) => void;

/**
 * Returns a shape with its size and colour already set, which leaves the tint unused.
 */
const star =
  (size: number, color: Color, alpha: number): Shape =>
  (g) =>
    drawFourPointStar(g, { size, color, alpha });

const heart: Shape = (g) => drawMiniHeart(g, { size: 8.5, color: '#FF8EB8', alpha: 240 });

const steam: Shape = (g) => {
  Object.assign(g, { strokeColor: palette.white, strokeAlpha: 210, lineWidth: 4.5, lineCap: 'round' });
  // Two curves in one stroke bend left, then right, and end 48 units above the origin.
  g.moveTo(0, 0).quadraticCurveTo(-7, 12, 2, 24).quadraticCurveTo(9, 36, -2, 48).stroke();
};

const starrySteam: Shape = (g, tint) => {
  steam(g, tint);
  // Drawn after the steam, so it lies over it.
  star(7, '#FFE894', 235)(g, tint);
};

const bubble: Shape = (g, tint) => {
  Object.assign(g, { fillColor: tint, fillAlpha: 110, strokeColor: palette.white, strokeAlpha: 230, lineWidth: 2.2 });
  g.circle(0, 0, 7).fill().stroke();
  drawGlint(g, { size: 2.2, offset: 2.24, alpha: 240 });
};

const ring: Shape = (g, tint) => {
  Object.assign(g, { strokeColor: tint, strokeAlpha: 225, lineWidth: 3.5 });
  g.circle(0, 0, 18).stroke();
};

const neonStar = star(9.5, '#FFEA9C', 245);

/** The first, second and third particle over a roof. */
export const FACADE_SHAPES: Readonly<Record<FacadeFxKind, readonly Shape[]>> = {
  steam: [steam, steam, starrySteam],
  bubble: [bubble, star(8.5, '#FFF08A', 240), bubble],
  heart: [heart, star(8, '#FFD698', 240), heart],
  neon: [ring, neonStar, neonStar],
};
