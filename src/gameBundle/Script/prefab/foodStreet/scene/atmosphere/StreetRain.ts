/*
 * Draws each streak once and from then on only moves its node, so a frame costs no new drawing.
 * The layer's active flag is the one switch: setFalling sets it, and tick does nothing while it is
 * off.
 */
import { type GameNode, Graphics } from '@engine';
import { box } from '@loader/kit';

const COUNT = 42;
/** Units a second, to the left and down. */
const WIND = 145;
const fallSpeedOf = (index: number) => 880 + (index % 4) * 85;
/** A drop that passes one of these comes back at the opposite side. */
const EDGE = { x: 560, y: 1220 };

/** Slanted streaks over the whole street. */
export class StreetRain {
  private readonly layer: GameNode;

  constructor(parent: GameNode) {
    this.layer = box(parent, { name: 'StreetRainLayer', active: false });
    for (let index = 0; index < COUNT; index++) {
      // Scatters the drops without chance: index 7 gives x = 1211 % 1080 - 540 = -409 and y = 2317
      // % 2300 - 1150 = -1133.
      const place = { x: ((173 * index) % 1080) - 540, y: ((331 * index) % 2300) - 1150 };
      const g = box(this.layer, { name: `StreetRain_${index}`, ...place }).addComponent(Graphics);
      const length = 44 + (index % 4) * 9;
      const slant = -12 - (index % 3) * 3;
      Object.assign(g, { strokeColor: '#567CBA', strokeAlpha: 190, lineWidth: 3 });
      // The wide blue stroke comes first, so that the narrow pale one lies on top of it.
      g.moveTo(0, 0).lineTo(slant, -length).stroke();
      Object.assign(g, { strokeColor: '#F6FCFF', strokeAlpha: 195, lineWidth: 1.5 });
      g.moveTo(1.5, 0)
        .lineTo(slant + 1.5, -length)
        .stroke();
    }
  }

  setFalling(isFalling: boolean): void {
    this.layer.active = isFalling;
  }

  tick(step: number): void {
    if (!this.layer.active) return;
    // The speed goes by the place among the children, so the layer may hold nothing but drops.
    this.layer.children.forEach((drop, index) => {
      const x = drop.x - WIND * step;
      const y = drop.y - fallSpeedOf(index) * step;
      drop.setPosition(x < -EDGE.x ? EDGE.x : x, y < -EDGE.y ? EDGE.y : y);
    });
  }
}
