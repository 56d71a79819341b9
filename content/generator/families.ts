import type { Category } from './World.ts';

/** Files of `content/elements`, in table order, and what their rows are. */
export const FAMILIES: Readonly<Record<string, Category>> = {
  base: 'ingredient',
  tea: 'ingredient',
  coffee_cocoa: 'ingredient',
  dairy: 'ingredient',
  fruit: 'ingredient',
  herb_root: 'ingredient',
  grain_nut: 'ingredient',
  spirit: 'ingredient',
  sweetener: 'seasoning',
  topping: 'seasoning',
  spice: 'seasoning',
  tool: 'method',
  technique: 'method',
  style: 'flavor',
};
