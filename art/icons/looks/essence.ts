import type { Head, Sunk } from '../drink/DrinkLook.ts';
import { type Color, mix, toHsl } from '../svg/color.ts';
import type { Thing } from '../things/Thing.ts';
import { THINGS } from '../things/things.ts';
import { blendColors, type Part } from './blendColors.ts';
import { isHot, isOfBar } from './isHot.ts';
import { first, type Rule } from './rules.ts';

/** What the icons need to know of an element. */
export interface IconElement {
  id: string;
  name: string;
  inputs: readonly string[];
  category: string;
  family: string;
  tags?: { domain: string; making: string; scene: string; flavor: string };
}

export type IconWorld = ReadonlyMap<string, IconElement>;

/** What an element brings into a drink: found in the picture table or mixed of what it is made of. */
export interface Essence {
  colors: readonly Color[];
  /** How much its colour counts beside others; 0 for tools and techniques. */
  strength: number;
  milky: boolean;
  sparkling: boolean;
  sunk: readonly Sunk[];
  head?: Head;
  /** Salt for the edge of a cocktail glass. */
  crust?: Color;
}

/** Liquors that keep their colour or clearness whatever they are made of, and hand it on. */
const OWN_COLORS: readonly Rule<Color>[] = [
  [/紫苏梅酒/, '#dc6a84'],
  [/黄金梅酒/, '#f5c02e'],
  [/青梅酒|青梅煮酒/, '#c8d86a'],
  [/(?<!杨)梅酒$/, '#e3b44a'],
  [/陈年黄酒/, '#a9561e'],
  [/黄酒/, '#d8983c'],
  [/花雕/, '#c4702a'],
  [/黍米酒/, '#dca04a'],
  [/^(温热)?米酒$/, '#f7f0da'],
  [/^(冰镇|温热)?清酒$/, '#eef3e6'],
  [/桃红/, '#f58c9e'],
  [/基尔/, '#dc4a72'],
  [/蓝莓酒/, '#6f2c6c'],
  [/白桑格利亚/, '#f5d88a'],
  [/桑格利亚/, '#b02c44'],
  [/麝香葡萄酒/, '#f0cf78'],
  [/红酒|波特酒|(?<![白泡])葡萄酒$/, '#86203f'],
  [/^冰酒|^冰葡萄(?!红)/, '#f5c044'],
  [/贵腐/, '#eaa22c'],
  [/葡萄干/, '#8a4a24'],
  [/叠桶(?!红)/, '#e0a850'],
  [/^起泡/, '#f5e2a0'],
  [/^白葡萄酒/, '#f2e6a0'],
];

/** Beers brewed of malt roasted black. */
const BLACK_BEER = /世涛|波特/;

/** What stays behind when a drink is distilled or filtered until it is clear. */
const CLEARING = new Set(['distill', 'still', 'slow_filter', 'milk_clarify']);
const CLEAR: Color = '#e2f2f8';
/** Water only shows where nothing else does. */
const isSeen = (part: Part): boolean => part.strength > 0.15;
/** What leaves the still clear and gets its colour in the barrel. */
const FROM_BARREL = /(白兰地|威士忌)$/;
const AMBER: Color = '#d08038';

const SPARKLING = new Set(['soda_water', 'sparkling_spring', 'tonic_water', 'carbonate']);

export class Essences {
  private readonly known = new Map<string, Essence>();

  constructor(readonly world: IconWorld) {}

  of(id: string): Essence {
    let essence = this.known.get(id);
    if (!essence) {
      const thing = THINGS[id];
      const element = this.world.get(id);
      essence = thing ? ofThing(id, thing) : element?.inputs.length ? this.mixed(element) : NOTHING;
      this.known.set(id, essence);
    }
    return essence;
  }

  /** Leaves stay behind when a brewed tea goes into another drink. */
  private isMade(id: string): boolean {
    return Boolean(this.world.get(id)?.inputs.length);
  }

