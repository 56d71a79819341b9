import { BASE } from './base.ts';
import { COFFEE_COCOA } from './coffeeCocoa.ts';
import { DAIRY } from './dairy.ts';
import { FRUIT } from './fruit.ts';
import { GRAIN_NUT } from './grainNut.ts';
import { HERB_ROOT } from './herbRoot.ts';
import { SPICE } from './spice.ts';
import { SPIRIT } from './spirit.ts';
import { STYLE } from './style.ts';
import { SWEETENER } from './sweetener.ts';
import type { Thing, Things } from './Thing.ts';
import { TEA } from './tea.ts';
import { TECHNIQUE } from './technique.ts';
import { TOOLS } from './tools.ts';
import { TOPPING } from './topping.ts';

const tools: Things = Object.fromEntries(
  Object.entries(TOOLS).map(([id, picture]): [string, Thing] => [id, { picture }]),
);

/** Everything that is not a drink to be sold. */
export const THINGS: Things = {
  ...BASE,
  ...TEA,
  ...COFFEE_COCOA,
  ...DAIRY,
  ...FRUIT,
  ...HERB_ROOT,
  ...GRAIN_NUT,
  ...SPIRIT,
  ...SWEETENER,
  ...TOPPING,
  ...SPICE,
  ...tools,
  ...TECHNIQUE,
  ...STYLE,
};
