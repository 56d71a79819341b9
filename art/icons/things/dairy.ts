import { at, emblem, large, together } from './arrange.ts';
import { bowlOf, carton, milkBottle, tin } from './containers.ts';
import { cupOf } from './cupOf.ts';
import { emoji } from './emoji.ts';
import { creamer } from './pantry.ts';
import { animal, eggshell } from './signs.ts';
import { swirl } from './sweets.ts';
import type { Things } from './Thing.ts';

const MILK = '#fff4e2';

export const DAIRY: Things = {
  milk: { picture: milkBottle('#fffdf8', '#7cc9f0'), tone: MILK, milky: true },
  steamed_milk: {
    picture: cupOf({
      vessel: 'mug',
      liquid: ['#fff8ea'],
      steam: true,
      latteArt: 'swirl',
      ware: { glaze: '#7cc9f0', pattern: 'dip', accent: '#ffffff' },
    }),
    tone: MILK,
    milky: true,
  },
  evaporated_milk: { picture: tin('#e5503f', emblem('flower', '#ff8fb0'), '#fff1d6'), tone: '#fdebc8', milky: true },
  light_cream: {
    picture: creamer('#ff9dbf'),
    tone: '#fff7e8',
    milky: true,
    head: { kind: 'cream', color: '#fff7ea' },
  },
  cream_cheese: {
    picture: swirl('#fff3cf', '#ffd23e', { mark: emblem('cubes', '#ffd24a') }),
    tone: '#fff0c8',
    milky: true,
    head: { kind: 'cap', color: '#fff1c9' },
  },
  oat_milk: {
    picture: together(
      at(carton('#2f8ab5', emblem('grainEar', '#d99a34')), 56, 64, 1),
      large(emblem('grainEar', '#e0a03c'), 2, 100, 78),
    ),
    tone: '#f3e2c2',
    milky: true,
  },
  yogurt: {
    picture: swirl('#ffffff', '#5f9ae0'),
    tone: '#fff9f2',
    milky: true,
  },
  almond_milk: { picture: carton('#b9835a', emblem('almonds', '#d9a36c')), tone: '#f5e6d2', milky: true },
  egg: { picture: emoji('egg'), tone: '#ffe08a', strength: 0.4, head: { kind: 'froth', color: '#fff0c4' } },
  buffalo_milk: { picture: milkBottle('#fffdf8', '#8a7ad0', animal('#6b6482')), tone: MILK, milky: true },
  egg_white: {
    picture: bowlOf('#fdfdf4', '#ffb8a0', eggshell),
    head: { kind: 'froth', color: '#fffaf0' },
  },
  goat_milk: {
    picture: milkBottle('#fffdf8', '#8fc28a', animal('#ffffff', { long: true, horns: '#a9743a' })),
    tone: MILK,
    milky: true,
  },
  pistachio_milk: { picture: carton('#9cbf5c', emblem('almonds', '#93b04a')), tone: '#dfe8b8', milky: true },
  camel_milk: {
    picture: milkBottle('#fffdf8', '#ffb52e', animal('#e8b870', { long: true, horns: 'none' })),
    tone: MILK,
    milky: true,
  },
  jersey_milk: {
    picture: milkBottle('#fff6da', '#e8795a', animal('#c9804a', { patch: '#fff4de' })),
    tone: '#ffefcc',
    milky: true,
  },
};