  private mixed(element: IconElement): Essence {
    // What a drink is newly made with shows before what its base drink already had.
    const isDrink = (id: string) => this.world.get(id)?.category === 'dish';
    const ordered = [...element.inputs].sort((a, b) => Number(isDrink(a)) - Number(isDrink(b)));
    const inputs = ordered.map((id) => this.of(id));
    // Ice cream that floats on a drink does not whiten it.
    const stirred = inputs.filter(
      (input) => !(input.milky && input.head?.kind === 'scoop' && /雪顶/.test(element.name)),
    );
    const milk = stirred.find((input) => input.milky && input.colors.length > 0 && input.strength > 0);
    const coloring = stirred.filter(
      (input) => input !== milk && !input.milky && input.strength > 0 && input.colors.length > 0,
    );
    const parts: Part[] = coloring.map((input) => ({
      color: input.colors[Math.floor(input.colors.length / 2)]!,
      strength: input.strength,
    }));
    const ownColor = isOfBar(element) ? first(OWN_COLORS, element.name, []) : undefined;
    const blend = blendColors(
      milk || parts.some(isSeen) ? parts.filter(isSeen) : parts,
      milk?.colors[0],
      // What is served in a bar was stirred or has ripened; only milk still sinks through it.
      !isHot(element, this.world) && (milk !== undefined || !isOfBar(element)),
    );
    const cleared = element.family !== 'wine_bar' && element.inputs.some((id) => CLEARING.has(id));
    const colors = ownColor
      ? [ownColor]
      : cleared
        ? [FROM_BARREL.test(element.name) ? AMBER : mix(blend[0]!, CLEAR, 0.82)]
        : element.tags?.making === 'roast'
          ? blend.map((color) => roasted(color))
          : element.family === 'craft_beer' && BLACK_BEER.test(element.name)
            ? [mix(blend[0]!, '#26100e', 0.72)]
            : blend;
    return {
      colors,
      strength: cleared ? 0.35 : Math.min(1.6, Math.max(0.8, ...parts.map((part) => part.strength))),
      // Milk stays milk when it was only sweetened, iced or heated.
      milky: milk !== undefined && coloring.length === 0,
      sparkling: inputs.some((input) => input.sparkling) || element.tags?.making === 'sparkle',
      sunk: distinct(
        ordered.flatMap((id) => this.of(id).sunk.filter(({ kind }) => kind !== 'leaf' || (!milk && !this.isMade(id)))),
      )
        .filter(({ kind }) => kind !== 'bean' || !isGround(element))
        .map((sunk) => (element.tags?.making === 'roast' ? { ...sunk, color: roasted(sunk.color, 160) } : sunk)),
      head: cleared ? undefined : inputs.filter((input) => input.head).at(-1)?.head,
      crust: inputs.find((input) => input.crust)?.crust,
    };
  }
}

const MILLS = new Set(['grinder', 'stone_mill', 'blender', 'ice_blend']);
/** Nothing is left to see of beans that went through a mill. */
const isGround = ({ name, inputs }: IconElement): boolean => /浆$/.test(name) || inputs.some((id) => MILLS.has(id));

/** Roasted tea leaves brew brown instead of green. */
function roasted(color: Color, greenest = 110): Color {
  const [hue] = toHsl(color);
  return hue > 45 && hue < greenest ? mix(color, '#a5602c', 0.72) : color;
}

const NOTHING: Essence = { colors: [], strength: 0, milky: false, sparkling: false, sunk: [] };

function ofThing(id: string, { tone, strength = 1, milky = false, sunk, head, crust }: Thing): Essence {
  return {
    colors: tone ? [tone] : [],
    strength: tone ? strength : 0,
    milky,
    sparkling: SPARKLING.has(id),
    sunk: sunk ? [sunk] : [],
    head,
    crust,
  };
}

function distinct<Item extends { kind: string }>(items: readonly Item[]): Item[] {
  return items.filter((item, i) => items.findIndex((other) => other.kind === item.kind) === i).slice(0, 4);
}
