import { Surface } from '../../../src/engine/render/Surface.ts';

/** Only wakes the graphics card: the least that any game on this renderer takes. */
const size = { width: innerWidth, height: innerHeight };
const surface = await Surface.open(document.querySelector('canvas')!, size);
surface.present(() => {});
document.title = 'first frame';
