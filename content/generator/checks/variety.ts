import { ALCOHOL_DOMAINS } from '../alcohol.ts';
import type { BuiltWorld } from '../buildWorld.ts';
import type { Problem } from '../Problem.ts';
import { ROW_TAG_COLUMNS, TAG_WORDS } from '../tags.ts';
import type { DishTags, WorldElement } from '../World.ts';
import { countsAsHot } from './words.ts';

/** What passes for a tavern's drink on the blackboard even without alcohol. */
const TAVERN_NAME = /马天尼|莫吉托/;

/** What the bar's features want to find among the early drinks. */
export function checkVariety({ world }: BuiltWorld): Problem[] {
  const problems: Problem[] = [];
  const need = (
    where: string,
    dishes: readonly WorldElement[],
    least: number,
    fits: (dish: WorldElement) => boolean,
  ) => {
    const found = dishes.filter(fits).length;
    if (found < least)
      problems.push({ rule: 'variety', origin: '', message: `${where}: ${found}, ${least} are needed` });
  };
  const is =
    (column: keyof DishTags, ...words: string[]) =>
    (dish: WorldElement) =>
      words.includes(dish.tags?.[column] ?? '');

  const first = world.dishes.filter((dish) => dish.tier <= 2);
  for (const domain of ['coffee', 'tea', 'milk_tea', 'fruit', 'dessert_drink']) {
    need(`tiers 1-2, ${domain}`, first, 2, is('domain', domain));
  }
  for (const scenes of [
    ['morning', 'daily'],
    ['afternoon_tea', 'summer_cool'],
    ['warm_cozy', 'dessert_time'],
    ['night_bar', 'celebration'],
  ]) {
    need(`tiers 1-2, ${scenes.join(' or ')}`, first, 2, is('scene', ...scenes));
  }
  need('tiers 1-2, hot drinks', first, 5, countsAsHot);
  need('tiers 1-2, cold making', first, 5, is('making', 'iced', 'cold_brew', 'sparkle', 'blend'));
  need(
    'tiers 1-2, for the week of taverns',
    first,
    3,
    (dish) => is('making', 'ferment', 'shake', 'mixed')(dish) || is('scene', 'night_bar', 'celebration')(dish),
  );
  need('tiers 1-2, a name for the blackboard in the week of taverns', first, 1, ({ name }) => TAVERN_NAME.test(name));

  const early = world.dishes.filter((dish) => dish.tier <= 4);
  for (const column of ROW_TAG_COLUMNS) {
    for (const word of TAG_WORDS[column]) need(`tiers 1-4, ${word}`, early, 4, is(column, word));
  }
  for (const domain of ['soda', ...ALCOHOL_DOMAINS]) {
    need(`tiers 1-4, ${domain}`, early, 1, is('domain', domain));
  }
  for (const cuisine of ['hongkong', 'southeast_asia', 'latin']) {
    need(`tiers 1-4, ${cuisine}`, early, 2, is('cuisine', cuisine));
  }
  need('tiers 1-4, japan or korea', early, 3, is('cuisine', 'japan', 'korea'));
  return problems;
}
