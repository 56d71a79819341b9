import { catalogStep } from '../catalog/catalogStep.ts';

/** Draws what lives in the bar: guests, cat, decor, skies, the journal's paper and the encounters. */
export const barStep = catalogStep({
  name: 'bar',
  module: new URL('catalog.ts', import.meta.url),
  bundles: ['gameBundle', 'culinaryEncounterBundle'],
  inputs: ['art/bar'],
});
