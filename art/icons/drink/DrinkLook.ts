import type { Color } from '../svg/color.ts';
import type { Sketch } from '../svg/Sketch.ts';
import type { BottleLook } from './bottle.ts';
import type { Garnish } from './garnish.ts';
import type { VesselName } from './vessels.ts';

/** What floats on a drink. */
export interface Head {
  kind: 'froth' | 'beer' | 'cream' | 'cap' | 'scoop';
  color: Color;
  /** Powder strewn over it. */
  dust?: Color;
  /** Syrup drawn over it in a zigzag. */
  sauce?: Color;
}

/** What lies at the bottom of a glass or swims in a bowl. */
export interface Sunk {
  kind: 'pearl' | 'cube' | 'bean' | 'seed' | 'leaf' | 'frill';
  color: Color;
}

export type Pattern =
  'plain' | 'dip' | 'band' | 'stripes' | 'dots' | 'wave' | 'rings' | 'blossom' | 'leaf' | 'seal' | 'face';

export type Motif = 'heart' | 'star' | 'leaf' | 'drop' | 'smile' | 'stripe' | 'flower' | 'wave';

/** Everything that decides how a drink is drawn. */
export interface DrinkLook {
  vessel: VesselName;
  /** Colours of the liquid from top to bottom. */
  liquid: readonly Color[];
  ice?: 'cubes' | 'crushed' | 'block' | 'ball';
  steam?: boolean;
  bubbles?: boolean;
  head?: Head;
  /** Picture poured into the milk. */
  latteArt?: 'heart' | 'leaf' | 'swirl';
  sunk?: readonly Sunk[];
  garnishes?: readonly Garnish[];
  /** Stands on the counter next to the glass. */
  beside?: Garnish;
  /** The picture of a good that the drink is named after; stands small in the place of `beside`. */
  namesake?: (sketch: Sketch) => string;
  /** Out of which it was poured; stands behind it. */
  bottle?: BottleLook;
  /** Mat under the glass. */
  coaster?: Color;
  /** Brewer's mark on a beer glass. */
  badge?: { color: Color; motif: Motif };
  straw?: Color;
  /** Cup of clay, metal or wood. */
  ware?: { glaze: Color; pattern: Pattern; accent: Color };
  /** Paper sleeve of a take-away cup; without a colour the mark is printed on the cup. */
  sleeve?: { color?: Color; motif: Motif };
  /** Salt or sugar on the edge of the glass. */
  crust?: Color;
  spoon?: boolean;
}
