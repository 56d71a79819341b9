import type { Color, Graphics } from '@engine';
import { drawFourPointStar, palette } from '@loader/kit';

export const CUP_INK = '#49245A';
/** The middle of the cup in the bar's picture. */
export const CUP_CENTER = { x: 3, y: 627 };

/** Where the picture has them, and the colour of the porcelain around each. `side` is -1 at the left. */
const EYES = [
  { x: -50.3, y: 638.3, side: -1, cover: '#EDF4F9' },
  { x: 54.5, y: 638.3, side: 1, cover: '#E0F1FA' },
] as const;
const MOUTH = { x: 1.3, y: 620.1, cover: '#E5F4FD' } as const;
/** The pupils follow an ingredient into its slot. */
const GLANCES = [
  { x: -4.5, y: 3 },
  { x: -4.5, y: -3.5 },
  { x: 4.5, y: -3.5 },
  { x: 4.5, y: 3 },
] as const;

/** Draws one feature of the face; all places count from that feature's middle. */
class Pen {
  constructor(
    readonly g: Graphics,
    readonly x: number,
    readonly y: number,
  ) {}

  from(x: number, y: number): this {
    this.g.moveTo(this.x + x, this.y + y);
    return this;
  }

  to(x: number, y: number): this {
    this.g.lineTo(this.x + x, this.y + y);
    return this;
  }

  curve(viaX: number, viaY: number, x: number, y: number): this {
    this.g.quadraticCurveTo(this.x + viaX, this.y + viaY, this.x + x, this.y + y);
    return this;
  }

  oval(x: number, y: number, rx: number, ry = rx): this {
    this.g.ellipse(this.x + x, this.y + y, rx, ry);
    return this;
  }

  lowerHalf(x: number, y: number, radius: number): this {
    this.g.arc(this.x + x, this.y + y, radius, 180, 360);
    return this;
  }

  close(): this {
    this.g.close();
    return this;
  }

  fill(fillColor: Color, fillAlpha = 255): this {
    Object.assign(this.g, { fillColor, fillAlpha }).fill();
    return this;
  }

  ink(lineWidth = 5.5): void {
    Object.assign(this.g, { strokeColor: CUP_INK, lineWidth, lineCap: 'round', lineJoin: 'round' }).stroke();
  }
}

interface Face {
  eye(pen: Pen, side: -1 | 1, slotIndex: number): void;
  /** Without one, the picture's smile stays. */
  mouth?(pen: Pen): void;
}

const FACES = {
  blink: { eye: (pen) => pen.from(-11, -1).curve(0, -8, 11, -1).ink() },
  happy_poke: { eye: (pen) => pen.from(-12, -4).curve(0, 11, 12, -4).ink(6) },
  expect_slot: {
    eye(pen, _side, slotIndex) {
      const { x, y } = GLANCES[slotIndex]!;
      pen.oval(x, y, 11.5).fill(CUP_INK);
      pen.oval(x - 3.5, y + 3.5, 3.8).fill(palette.white, 250);
    },
    mouth: (pen) => pen.oval(0, -1, 6.5).ink(4.8),
  },
  chilled_ice: {
    eye: (pen) => pen.oval(0, 0, 12).fill(CUP_INK).oval(-3.5, 4, 4.2).oval(4, -3.5, 2.2).fill('#AFF4FF'),
    mouth: (pen) => pen.from(-15, -2).curve(-7.5, 4, 0, -2).curve(7.5, -8, 15, -2).ink(4.6),
  },
  steaming_hot: {
    eye: (pen) => pen.from(-12, 2).curve(0, -9, 12, 2).ink(5.8),
    mouth: (pen) => pen.from(-13, 2).curve(0, -10, 13, 2).ink(5.8),
  },
  tipsy_spirit: {
    eye(pen, side) {
      pen.lowerHalf(0, -1, 11).fill(CUP_INK);
      // The lids droop outwards: the other way round the cup would scowl.
      pen
        .from(13 * side, -2)
        .to(-13 * side, 1)
        .ink();
    },
    mouth: (pen) => pen.from(-14, -3).curve(-4, 5, 4, -3).curve(10, -8, 15, -1).ink(),
  },
  wronged_fail: {
    eye: (pen, side) =>
      pen
        .from(11 * side, 9)
        .to(-9 * side, 0)
        .to(11 * side, -9)
        .ink(5.8),
    mouth: (pen) => pen.from(-12, -7).curve(0, 4, 12, -7).ink(5.8),
  },
  star_celebrate: {
    eye(pen) {
      drawFourPointStar(pen.g, { size: 14, color: CUP_INK, alpha: 255 }, pen);
      drawFourPointStar(pen.g, { size: 6.5, color: '#FFE884', alpha: 255 }, pen);
    },
    mouth: (pen) => pen.from(-13, 2).to(13, 2).curve(0, -14, -13, 2).close().fill('#FD7AA2').ink(4.5),
  },
} satisfies Record<string, Face>;

/** "idle" is the picture's own face. */
export type CupExpression = 'idle' | keyof typeof FACES;

/** Paints another face over the one in the picture. `slotIndex` is 0 to 3. */
export function drawFace(g: Graphics, expression: CupExpression, slotIndex: number): void {
  g.clear();
  if (expression === 'idle') return;
  const face: Face = FACES[expression];
  for (const { x, y, side, cover } of EYES) face.eye(new Pen(g, x, y).oval(0, 0, 16, 17).fill(cover), side, slotIndex);
  face.mouth?.(new Pen(g, MOUTH.x, MOUTH.y).oval(0, 0, 19, 13).fill(MOUTH.cover));
}
