import { Surface } from '../../../src/engine/render/Surface';

/** Only wakes the graphics card: the least that any game on this renderer takes. */
const surface = new Surface(document.querySelector('canvas')!);
await surface.open(innerWidth, innerHeight);
surface.present(() => {});
console.info('first frame');
