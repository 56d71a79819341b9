import { GraphicsCard } from '../../../src/engine/render/GraphicsCard.ts';

/** Only wakes the graphics card: the least that any game on this renderer takes. */
const size = { width: innerWidth, height: innerHeight };
new GraphicsCard(document.querySelector('canvas')!, size);
document.title = 'first frame';
