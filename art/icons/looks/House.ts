import type { DrinkLook } from '../drink/DrinkLook.ts';
import type { IconElement } from './essence.ts';

/** A drink as the rules of its house see it. */
export interface Order extends IconElement {
  /** What went into it and into the drinks that it is made of. */
  made: readonly string[];
  /** The same, and whatever those ingredients are made of. */
  parts: readonly string[];
  hot: boolean;
  /** What it has more than its neighbours; stands at its foot. */
  special?: string;
}

/** How a house serves: the cup says how a drink is made, the sign on it what it is made of. */
export interface House {
  /** What nearly all its drinks consist of; anything else is special. */
  usual: RegExp;
  /** Styles that the cup itself shows; of others the card's picture stands behind the drink's foot. */
  cupShows?: RegExp;
  /** Ways of making that show in no cup; their cards stand at the drink's foot. */
  tells?: RegExp;
  /** Its signs are leaves, so that no tea stands at a drink's foot. */
  showsLeaf?: boolean;
  serve: (order: Order, look: DrinkLook) => DrinkLook;
}
