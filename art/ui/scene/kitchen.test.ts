import { expect, test } from 'vitest';
import { channels } from '../../icons/svg/color.ts';
import { paint } from '../svg/png.ts';
import { UiSketch } from '../svg/UiSketch.ts';
import { kitchen } from './kitchen.ts';

/** Middle of each feature on the board (y up from the middle of the screen), its reach, and the colour that covers it. */
const features = [
  { name: 'left eye', x: -50.3, y: 638.3, reach: [16, 17], cover: '#EDF4F9' },
  { name: 'right eye', x: 54.5, y: 638.3, reach: [16, 17], cover: '#E0F1FA' },
  { name: 'mouth', x: 1.3, y: 620.1, reach: [19, 13], cover: '#E5F4FD' },
] as const;

/** Where the board puts the picture's middle. */
const kitchenMiddle = 541;

test('the cup is flat around its face, so that the game can paint other moods over it', () => {
  const sketch = new UiSketch();
  const { pixels, width } = paint(sketch.document(kitchen.draw(sketch), [0, 0, kitchen.width, kitchen.height]));
  const colorAt = (x: number, y: number) => {
    const row = Math.round(kitchen.height / 2 + kitchenMiddle - y);
    const at = (row * width + Math.round(540 + x)) * 4;
    return [...pixels.subarray(at, at + 3)];
  };
  for (const { name, x, y, reach, cover } of features) {
    for (const [dx, dy] of [
      [-reach[0], 0],
      [reach[0], 0],
      [0, reach[1]],
      [0, -reach[1]],
    ]) {
      const distance = colorAt(x + dx!, y + dy!).map((part, i) => Math.abs(part - channels(cover)[i]!));
      expect(Math.max(...distance), `${name} at ${dx}, ${dy}`).toBeLessThanOrEqual(3);
    }
  }
});
