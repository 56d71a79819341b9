import type { Head, Sunk } from '../drink/DrinkLook.ts';
import type { Garnish, GarnishName } from '../drink/garnish.ts';
import type { Color } from '../svg/color.ts';
import type { Picture } from './Picture.ts';

/** What an ingredient looks like, and what it does to the look of drinks made with it. */
export interface Thing {
  picture: Picture;
  /** Stands beside drinks that are named after it, where its own picture would not be known when small. */
  namesake?: Picture;
  /** The colour that it gives to a drink; what has none only decorates. */
  tone?: Color;
  /** How much its colour counts beside others; 1 unless given. */
  strength?: number;
  /** Whitens whatever it is poured into. */
  milky?: boolean;
  garnish?: Garnish;
  sunk?: Sunk;
  head?: Head;
  /** Salt that goes on the edge of a cocktail glass. */
  crust?: Color;
}

/** Keys are element ids. */
export type Things = Readonly<Record<string, Thing>>;

/** A garnish in a colour of its own or in that of the ingredient. */
export const garnish = (kind: GarnishName, color: Color): Garnish => ({ kind, color });
