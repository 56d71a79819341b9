import { DISH_RARITY_QUOTAS } from '../generator/rarities.ts';
import { RECIPE_SHAPES, shapeOf } from '../generator/recipeShapes.ts';
import { CATEGORIES, type DishTags, RARITIES, type World, type WorldElement } from '../generator/World.ts';
import {
  CATEGORY_TARGETS,
  PRICE_TARGETS,
  RECIPE_TARGETS,
  SHAPE_TARGETS,
  SOURCES,
  TAG_TARGETS,
  THEME_TIER_TARGETS,
  THING_RARITY_TARGETS,
  TIER_TARGETS,
} from './targets.ts';
import { columnsOf, textTable } from './textTable.ts';

const THINGS = ['ingredient', 'seasoning', 'method', 'flavor'] as const;
const TIERS = Array.from({ length: 12 }, (_, index) => index + 1);
const LINE_WIDTH = 112;

/** A number of elements and the one to aim at. */
type Cell = readonly [present: number, target: number];

/** The present sizes of the world beside those to aim at. */
export function worldReport(world: World): string {
  const sections: [title: string, text: string][] = [
    ['Elements by source', bySource(world)],
    ['Elements by tier (there from the start or bought, + made)', byTier(world)],
    ['Prices', prices(world)],
    ['Rarity', rarities(world)],
    ['Inputs of recipes', recipeSizes(world)],
    ['Usual recipes of drinks', recipeShapes(world)],
    ['Drinks by theme and tier', themes(world)],
    ['Drinks and tiers of each volume', volumes(world)],
    ['Tags of drinks', tags(world)],
  ];
  return ['Each cell: present/target.', ...sections.map(([title, text]) => `${title}\n${text}`)].join('\n\n');
}

function bySource({ elements }: World): string {
  return table(
    ['', ...SOURCES, 'all'],
    CATEGORIES.map((category) => {
      const own = elements.filter((element) => element.category === category);
      const cells = SOURCES.map((source, index): Cell => {
        return [own.filter((element) => sourceOf(element) === source).length, CATEGORY_TARGETS[category][index]!];
      });
      return [category, [...cells, sum(cells)]];
    }),
  );
}

function byTier({ elements }: World): string {
  return table(
    ['tiers', ...THINGS.flatMap((category) => [category, '+']), 'dishes', 'all'],
    TIER_TARGETS.map((targets) => {
      const own = elements.filter(isWithin(targets.tiers));
      const things = THINGS.flatMap((category): Cell[] => {
        const made = own.filter((element) => element.category === category && sourceOf(element) === 'made').length;
        const all = own.filter((element) => element.category === category).length;
        return [
          [all - made, targets[category][0]],
          [made, targets[category][1]],
        ];
      });
      const cells = [...things, [own.filter(({ category }) => category === 'dish').length, targets.dish] as const];
      return [span(targets.tiers), [...cells, sum(cells)]];
    }),
  );
}

function prices({ elements }: World): string {
  const bought = elements.filter(({ price }) => price > 0);
  const steps = [
    ...new Set([...PRICE_TARGETS.flatMap((row) => Object.keys(row).map(Number)), ...bought.map((e) => e.price)]),
  ];
  steps.sort((a, b) => a - b);
  const rows = PRICE_TARGETS.map((targets, index): [string, Cell[]] => {
    const { tiers } = TIER_TARGETS[index]!;
    const own = bought.filter(isWithin(tiers));
    const cells = steps.map((price): Cell => [own.filter((e) => e.price === price).length, targets[price] ?? 0]);
    const coins = steps.map((price, step): Cell => [cells[step]![0] * price, cells[step]![1] * price]);
    return [span(tiers), [...cells, sum(coins)]];
  });
  return table(['tiers', ...steps.map(String), 'coins'], rows);
}

function rarities({ elements, dishes }: World): string {
  const count = (list: readonly WorldElement[], targets: readonly number[]) => {
    const cells = RARITIES.map((rarity, index): Cell => {
      return [list.filter((element) => element.rarity === rarity).length, targets[index]!];
    });
    return [...cells, sum(cells)];
  };
  return table(
    ['tiers', ...RARITIES, 'all'],
    [
      ...DISH_RARITY_QUOTAS.map(({ tiers, counts }): [string, Cell[]] => {
        return [span(tiers), count(dishes.filter(isWithin(tiers)), counts)];
      }),
      [
        'no drinks',
        count(
          elements.filter(({ category }) => category !== 'dish'),
          THING_RARITY_TARGETS,
        ),
      ],
    ],
  );
}

