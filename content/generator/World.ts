import type { ThemeSpec } from './themes.ts';

export const CATEGORIES = ['ingredient', 'seasoning', 'method', 'flavor', 'dish'] as const;
export type Category = (typeof CATEGORIES)[number];

/** What players call water, fire and ice; they are at hand from the first minutes. */
export const RECIPE_WATERS: readonly string[] = ['water', 'fire', 'ice', 'hot_water', 'ice_water', 'warm_water'];

export const RARITIES = ['common', 'uncommon', 'rare', 'epic', 'legendary'] as const;
export type Rarity = (typeof RARITIES)[number];

/** What a drink is like; the words of each column stand in `tags.ts`. */
export interface DishTags {
  domain: string;
  cuisine: string;
  primaryIngredient: string;
  making: string;
  flavor: string;
  scene: string;
}

export interface WorldElement {
  id: string;
  name: string;
  category: Category;
  tier: number;
  rarity: Rarity;
  description: string;
  /** Position in the table of elements, from 1; also the order of progress. */
  sortOrder: number;
  /** Coins; 0 for what is made or there from the start. */
  price: number;
  /** Ids that make it, in the order in which the row names them; empty for starters and bought elements. */
  inputs: readonly string[];
  /** Its source file: "fruit", "tool", or the tag of its theme. */
  family: string;
  /** Dishes only. */
  theme?: ThemeSpec;
  tags?: DishTags;
  /** Word of the making column for a made thing that is no dish, where the ids of its inputs would sound wrong. */
  making?: string;
  /** Where its row stands: "dishes/cafe.txt:12". */
  origin: string;
}

export interface Volume {
  /** "collection_drinks_cafe_01" */
  groupId: string;
  /** "咖啡·一卷" */
  name: string;
  theme: ThemeSpec;
  /** From 1, within its theme. */
  index: number;
  coins: number;
  dishes: readonly WorldElement[];
}

/** All that the sources say, in the order of the tables. */
export interface World {
  elements: readonly WorldElement[];
  dishes: readonly WorldElement[];
  byId: ReadonlyMap<string, WorldElement>;
  themes: readonly ThemeSpec[];
  volumes: readonly Volume[];
}

/** One record of a data table. */
export type Row = Record<string, string | number | boolean>;
