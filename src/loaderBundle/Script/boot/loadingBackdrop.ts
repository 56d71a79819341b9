import { type Color, type GameNode, Graphics, Sprite, textureFromPixels, Widget } from '@engine';
import { box } from '../kit/nodes';
import { palette } from '../kit/theme';

const WIDTH = 1080;
const LEFT = -WIDTH / 2;
const SKY: readonly Color[] = ['#7CC9F0', '#A9DFF6', '#DDF1F6', '#FFF0D6', '#FFE0BE'];
const STRIPES = 12;
const STRIPE_WIDTH = WIDTH / STRIPES;
const AWNING_DEPTH = 130;
const COUNTER_HEIGHT = 550;
const BULBS: readonly Color[] = ['#FFD868', '#FF9DB9', '#A6E8C0', '#FFB978', '#A9D6FF'];

/** Sky, hills, counter and awning, drawn without a single picture: they are there in the first frame. */
export function loadingBackdrop(parent: GameNode): void {
  const sky = box(parent, { name: 'sky' });
  sky.addComponent(Sprite, { spriteFrame: gradient(SKY) });
  sky.addComponent(Widget, { fullScreen: true });

  const clouds = box(parent, { name: 'clouds' }).addComponent(Graphics, { fillColor: '#F3FBFF' });
  cloud(clouds, -360, 520, 1.1);
  cloud(clouds, 370, 610, 0.9);
  cloud(clouds, 420, 330, 0.65);
  cloud(clouds, -440, 190, 0.55);

  const foot = box(parent, { name: 'counter', width: WIDTH, height: COUNTER_HEIGHT, anchorY: 0 });
  foot.addComponent(Widget, { bottom: 0 });
  drawCounter(foot.addComponent(Graphics));

  const top = box(parent, { name: 'awning', width: WIDTH, height: AWNING_DEPTH, anchorY: 1 });
  top.addComponent(Widget, { top: 0 });
  drawAwning(top.addComponent(Graphics));
}

/** A strip of the colours from top to bottom; stretched, they run into each other. */
function gradient(colors: readonly Color[]) {
  const channels = (color: Color) => [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));
  const pixels = colors.flatMap((color) => [...channels(color), 255]);
  return textureFromPixels(1, colors.length, new Uint8Array(pixels));
}

function cloud(g: Graphics, x: number, y: number, size: number): void {
  g.roundRect(x - 120 * size, y - 30 * size, 240 * size, 60 * size, 30 * size).fill();
  g.circle(x - 42 * size, y + 22 * size, 48 * size).fill();
  g.circle(x + 34 * size, y + 36 * size, 60 * size).fill();
}

/** Origin: the middle of the screen's lower edge. */
function drawCounter(g: Graphics): void {
  const top = COUNTER_HEIGHT;
  for (const [color, x, rx, ry] of [
    ['#CDEBC4', -330, 460, 130],
    ['#B4DFB4', 330, 520, 100],
  ] as const) {
    g.fillColor = color;
    g.ellipse(x, top - 10, rx, ry).fill();
  }
  const board = (color: Color, y: number, height: number) => {
    g.fillColor = color;
    g.rect(LEFT, y, WIDTH, height).fill();
  };
  board('#A9683A', 0, top);
  g.fillColor = '#9A5B36';
  for (let x = LEFT + 132; x < WIDTH / 2; x += 135) g.rect(x, 0, 6, top).fill();
  board('#7E452F', top - 92, 20);
  board('#DD9C5D', top - 76, 30);
  board('#FAD5A2', top - 46, 46);
  board('#FFF1D4', top - 7, 7);
}

/** Origin: the middle of the screen's upper edge. */
function drawAwning(g: Graphics): void {
  drawLights(g, LEFT - 10, 0);
  drawLights(g, 0, -LEFT + 10);
  const scallops = (drop: number, colorOf: (index: number) => Color) => {
    const radius = STRIPE_WIDTH / 2;
    for (let i = 0; i < STRIPES; i++) {
      g.fillColor = colorOf(i);
      const middle = LEFT + (i + 0.5) * STRIPE_WIDTH;
      g.arc(middle, radius - AWNING_DEPTH - drop, radius, 180, 360);
      g.lineTo(middle + radius, 1)
        .lineTo(middle - radius, 1)
        .fill();
    }
  };
  g.fillAlpha = 40;
  scallops(12, () => palette.ink);
  g.fillAlpha = 255;
  scallops(0, (i) => (i % 2 ? '#FFE3CB' : '#EE5C8B'));
  scallops(-10, (i) => (i % 2 ? '#FFFDF8' : '#FF8FB0'));
}

/** A string of lights that hangs between two points below the awning. */
function drawLights(g: Graphics, from: number, to: number): void {
  const height = -AWNING_DEPTH - 10;
  const sag = 130;
  g.lineWidth = 5;
  g.strokeColor = '#8E4F3C';
  g.moveTo(from, height)
    .quadraticCurveTo((from + to) / 2, height - sag, to, height)
    .stroke();
  BULBS.forEach((color, i) => {
    const along = (i + 1) / (BULBS.length + 1);
    const x = from + (to - from) * along;
    const y = height - 2 * sag * along * (1 - along);
    g.fillColor = '#8E4F3C';
    g.roundRect(x - 7, y - 16, 14, 16, 4).fill();
    g.fillColor = color;
    g.fillAlpha = 70;
    g.circle(x, y - 32, 30).fill();
    g.fillAlpha = 255;
    g.ellipse(x, y - 32, 13, 17).fill();
  });
}
