import { type GameNode, Widget } from '@engine';
import { box, bundlePicture, picture } from '@loader/kit';

const FOLDER = 'ui/mainUI/board';
const SKY = { y: 940, width: 1080, height: 1000 };

/** House posts and the wood below the counter, and behind them the place for the sky of the hour. */
export function background(parent: GameNode): GameNode {
  const node = box(parent, { name: 'BackgroundBase' });
  // On a first visit the sky's picture is still on its way, and the window would be a dark hole.
  picture(node, 'white', { name: 'SkyGround', ...SKY, color: '#BDE3F4' });
  box(node, { name: 'Sky', ...SKY });
  for (const x of [-523, 523]) {
    bundlePicture(node, { name: 'Post', path: `${FOLDER}/post`, x, y: 480, anchorY: 0, width: 34, height: 1020 });
  }
  bundlePicture(node, { name: 'CounterBase', path: `${FOLDER}/counter_base`, y: 122, width: 1080, height: 360 });
  return node;
}

/** The counter with shelves and the cup. */
export function kitchen(parent: GameNode): GameNode {
  const node = box(parent, { name: 'KitchenRenderings' });
  bundlePicture(node, { name: 'Kitchen', path: `${FOLDER}/kitchen`, y: 541, width: 1080, height: 478 });
  bundlePicture(node, { name: 'Bottles', path: `${FOLDER}/shelf_bottles`, x: 434, y: 703, width: 140, height: 150 });
  return node;
}

/** Hangs from the screen's upper edge. */
export function awning(parent: GameNode): void {
  const { node } = bundlePicture(parent, { name: 'Awning', path: `${FOLDER}/awning`, width: 1080, height: 104 });
  node.addComponent(Widget, { top: 0 });
}
