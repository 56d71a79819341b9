import { type BottleShape, bottle } from '../drink/bottle.ts';
import type { Color } from '../svg/color.ts';
import { at, emblem, nearer, together } from './arrange.ts';
import { jar } from './containers.ts';
import { emoji } from './emoji.ts';
import { heap, inBowl } from './heaps.ts';
import type { Emblem } from './Picture.ts';
import { cane, crystals, pumpBottle, sugarBowl, sugarCakes, toffee, tube, twirl } from './pantry.ts';
import { animal } from './signs.ts';
import { confetti, cubeStack, honeycomb, sheets, sugarBricks } from './sweets.ts';
import type { Thing, Things } from './Thing.ts';

/** Sugars sweeten without colouring much. */
const sweet = (picture: Thing['picture'], tone?: Color, strength = 0.25): Thing => ({ picture, tone, strength });
const syrup = (
  liquid: Color,
  mark: Emblem | undefined,
  shape: BottleShape = 'slim',
  strength = 0.5,
  label?: Color,
): Thing => {
  const picture = bottle({ shape, liquid, mark, label });
  return { ...sweet(picture, liquid, strength), namesake: nearer(picture) };
};
const honey = (content: Color, lid: Color, mark: Emblem): Thing => sweet(jar({ content, lid, mark }), content, 0.5);

export const SWEETENER: Things = {
  sugar: sweet(sugarBowl),
  honey: sweet(emoji('honey-pot'), '#ffc44a', 0.5),
  sugar_cube: sweet(cubeStack('#ffffff', '#9f8cc4')),
  syrup: syrup('#f7e6b8', emblem('cubes', '#ffffff'), 'slim', 0.1, '#ff8fb0'),
  caramel: sweet(toffee('#d9822e'), '#d08038', 0.7),
  rock_sugar: sweet(crystals('#f5cf7a')),
  brown_sugar: sweet(together(cane, at(heap('crumb', '#a8562e', '#c9784a'), 76, 78, 1.1)), '#a8602e', 0.6),
  brown_sugar_dark: sweet(sugarBricks('#7a4024'), '#5f3018', 0.9),
  condensed_milk: {
    picture: tube('#5fb4e8', animal('#ffffff', { patch: '#6b6482' })),
    tone: '#ffeccc',
    strength: 0.6,
    milky: true,
  },
  cola_syrup: syrup('#4a2018', emblem('citrusWheel', '#ffd23e'), 'broad', 1.6, '#f2566b'),
  hazelnut_syrup: sweet(pumpBottle('#b5703a', emblem('almonds', '#c4813f')), '#b5703a', 0.5),
  maple_syrup: syrup('#c4702a', emblem('leaves', '#e0442e'), 'jug'),
  cream_syrup: syrup('#ffdf9a', emblem('cubes', '#ffd24a'), 'tall'),
  grenadine: syrup('#d8274a', emblem('redFruits', '#d8274a'), 'slim', 0.9),
  maltose: sweet(twirl('#f0b040'), '#f0c870'),
  palm_sugar: sweet(sugarCakes('#c98b4a'), '#cf9450', 0.4),
  palm_syrup: syrup('#8a4a22', emblem('bladeLeaf', '#3f9a52'), 'jug', 0.6),
  passion_fruit_jam: {
    picture: jar({ content: '#ffb52a', cloth: true, lid: '#9a5a94', mark: emblem('roundSlice', '#7a3a72') }),
    tone: '#ffb82e',
    strength: 0.9,
    sunk: { kind: 'seed', color: '#3a2a24' },
  },
  bee_pollen: sweet(
    inBowl('bead', '#f5b02e', { other: '#e88a2e', bowl: '#fff0c0', mark: emblem('daisy', '#ffe27a') }),
    '#f7c04a',
    0.4,
  ),
  wasanbon: sweet(confetti('star', ['#f5c85a', '#ff8fb0', '#9cc46a', '#f0a06a'])),
  sakura_syrup: syrup('#ffa5c0', emblem('flower', '#ff8fb0'), 'tall', 0.7),
  rose_water: syrup('#f9c0cc', emblem('rose', '#f0648a'), 'round', 0.4),
  almond_syrup: syrup('#f2e2c8', emblem('almonds', '#d9a36c'), 'flask', 0.3),
  smoked_syrup: {
    ...syrup('#7a5a4c', emblem('needles', '#e8d0b0'), 'square', 0.4, '#d9d5e8'),
    garnish: { kind: 'smoke', color: '#a99bbc' },
  },
  cliff_honey: honey('#d98a1e', '#6a8a4c', emblem('needles', '#4f8a4c')),
  blue_syrup: syrup('#4f5ae0', emblem('flower', '#5e55d8'), 'flask', 1.2),
  rose_jam: {
    picture: jar({ content: '#d83a6a', cloth: true, lid: '#ffb3cb', mark: emblem('rose', '#ee4379') }),
    tone: '#e0587e',
    strength: 0.6,
    garnish: { kind: 'rose', color: '#f0648a' },
  },
  kuromitsu: syrup('#3a1c14', emblem('greenStick', '#9cbc54'), 'round', 0.9),
  saffron_syrup: syrup('#f59a1e', emblem('star', '#d8402e'), 'tall', 0.7),
  manuka_honey: honey('#b5641e', '#f4f0fb', emblem('flower', '#ffffff')),
  brulee_sugar: {
    picture: sheets('#d9822e', '#ffd07a'),
    tone: '#d98a3c',
    strength: 0.4,
    garnish: { kind: 'shards', color: '#d9822e' },
  },
  royal_jelly: honey('#fff0b8', '#ffd24a', emblem('star', '#f0b02e')),
  konpeito: {
    picture: confetti('star', ['#ff9dbf', '#8fcbf5', '#ffe27a', '#a8e0a0', '#ffffff']),
    garnish: { kind: 'cubes', color: '#ffb3cb' },
  },
  wild_comb: sweet(honeycomb('#f5b83c', '#f09a1e'), '#f2a83a', 0.6),
};
