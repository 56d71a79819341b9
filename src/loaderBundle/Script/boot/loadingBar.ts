import { type GameNode, Graphics, Mask, ProgressBar } from '@engine';
import { box } from '../kit/nodes';
import { palette } from '../kit/theme';

const INSET = 7;

interface BarPlace {
  name: string;
  y: number;
  width: number;
  height: number;
}

/** The bar of the loading screen. It is drawn, not pictured, since the kit's pictures are among what it waits for. */
export function loadingBar(parent: GameNode, place: BarPlace): ProgressBar {
  const { width, height } = place;
  const track = box(parent, place);
  const frame = track.addComponent(Graphics, { fillColor: palette.ink });
  frame.roundRect(-width / 2 - 5, -height / 2 - 5, width + 10, height + 10, height / 2 + 5).fill();
  frame.fillColor = palette.cream;
  frame.roundRect(-width / 2, -height / 2, width, height, height / 2).fill();

  const length = width - 2 * INSET;
  const thickness = height - 2 * INSET;
  const fill = box(track, { name: 'bar', x: -length / 2, anchorX: 0, height: thickness });
  fill.addComponent(Mask);
  const drink = box(fill, { name: 'drink' }).addComponent(Graphics, { fillColor: palette.pink });
  drink.roundRect(0, -thickness / 2, length, thickness, thickness / 2).fill();
  drink.fillColor = '#FFA9C2';
  drink.roundRect(thickness / 2, thickness / 8, length - thickness, thickness / 4, thickness / 8).fill();
  return track.addComponent(ProgressBar, { mode: 'straight', fill, totalLength: length, progress: 0 });
}
