import { Component, type GameNode, Sprite, type SpriteFrame, textureFromPixels } from '@engine';
import { type BoxOptions, box } from './nodes';

/** Each from 0 to 255. */
export type ColorStop = readonly [red: number, green: number, blue: number, alpha: number];

const SIZE = 64;
const GLOW_FALLOFF = 2.15;

/** Two or more colours that run into each other from the top of its node to the bottom. */
export class VerticalGradient extends Component {
  sprite!: Sprite;

  private stops: readonly ColorStop[] | null = null;

  /** Null shows nothing. */
  show(stops: readonly ColorStop[] | null): void {
    if (stops === this.stops) return;
    this.stops = stops;
    this.sprite.spriteFrame?.destroy();
    this.sprite.spriteFrame = stops && createVerticalGradient(stops);
  }

  override onDestroy(): void {
    this.sprite.spriteFrame?.destroy();
  }
}

export function verticalGradient(parent: GameNode, options: BoxOptions): VerticalGradient {
  const node = box(parent, options);
  return node.addComponent(VerticalGradient, { sprite: node.addComponent(Sprite) });
}

function createVerticalGradient(stops: readonly ColorStop[]): SpriteFrame {
  const rows = Array.from({ length: SIZE }, (_, row) => sampleColorStops(stops, row / (SIZE - 1)));
  return textureFromPixels(1, SIZE, new Uint8Array(rows.flat()));
}

function sampleColorStops(stops: readonly ColorStop[], position: number): number[] {
  const along = position * (stops.length - 1);
  const index = Math.min(stops.length - 2, Math.floor(along));
  return stops[index]!.map((from, channel) =>
    Math.round(from + (stops[index + 1]![channel]! - from) * (along - index)),
  );
}

/** White light that fades from its middle, to be tinted and added to a picture. Its maker destroys it. */
export function createRadialGlowSpriteFrame(): SpriteFrame {
  const middle = (SIZE - 1) / 2;
  const pixels = new Uint8Array(SIZE * SIZE * 4).fill(255);
  for (let pixel = 0; pixel < SIZE * SIZE; pixel++) {
    const distance = Math.hypot((pixel % SIZE) - middle, Math.floor(pixel / SIZE) - middle) / middle;
    pixels[pixel * 4 + 3] = Math.round(255 * Math.max(0, 1 - distance) ** GLOW_FALLOFF);
  }
  return textureFromPixels(SIZE, SIZE, pixels);
}
