import { type GameNode, Mask } from '@engine';
import { box, bundlePicture } from '@loader/kit';

const PICTURE = { path: 'ui/mainUI/board/cloud', width: 190, height: 84 };
/** Between the posts of the house, so that the clouds pass behind them. */
const WINDOW = { anchorY: 0, width: 1012, height: 1200 };
/** A cloud that has passed this far to the right comes back from the left. */
const SIDE = 580;
/** Speeds in units and in radians a second. */
const CLOUDS = [
  { x: -380, y: 970, scale: 0.92, opacity: 185, speedX: 11, bobAmp: 5, bobSpeed: 0.7 },
  { x: 240, y: 1030, scale: 0.72, opacity: 165, speedX: 8.5, bobAmp: 4, bobSpeed: 0.55 },
  { x: -120, y: 875, scale: 0.56, opacity: 145, speedX: 14, bobAmp: 3.5, bobSpeed: 0.85 },
  { x: 420, y: 840, scale: 0.68, opacity: 160, speedX: 10, bobAmp: 4.5, bobSpeed: 0.65 },
];

export class Clouds {
  private readonly layer: GameNode;

  constructor(parent: GameNode) {
    this.layer = box(parent, { name: 'FloatingClouds', ...WINDOW });
    this.layer.addComponent(Mask);
    for (const [index, { x, y, scale, opacity }] of CLOUDS.entries()) {
      bundlePicture(this.layer, { name: `SoftCloud_${index}`, ...PICTURE, x, y, scale, opacity });
    }
  }

  show(opacity: number): void {
    this.layer.opacity = opacity;
  }

  tick(step: number, elapsed: number): void {
    this.layer.children.forEach((cloud, index) => {
      const { y, scale, speedX, bobAmp, bobSpeed } = CLOUDS[index]!;
      const outOfSight = SIDE + (scale * PICTURE.width) / 2;
      const x = cloud.x + speedX * step;
      cloud.setPosition(x > outOfSight ? -outOfSight : x, y + bobAmp * Math.sin(elapsed * bobSpeed + 1.7 * index));
    });
  }
}
