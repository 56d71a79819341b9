import type { World, WorldElement } from '../generator/World.ts';
import { foodStreetBanquetDimensions, foodStreetBanquetTemplates } from './foodStreetParties.ts';
import { meetsWish } from './partyWishes.ts';
import { SEASONS } from './seasons.ts';
import type { TableRow } from './table.ts';

type Task = TableRow<'tasks'>;

/** Goals are made for stretches of the world, counted in drinks by progress. */
interface Stage {
  from: number;
  to: number;
  cuisine: { prefix: string; group: string; count: number };
  party: { prefix: string; group: string; count: number };
}

const STAGES: readonly Stage[] = [
  {
    from: 0,
    to: 720,
    cuisine: { prefix: 'goal_cuisine_cn_', group: 'cuisine', count: 118 },
    party: { prefix: 'goal_banquet_cn_', group: 'banquet', count: 102 },
  },
  expansion(720, 1080, 'cn15', 'expansion_1500', 60),
  expansion(1080, 1440, 'cn20', 'expansion_2000', 60),
  expansion(1440, 1751, 'cn24', 'expansion_2400', 40),
];

/** Within reach of a new player: nothing or one thing to buy. */
const EARLY_GOALS = [
  { id: 'manual_cuisine_early_01', title: '入门品类·1', drinks: ['black_coffee'] },
  { id: 'manual_cuisine_early_02', title: '入门品类·2', drinks: ['iced_black_tea'] },
  { id: 'manual_banquet_early_01', title: '入门派对·1', drinks: ['iced_milk_tea', 'caramel_milk_tea'] },
  { id: 'manual_banquet_early_02', title: '入门派对·2', drinks: ['black_coffee', 'iced_black_coffee'] },
] as const;

const MOST_TARGETS = 6;
const MOST_PARTY_TARGETS = 4;

/** All goals of the task page: for beginners, for the seasons, then one theme or party each, stage by stage. */
export function goals(world: World): Task[] {
  const drinks = (ids: readonly string[]) => ids.flatMap((id) => world.byId.get(id) ?? []);
  const nextNumber = counter();
  // The first lesson makes it, so no goal asks for it.
  const dishes = world.dishes.filter((dish) => dish.id !== 'milk_tea');
  const usedAtParties = new Set<WorldElement>();
  return [
    ...EARLY_GOALS.map(({ id, title, drinks: ids }) => {
      const kind = id.includes('cuisine') ? 'cuisine' : 'banquet';
      return goal(id, title, drinks(ids), `${kind}_goal`, `${kind}_early`);
    }),
    ...SEASONS.map(({ tag, name, drinks: list }) =>
      goal(`goal_seasonal_${tag}_01`, `${name}·1`, drinks(list.split('|')), 'seasonal_commission', 'seasonal'),
    ),
    ...STAGES.flatMap((stage) => {
      const reached = dishes.slice(0, stage.to - 1);
      const fromStage = new Set(reached.slice(stage.from && stage.from - 1));
      return [
        ...deal(world.themes, stage.cuisine.count).map(({ item: theme, index, all }, position) => {
          const number = nextNumber(theme.name);
          const own = reached.filter((dish) => dish.theme === theme);
          const older = own.filter((dish) => !fromStage.has(dish)).length;
          const targets = spread(own, older, index, all, Math.min(number, MOST_TARGETS));
          const { prefix, group } = stage.cuisine;
          return goal(prefix + digits(position), `${theme.name}·${number}`, targets, 'cuisine_goal', group);
        }),
        ...deal(foodStreetBanquetTemplates, stage.party.count).map(({ item: party, index, all }, position) => {
          const number = nextNumber(party.template_name);
          const targets = partyTargets(
            party.template_id,
            [...fromStage],
            index / all,
            (index + 1) / all,
            Math.min(number + 1, MOST_PARTY_TARGETS),
            usedAtParties,
          );
          const { prefix, group } = stage.party;
          return goal(prefix + digits(position), `${party.template_name}·${number}`, targets, 'banquet_goal', group);
        }),
      ];
    }),
  ];
}

