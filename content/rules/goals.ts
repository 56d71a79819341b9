import type { World, WorldElement } from '../generator/World.ts';
import { foodStreetBanquetTemplates } from './foodStreetParties.ts';
import { partyTargets, type Share, themeTargets } from './goalTargets.ts';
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
  expansion(1440, Number.POSITIVE_INFINITY, 'cn24', 'expansion_2400', 40),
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
  const usedAtParties = new Set<WorldElement>();
  return [
    ...EARLY_GOALS.map(({ id, title, drinks: ids }) => {
      const kind = id.includes('cuisine') ? 'cuisine' : 'banquet';
      return goal(id, title, drinks(ids), `${kind}_goal`, `${kind}_early`);
    }),
    ...SEASONS.map(({ tag, name, drinks: list }) =>
      goal(`goal_seasonal_${tag}_01`, `${name}·1`, drinks(list.split('|')), 'seasonal_commission', 'seasonal'),
    ),
    ...STAGES.flatMap(({ from, to, cuisine, party }) => {
      // The first lesson makes milk tea, so no goal asks for it.
      const between = (start: number, end: number) =>
        world.dishes.slice(start, end).filter((dish) => dish.id !== 'milk_tea');
      const older = between(0, from);
      const fresh = between(from, to);
      return [
        ...deal(world.themes, cuisine.count).map(({ item: theme, share }, position) => {
          const number = nextNumber(theme.name);
          const own = (dish: WorldElement) => dish.theme === theme;
          const count = Math.min(number, MOST_TARGETS);
          const targets = themeTargets(older.filter(own), fresh.filter(own), share, count);
          const title = `${theme.name}·${number}`;
          return goal(cuisine.prefix + digits(position), title, targets, 'cuisine_goal', cuisine.group);
        }),
        ...deal(foodStreetBanquetTemplates, party.count).map(({ item, share }, position) => {
          const number = nextNumber(item.template_name);
          const count = Math.min(number + 1, MOST_PARTY_TARGETS);
          const targets = partyTargets(item.template_id, fresh, share, count, usedAtParties);
          const title = `${item.template_name}·${number}`;
          return goal(party.prefix + digits(position), title, targets, 'banquet_goal', party.group);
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

/** Gives each item its part of `count` goals, the rest to the first ones. */
function deal<Item>(items: readonly Item[], count: number): { item: Item; share: Share }[] {
  return items.flatMap((item, position) => {
    const all = Math.floor(count / items.length) + (position < count % items.length ? 1 : 0);
    return Array.from({ length: all }, (_, index) => ({ item, share: { index, all } }));
  });
}
