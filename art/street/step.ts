import { catalogStep } from '../catalog/catalogStep.ts';

/** Draws the street, its houses and passers-by, and the rooms of the shops. */
export const streetStep = catalogStep({
  name: 'street',
  module: new URL('catalog.ts', import.meta.url),
  bundles: ['gameBundle', 'foodStreetShopBundle'],
  inputs: ['art/street', 'art/bar', 'content/rules/foodStreet.ts', 'content/rules/table.ts'],
});