function expansion(from: number, to: number, tag: string, group: string, count: number): Stage {
  return {
    from,
    to,
    cuisine: { prefix: `goal_${tag}_cuisine_`, group: `${group}_cuisine`, count },
    party: { prefix: `goal_${tag}_banquet_`, group: `${group}_banquet`, count },
  };
}

function goal(id: string, title: string, targets: readonly WorldElement[], style: string, group: string): Task {
  const tier = Math.max(1, ...targets.map((target) => target.tier));
  return {
    id,
    task_scope: 'goal',
    title,
    description: `目标：${targets.map((target) => target.name).join('、')}。`,
    type: 'discover_specific_elements',
    target_id: '',
    target_category: '',
    target_count: targets.length,
    target_ids: targets.map((target) => target.id).join('|'),
    reward_soft_currency: Math.min(175, Math.max(55, 35 + 15 * targets.length + 5 * tier)),
    reward_hint_ticket: 0,
    presentation_style: style,
    tutorial_phase: '',
    goal_group: group,
  };
}

function digits(position: number): string {
  return String(position + 1).padStart(3, '0');
}

function counter(): (name: string) => number {
  const counts = new Map<string, number>();
  return (name) => {
    const next = (counts.get(name) ?? 0) + 1;
    counts.set(name, next);
    return next;
  };
}

/** Gives each item its share of `count`, the rest to the first ones; `index` of `all` within the item's share. */
function deal<Item>(items: readonly Item[], count: number): { item: Item; index: number; all: number }[] {
  return items.flatMap((item, position) => {
    const all = Math.floor(count / items.length) + (position < count % items.length ? 1 : 0);
    return Array.from({ length: all }, (_, index) => ({ item, index, all }));
  });
}

/** Drinks spread over one of `all` equal parts of the list from `start` on; a short part reaches back for older ones. */
function spread(
  drinks: readonly WorldElement[],
  start: number,
  index: number,
  all: number,
  count: number,
): WorldElement[] {
  const size = (drinks.length - start) / all;
  const end = Math.max(Math.round(start + (index + 1) * size), Math.min(count, drinks.length));
  const begin = Math.max(0, Math.min(Math.round(start + index * size), end - count));
  const part = drinks.slice(begin, end);
  if (part.length <= count) return part;
  if (count === 1) return part.slice(0, 1);
  return Array.from({ length: count }, (_, place) => part[Math.round((place * (part.length - 1)) / (count - 1))]!);
}

/** Drinks of at least two themes that fit the party's first wish, as far as there are any, and as many others as may be. */
function partyTargets(
  templateId: string,
  drinks: readonly WorldElement[],
  from: number,
  to: number,
  count: number,
  used: Set<WorldElement>,
): WorldElement[] {
  const wishes = foodStreetBanquetDimensions.filter((wish) => wish.template_id === templateId);
  const part = new Set(drinks.slice(Math.floor(from * drinks.length), Math.ceil(to * drinks.length)));
  const chosen: WorldElement[] = [];
  while (chosen.length < count) {
    const themes = new Set(chosen.map((dish) => dish.theme));
    const needsOtherTheme = themes.size === 1 && chosen.length === count - 1;
    const drawbacks = (dish: WorldElement) => [
      needsOtherTheme && themes.has(dish.theme),
      !meetsWish(dish, wishes[0]!),
      !part.has(dish),
      used.has(dish),
      themes.has(dish.theme),
      !wishes.slice(1).some((wish) => meetsWish(dish, wish)),
    ];
    let best: { dish: WorldElement; cost: number } | undefined;
    for (const dish of drinks) {
      if (chosen.includes(dish)) continue;
      const cost = drawbacks(dish).reduce((sum, drawback) => sum * 2 + Number(drawback), 0);
      if (!best || cost < best.cost) best = { dish, cost };
    }
    if (!best) break;
    chosen.push(best.dish);
    used.add(best.dish);
  }
  return chosen.sort((a, b) => a.sortOrder - b.sortOrder);
}
