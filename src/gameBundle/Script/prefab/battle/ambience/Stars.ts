/*
 * Draws six fixed stars once and lets them twinkle by scale and opacity. `show` sets the strength
 * of the whole layer, and `tick` leaves a hidden layer alone.
 */
import { type GameNode, Graphics } from '@engine';
import { box, drawFourPointStar } from '@loader/kit';

const STARS = [
  { x: -375, y: 980, size: 9 },
  { x: -165, y: 1055, size: 7 },
  { x: 185, y: 1020, size: 10 },
  { x: 390, y: 950, size: 8 },
  { x: -435, y: 810, size: 6 },
  { x: 430, y: 830, size: 7 },
];

/** The stars that twinkle. */
export class Stars {
  private readonly layer: GameNode;

  constructor(parent: GameNode) {
    this.layer = box(parent, { name: 'SkyTwinkleStars' });
    for (const [index, { x, y, size }] of STARS.entries()) {
      const g = box(this.layer, { name: `SkyStar_${index}`, x, y }).addComponent(Graphics);
      drawFourPointStar(g, { size, color: '#FFFCE8', alpha: 235 });
    }
  }

  show(opacity: number): void {
    this.layer.active = opacity > 0;
    this.layer.opacity = opacity;
  }

  tick(elapsed: number): void {
    if (!this.layer.active) return;
    this.layer.children.forEach((star, index) => {
      // Runs from 0.24 to 1, so the scale stays between about 0.86 and 1.1 and the opacity between
      // 149 and 255. Three speeds and a shift per index keep the stars from twinkling together.
      const brightness = 0.62 + 0.38 * Math.sin(elapsed * (1.8 + (index % 3) * 0.5) + 1.4 * index);
      star.scale = 0.78 + 0.32 * brightness;
      star.opacity = Math.round(115 + 140 * brightness);
    });
  }
}
