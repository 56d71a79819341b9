import type { BuiltWorld } from '../buildWorld.ts';
import type { Problem } from '../Problem.ts';
import type { WorldElement } from '../World.ts';

/** The cup in the bar reads ids: the first row that matches decides its face. */
const FACES: readonly [face: 'cold' | 'hot' | 'tipsy', pattern: RegExp][] = [
  ['cold', /iced|cold_brew|snow|frost|gelato|sorbet|ice_cream|mint|^ice$|^ice_water$/],
  ['hot', /hot_|espresso|roast|ginger|brown_sugar|steamed|^fire$|^hot_water$|^boil$/],
  ['tipsy', /wine|rum|gin|whisky|whiskey|vodka|brandy|tequila|sake|soju|beer|baijiu|liqueur|ferment|yeast|bourbon/],
];
const COLD_NAME = /冰|雪顶|冷萃|苏打|气泡|莫吉托|冻/;
const HOT_NAME = /热|暖|姜|红茶|烤|煮/;
const COLD_MAKINGS = ['cold_brew', 'iced', 'blend', 'sparkle'];
const HOT_MAKINGS = ['boil', 'brew'];
const ALCOHOL = ['spirits', 'chinese_liquor', 'sake_soju', 'beer', 'wine'];
/** Tipsy by its given id, and without a drop. */
const GIVEN_FACES = ['virgin_strawberry_daiquiri'];

export function faceOf(id: string): 'cold' | 'hot' | 'tipsy' | undefined {
  return FACES.find(([, pattern]) => pattern.test(id))?.[0];
}

/** Whether the bar counts a drink as hot: rain tips and the warm flavour school ask. */
export function countsAsHot(dish: WorldElement): boolean {
  if (COLD_NAME.test(dish.name)) return false;
  const { making = '', scene = '' } = dish.tags ?? {};
  return (
    /boil|brew/.test(making) ||
    /warm|wellness/.test(scene) ||
    HOT_NAME.test(dish.name) ||
    dish.inputs.some((input) => input === 'fire' || input === 'hot_water')
  );
}

/** Words in ids and names that the game acts on, where they promise something that the drink is not. */
export function checkWords({ world }: BuiltWorld): Problem[] {
  const problems: Problem[] = [];
  for (const dish of world.dishes) {
    const fail = (message: string) =>
      problems.push({ rule: 'words', origin: dish.origin, message: `${dish.name}: ${message}` });
    const { making = '', domain = '' } = dish.tags ?? {};
    const cold = COLD_MAKINGS.includes(making);
    const hot = HOT_MAKINGS.includes(making);
    const face = GIVEN_FACES.includes(dish.id) ? undefined : faceOf(dish.id);
    if (face === 'cold' && hot) fail(`the id ${dish.id} makes the cup shiver at a hot drink`);
    if (face === 'hot' && cold) fail(`the id ${dish.id} makes the cup steam at a cold drink`);
    if (face === 'tipsy' && !ALCOHOL.includes(domain)) fail(`the id ${dish.id} makes the cup tipsy without alcohol`);
    if (cold && countsAsHot(dish)) fail(`${making}, but counts as hot; the name needs a word like 冰, 冷萃 or 气泡`);
    if (hot && COLD_NAME.test(dish.name)) fail(`${making} is hot, the name says cold`);
    const boozy = dish.name.replace(/无醇|酒酿/g, '');
    if (/酒|啤/.test(boozy) && !ALCOHOL.includes(domain)) fail('the name promises alcohol');
    if (dish.name.includes('无酒精')) fail('a drink without alcohol is called 无醇');
  }
  for (const { name, category, origin } of world.elements) {
    if (name.endsWith('茶叶') && category !== 'ingredient') {
      problems.push({ rule: 'words', origin, message: `${name} would pass for tea leaves` });
    }
  }
  return problems;
}
