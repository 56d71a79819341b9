import { type Color, lighten } from '../svg/color.ts';
import { at, emblem, large, together } from './arrange.ts';
import { bowlOf, pitcher, pouch } from './containers.ts';
import { coffeeCherries } from './dried.ts';
import { fruit } from './fruits.ts';
import { countable, inBowl, inSack, onPlate, powder } from './heaps.ts';
import type { Emblem } from './Picture.ts';
import { chocolateBar } from './pantry.ts';
import type { Thing, Things } from './Thing.ts';

const COFFEE = '#5c3018';
const beans = { kind: 'beans', color: '#6b3a20' } as const;

/** Green or roasted beans in a sack that shows what they taste of. */
const sack = (color: Color, cloth: Color, mark: Emblem, tone: Color = COFFEE): Thing => ({
  picture: inSack('bean', color, { cloth, mark }),
  tone,
  strength: 2,
  garnish: beans,
});

const nut = (color: Color, bowl: Color, tone: Color): Thing => ({
  picture: countable('ball', color, { other: lighten(color, 0.2), bowl }),
  tone,
  strength: 0.6,
  garnish: { kind: 'cubes', color },
});

const cacaoPod = fruit({
  skin: '#d0703a',
  flesh: '#fff0dc',
  inside: 'seeds',
  seed: '#6a3420',
  tall: 1.3,
  texture: 'stripes',
});

export const COFFEE_COCOA: Things = {
  coffee_bean: { picture: large(emblem('beans', '#7a4426'), 4.4, 64, 70), tone: COFFEE, strength: 2, garnish: beans },
  coffee_powder: { picture: powder('#5c3018', { from: emblem('beans', '#6b3a20') }), tone: COFFEE, strength: 2 },
  cocoa_powder: {
    picture: powder('#8a4f30', { bowl: '#f2dcb4', from: emblem('cubes', '#5a2f1a') }),
    namesake: chocolateBar,
    tone: '#7c4428',
    strength: 1.6,
  },
  dark_bean: {
    picture: onPlate('bean', '#3a1c14', { other: '#5a3020', plate: '#e5785a' }),
    tone: '#3a1c12',
    strength: 2.2,
    garnish: { kind: 'beans', color: '#3f2016' },
  },
  hazelnut: nut('#c4813f', '#7a9a52', '#c99a68'),
  ethiopia_bean: sack('#a8683a', '#f0b8c8', emblem('flower', '#ffffff'), '#7a4220'),
  dark_coffee_powder: {
    picture: powder('#2f1710', { bowl: '#8c8799', from: emblem('beans', '#3f2016') }),
    tone: '#3a1c12',
    strength: 2.2,
  },
  kopi_bean: {
    picture: together(
      at(pouch('#f5b82e', emblem('beans', '#4a2412')), 44, 60, 0.84, -10),
      large(emblem('beans', '#5a2c16'), 2.3, 92, 94),
    ),
    tone: '#45200e',
    strength: 2,
    garnish: beans,
  },
  kopi_powder: {
    picture: powder('#4a2412', { bowl: '#ffd68a', from: emblem('cubes', '#f5d36a') }),
    tone: '#45200e',
    strength: 2,
  },
  colombia_bean: sack('#8a4f2a', '#ffe08a', emblem('ball', '#e5484a')),
  macadamia: {
    ...nut('#e9d0a0', '#8a5a3a', '#ead6b0'),
    picture: fruit({ skin: '#8a5a34', flesh: '#fff1d0', inside: 'plain', top: 'none' }),
  },
  coffee_cherry: {
    picture: coffeeCherries,
    tone: '#c9502c',
    garnish: { kind: 'redFruits', color: '#d8423c' },
  },
  cascara_base: {
    picture: pitcher('#cf5a30', emblem('cherry', '#d8324a')),
    namesake: coffeeCherries,
    tone: '#cf5a30',
  },
  liberica_bean: sack('#6b4426', '#a8d0a0', emblem('leaves', '#3f9a52')),
  yemen_bean: sack('#94582e', '#e3a06a', emblem('star', '#ffd868')),
  kenya_bean: sack('#7a3c22', '#8a7ac0', emblem('berries', '#5a2f7a')),
  pistachio: {
    picture: inBowl('pulse', '#a8c25a', { other: '#d9c49a', bowl: '#c9744a' }),
    tone: '#b9cc7c',
    strength: 0.8,
    garnish: { kind: 'shards', color: '#93b04a' },
  },
  sumatra_bean: sack('#4f3020', '#7fb8a0', emblem('bladeLeaf', '#2f7a4f'), '#46220f'),
  geisha_bean: sack('#b5743c', '#fff4de', emblem('daisy', '#ffffff'), '#8a5226'),
  criollo_cacao: {
    picture: cacaoPod,
    tone: '#6b3820',
    strength: 1.6,
    garnish: { kind: 'shards', color: '#5a2f1a' },
  },
  jamaica_bean: sack('#7c4a26', '#6fb0e8', emblem('star', '#ffffff')),
  cacao_mass: {
    picture: together(at(bowlOf('#4a2416', '#e8a25a'), 56, 60, 0.94), at(cacaoPod, 92, 84, 0.6)),
    tone: '#54291a',
    strength: 1.8,
  },
  aged_coffee_bean: sack('#8c7448', '#8a6a5a', emblem('barkStick', '#c98b55'), '#5e3820'),
};
