import { type Color, type GameNode, Graphics, Sprite, textureFromPixels, Widget } from '@engine';
import { box } from '../kit/nodes';

const SKY: readonly Color[] = ['#7CC9F0', '#A9DFF6', '#DDF1F6', '#FFF0D6', '#FFE0BE'];
const STRIPES = 12;
const STRIPE_WIDTH = 1080 / STRIPES;
const COUNTER_HEIGHT = 560;

/** Sky, clouds, awning and counter, drawn without a single picture: they are there in the first frame. */
export function loadingBackdrop(parent: GameNode): void {
  const sky = box(parent, { name: 'sky' });
  sky.addComponent(Sprite, { spriteFrame: gradient(SKY) });
  sky.addComponent(Widget, { fullScreen: true });

  const clouds = box(parent, { name: 'clouds' }).addComponent(Graphics, { fillAlpha: 190 });
  cloud(clouds, -350, 610, 1.2);
  cloud(clouds, 330, 700, 1);
  cloud(clouds, 400, 380, 0.7);
  cloud(clouds, -430, 250, 0.6);

  const counter = box(parent, { name: 'counter', width: 1080, height: COUNTER_HEIGHT, anchorY: 0 });
  counter.addComponent(Widget, { bottom: 0 });
  drawCounter(counter.addComponent(Graphics));

  const awning = box(parent, { name: 'awning', width: 1080, height: 150, anchorY: 1 });
  awning.addComponent(Widget, { top: 0 });
  drawAwning(awning.addComponent(Graphics));
}

/** A strip of the colours from top to bottom; stretched, they run into each other. */
function gradient(colors: readonly Color[]) {
  const pixels = colors.flatMap((color) =>
    [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16)).concat(255),
  );
  return textureFromPixels(1, colors.length, new Uint8Array(pixels));
}

function cloud(g: Graphics, x: number, y: number, size: number): void {
  g.roundRect(x - 110 * size, y - 30 * size, 220 * size, 60 * size, 30 * size).fill();
  g.circle(x - 38 * size, y + 26 * size, 46 * size).fill();
  g.circle(x + 32 * size, y + 40 * size, 58 * size).fill();
}

function drawCounter(g: Graphics): void {
  const fillRect = (color: Color, y: number, height: number) => {
    g.fillColor = color;
    g.rect(-540, y, 1080, height).fill();
  };
  fillRect('#A9683A', 0, COUNTER_HEIGHT);
  g.fillColor = '#8E4F3C';
  for (let x = -405; x < 540; x += 135) g.rect(x, 0, 4, COUNTER_HEIGHT).fill();
  fillRect('#DD9C5D', COUNTER_HEIGHT - 66, 66);
  fillRect('#FAD5A2', COUNTER_HEIGHT - 40, 40);
  fillRect('#FFF1D4', COUNTER_HEIGHT - 8, 8);
}

function drawAwning(g: Graphics): void {
  for (let i = 0; i < STRIPES; i++) {
    g.fillColor = i % 2 ? '#FFFDF8' : '#FF8FB0';
    g.roundRect(-540 + i * STRIPE_WIDTH, -128, STRIPE_WIDTH, 300, STRIPE_WIDTH / 2).fill();
  }
}