function recipeSizes({ elements }: World): string {
  return table(
    ['inputs', 'drinks', 'others', 'all'],
    ([2, 3, 4] as const).map((size) => {
      const own = elements.filter(({ inputs }) => inputs.length === size);
      const drinks = own.filter(({ category }) => category === 'dish').length;
      const [drinkTarget, otherTarget] = RECIPE_TARGETS[size];
      const cells: Cell[] = [
        [drinks, drinkTarget],
        [own.length - drinks, otherTarget],
      ];
      return [String(size), [...cells, sum(cells)]];
    }),
  );
}

function recipeShapes(world: World): string {
  const shapes = world.dishes.map((dish) => shapeOf(dish, world));
  return textTable(
    RECIPE_SHAPES.map((shape) => {
      const found = shapes.filter((own) => own === shape).length;
      return [`${shape.size}: ${shape.name}`, show([found, SHAPE_TARGETS[shape.name] ?? 0])];
    }),
  );
}

function themes({ themes: all, dishes }: World): string {
  return table(
    ['', ...TIERS.map(String), 'all'],
    all.map((theme) => {
      const own = dishes.filter((dish) => dish.theme === theme);
      const cells = TIERS.map((tier): Cell => {
        return [own.filter((dish) => dish.tier === tier).length, THEME_TIER_TARGETS[theme.tag]?.[tier - 1] ?? 0];
      });
      return [theme.name, [...cells, sum(cells)]];
    }),
  );
}

function volumes(world: World): string {
  const rows = world.themes.map((theme) => {
    const own = world.volumes.filter((volume) => volume.theme === theme);
    return [
      theme.name,
      ...own.map(({ dishes }, index) => {
        const tiers = dishes.map((dish) => dish.tier);
        return `${dishes.length}/${theme.volumeSizes[index] ?? dishes.length} T${span([Math.min(...tiers), Math.max(...tiers)])}`;
      }),
    ];
  });
  return textTable(rows);
}

function tags({ dishes }: World): string {
  return (Object.keys(TAG_TARGETS) as (keyof DishTags)[])
    .map((column) => {
      const words = Object.entries<number>(TAG_TARGETS[column]).map(([word, target]) => {
        return `${word} ${dishes.filter((dish) => dish.tags?.[column] === word).length}/${target}`;
      });
      return wrap(`${column}: `, words);
    })
    .join('\n');
}

function table(head: readonly string[], rows: readonly (readonly [label: string, cells: readonly Cell[]])[]): string {
  const sums = head.slice(1).map((_, index) => sum(rows.map(([, cells]) => cells[index]!)));
  const line = (label: string, cells: readonly Cell[]) => [label, ...cells.map(show)];
  return textTable([head, ...rows.map(([label, cells]) => line(label, cells)), line('all', sums)]);
}

function show([present, target]: Cell): string {
  return present === 0 && target === 0 ? '·' : `${present}/${target}`;
}

function sum(cells: readonly Cell[]): Cell {
  return cells.reduce<Cell>(([present, target], cell) => [present + cell[0], target + cell[1]], [0, 0]);
}

function wrap(label: string, words: readonly string[]): string {
  const lines = [label];
  for (const word of words) {
    if (columnsOf(lines.at(-1)!) + word.length > LINE_WIDTH) lines.push(' '.repeat(label.length));
    lines.push(`${lines.pop()}${word}  `);
  }
  return lines.map((line) => line.trimEnd()).join('\n');
}

function sourceOf({ price, inputs }: WorldElement): (typeof SOURCES)[number] {
  if (price > 0) return 'bought';
  return inputs.length > 0 ? 'made' : 'start';
}

function span([from, to]: readonly [number, number]): string {
  return from === to ? String(from) : `${from}-${to}`;
}

function isWithin([from, to]: readonly [number, number]): (element: WorldElement) => boolean {
  return ({ tier }) => tier >= from && tier <= to;
}
