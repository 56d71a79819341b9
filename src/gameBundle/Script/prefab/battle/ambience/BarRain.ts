import { Beat, type GameNode, Graphics } from '@engine';
import { box } from '@loader/kit';
import { Rain, type RainLook } from '../../commPre/ambience/Rain';

const LOOK: RainLook = {
  layerName: 'BattleRainLayer',
  dropName: 'RainDrop',
  wind: 165,
  top: 1240,
  bottom: 160,
  width: 3.2,
  alphas: { streak: 210, gleam: 200 },
  dropAt: (index) => ({
    x: ((197 * index) % 1040) - 520,
    // Spreads the drops of each speed over the whole height, or the rain would come in gusts.
    y: 180 + ((409 * index) % 1060),
    length: 48 + (index % 4) * 11,
    slant: -14 - (index % 3) * 3,
    speed: 940 + (index % 4) * 80,
  }),
};
/** At this rate a drop moves by less than its length, so the eye still sees it fall. */
const MOVES_PER_SECOND = 30;
const RIPPLE_COUNT = 10;
const RIPPLE_ALPHA = 185;

/** Rain before the bar, and the rings where it lands. */
export class BarRain {
  private readonly beat = new Beat(MOVES_PER_SECOND);
  private readonly rain: Rain;
  private readonly ripples: GameNode[];

  constructor(parent: GameNode) {
    this.rain = new Rain(parent, LOOK);
    this.ripples = Array.from({ length: RIPPLE_COUNT }, (_, index) => {
      const place = { x: ((97 * index + 41) % 880) - 440, y: 205 + ((37 * index) % 105) };
      const node = box(this.rain.layer, { name: `RainRipple_${index}`, ...place });
      const g = node.addComponent(Graphics, { strokeColor: '#F0F9FF', strokeAlpha: RIPPLE_ALPHA, lineWidth: 2 });
      g.ellipse(0, 0, 14, 5).stroke();
      return node;
    });
  }

  setFalling(isFalling: boolean): void {
    this.rain.layer.active = isFalling;
  }

  tick(step: number, elapsed: number): void {
    if (!this.rain.layer.active || this.beat.advance(step) === 0) return;
    this.rain.tick(this.beat.seconds);
    this.ripples.forEach((ripple, index) => {
      const ringsPerSecond = 1.15 + (index % 3) * 0.28;
      const age = (0.23 * index + elapsed * ringsPerSecond) % 1;
      ripple.scale = 0.35 + 0.85 * age;
      ripple.opacity = Math.round(RIPPLE_ALPHA * (1 - age));
    });
  }
}
