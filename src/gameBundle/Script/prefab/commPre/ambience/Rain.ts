import { type GameNode, Graphics, type Point } from '@engine';
import { box } from '@loader/kit';

const COUNT = 42;
/** A drop that the wind has blown this far to the left comes back at the right. */
const SIDE = 560;
const STREAK_COLOR = '#567CBA';
const GLEAM_COLOR = '#F7FCFF';

export interface RainDrop extends Point {
  length: number;
  /** From its upper end to its lower one, to the right. */
  slant: number;
  /** Units a second, downwards. */
  speed: number;
}

export interface RainLook {
  layerName: string;
  dropName: string;
  /** Units a second, to the left. */
  wind: number;
  /** A drop that has passed `bottom` starts again at `top`. */
  top: number;
  bottom: number;
  /** Of the dark streak; its gleam is half as wide. */
  width: number;
  alphas: { streak: number; gleam: number };
  dropAt(index: number): RainDrop;
}

/** Slanted streaks that fall while their layer is shown. */
export class Rain {
  readonly layer: GameNode;
  private readonly drops: { node: GameNode; speed: number }[];

  constructor(
    parent: GameNode,
    private readonly look: RainLook,
  ) {
    // Too fast for calm pictures.
    this.layer = box(parent, { name: look.layerName, active: false, calm: false });
    this.drops = Array.from({ length: COUNT }, (_, index) => {
      const drop = look.dropAt(index);
      const node = box(this.layer, { name: `${look.dropName}_${index}`, x: drop.x, y: drop.y });
      drawDrop(node.addComponent(Graphics), drop, look);
      return { node, speed: drop.speed };
    });
  }

  tick(step: number): void {
    if (!this.layer.active) return;
    const { wind, top, bottom } = this.look;
    for (const { node, speed } of this.drops) {
      const x = node.x - wind * step;
      const y = node.y - speed * step;
      // What it fell too far it keeps: else long frames would gather the drops in rows.
      node.setPosition(x < -SIDE ? x + 2 * SIDE : x, y < bottom ? y + top - bottom : y);
    }
  }
}

function drawDrop(g: Graphics, { length, slant }: RainDrop, { width, alphas }: RainLook): void {
  const half = width / 2;
  Object.assign(g, { strokeColor: STREAK_COLOR, strokeAlpha: alphas.streak, lineWidth: width });
  g.moveTo(0, 0).lineTo(slant, -length).stroke();
  Object.assign(g, { strokeColor: GLEAM_COLOR, strokeAlpha: alphas.gleam, lineWidth: half });
  g.moveTo(half, 0)
    .lineTo(slant + half, -length)
    .stroke();
}
