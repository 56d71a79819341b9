import { type GameNode, Widget } from '@engine';
import { box, bundlePicture } from '@loader/kit';

const FOLDER = 'ui/mainUI/board';

const clouds = [
  { x: -380, y: 970, scale: 0.92 },
  { x: 240, y: 1030, scale: 0.62 },
  { x: -120, y: 875, scale: 0.56 },
  { x: 420, y: 840, scale: 0.78 },
];

/** Sky, house posts and the wood below the counter. */
export function background(parent: GameNode): GameNode {
  const node = box(parent, { name: 'BackgroundBase' });
  bundlePicture(node, { name: 'Sky', path: `${FOLDER}/sky`, y: 940, width: 1080, height: 1000 });
  for (const place of clouds) {
    bundlePicture(node, { name: 'Cloud', path: `${FOLDER}/cloud`, width: 190, height: 84, opacity: 215, ...place });
  }
  for (const x of [-523, 523]) {
    bundlePicture(node, { name: 'Post', path: `${FOLDER}/post`, x, y: 480, anchorY: 0, width: 34, height: 740 });
  }
  bundlePicture(node, { name: 'CounterBase', path: `${FOLDER}/counter_base`, y: 122, width: 1080, height: 360 });
  return node;
}

/** The counter with shelves and the cup. */
export function kitchen(parent: GameNode): GameNode {
  const node = box(parent, { name: 'KitchenRenderings' });
  bundlePicture(node, { name: 'Kitchen', path: `${FOLDER}/kitchen`, y: 541, width: 1080, height: 478 });
  return node;
}

/** Hangs from the screen's upper edge. */
export function awning(parent: GameNode): void {
  const { node } = bundlePicture(parent, { name: 'Awning', path: `${FOLDER}/awning`, width: 1080, height: 104 });
  node.addComponent(Widget, { top: 0 });
}
