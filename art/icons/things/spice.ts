import { bottle } from '../drink/bottle.ts';
import type { GarnishName } from '../drink/garnish.ts';
import type { Color } from '../svg/color.ts';
import { aloft, at, emblem, large, together } from './arrange.ts';
import { jar } from './containers.ts';
import { driedPeel, pickledPlums, saltedPlums } from './dried.ts';
import { emoji } from './emoji.ts';
import { fruit } from './fruits.ts';
import { inBowl, onPlate, pieces, powder } from './heaps.ts';
import type { Picture } from './Picture.ts';
import { vanilla } from './pantry.ts';
import { barkBundle, broadLeaf, lumps, sprig } from './plants.ts';
import { wrappedSweet } from './sweets.ts';
import type { Thing, Things } from './Thing.ts';

/** Spices are seen on a drink rather than in its colour. */
const of = (picture: Picture, kind: GarnishName, color: Color, tone?: Color, strength = 0.2): Thing => ({
  picture,
  tone,
  strength,
  garnish: { kind, color },
});
const salt = (color: Color, bowl: Color, from: Thing['picture']): Thing => ({
  picture: powder(color, { bowl, from }),
  crust: color,
});

const darkPlum = fruit({ skin: '#4a2c48', texture: 'scales', leaf: '#7a8a4a' });

export const SPICE: Things = {
  sea_salt: { picture: emoji('salt'), crust: '#ffffff' },
  vanilla_pod: of(vanilla, 'barkStick', '#4a2c24', '#fff0cf', 0.3),
  osmanthus: of(
    together(at(aloft(broadLeaf('#4f9a4c')), 78, 50, 0.7, 30), large(emblem('blossoms', '#ffae1e'), 3.8, 56, 66)),
    'blossoms',
    '#ffb52e',
    '#ffd97a',
    0.4,
  ),
  dark_plum: of(
    together(at(darkPlum, 86, 52, 0.72, 18), at(darkPlum, 44, 76, 0.8, -20)),
    'redFruits',
    '#4a2434',
    '#7a2a34',
    1,
  ),
  cinnamon: of(barkBundle('#b5683a'), 'barkStick', '#b5683a', '#c9844c', 0.3),
  salted_lemon: of(
    together(
      at(jar({ content: '#c9a53c', lid: '#8a5a3a', mark: emblem('citrusWheel', '#d9b43c') }), 52, 62, 0.88),
      large(emblem('citrusWheel', '#d9b43c'), 1.7, 96, 88),
    ),
    'citrusWheel',
    '#d0ac3c',
    '#e3cf7a',
    0.7,
  ),
  orange_zest: of(onPlate('curl', '#ff962a', { other: '#ffb45c' }), 'shards', '#ff962a', '#ffc484'),
  tangerine_peel: of(driedPeel, 'shards', '#c9702e', '#d99a54', 0.5),
  plum_powder: of(
    powder('#d8708a', { bowl: '#fff0dc', from: emblem('ball', '#c94a6a') }),
    'ball',
    '#c94a6a',
    '#e8a0ae',
    0.3,
  ),
  cardamom: of(pieces('capsule', '#8fb56a', 'pile', 3.3), 'spiceBranch', '#8fb56a'),
  black_pepper: of(inBowl('bead', '#3a343f', { bowl: '#e8dcc8' }), 'shards', '#3a343f'),
  masala_mix: of(
    powder('#c9742a', { bowl: '#3f8a8a', from: emblem('star', '#a9581e') }),
    'star',
    '#a9581e',
    '#cf8440',
    0.5,
  ),
  bitters: of(
    bottle({ shape: 'tall', liquid: '#7a2a1c', label: '#fff8ec', cap: '#ffd23e', mark: emblem('star', '#a9322e') }),
    'citrusWheel',
    '#ff962a',
    '#b5482e',
    0.3,
  ),
  goji: of(inBowl('pulse', '#e8382a', { other: '#ff6a4a', bowl: '#ffffff' }), 'redFruits', '#e8382a', '#f0a070', 0.3),
  shiso_leaf: of(broadLeaf('#7a3a7c', 'heart'), 'leaves', '#8a4490', '#d0719c', 0.6),
  salted_plum: of(saltedPlums('#a05a3a'), 'ball', '#a8583a', '#d09a7a', 0.5),
  smoked_salt: salt('#c4b8b0', '#5a4a44', emblem('needles', '#c9a27a')),
  coriander_seed: of(
    inBowl('bead', '#d9b878', { bowl: '#6fa84e', mark: emblem('leaves', '#5cae4c') }),
    'blossoms',
    '#d9b878',
  ),
  umeboshi: of(pickledPlums('#d8304a', '#4f9a4c'), 'ball', '#d8405a', '#ee9aa6', 0.5),
  ginger_candy: of(
    together(at(wrappedSweet('#ffb52e', '#f07a2e'), 56, 50, 0.9), at(emoji('ginger-root'), 88, 92, 0.56)),
    'rootSlices',
    '#e8b95c',
    '#efcc84',
    0.4,
  ),
  saffron: of(onPlate('shred', '#d8341e', { other: '#f0702e', plate: '#f5d98a' }), 'shards', '#d8341e', '#f5a83c', 0.5),
  celery_salt: salt('#e0ecc4', '#6f9a3c', emblem('leaves', '#6fb04c')),
  chili_sauce: of(
    bottle({ shape: 'slim', liquid: '#d8281e', label: '#ffe27a', cap: '#3f9a52', mark: emblem('pepper', '#e0341e') }),
    'pepper',
    '#e0341e',
    '#e8452e',
    0.4,
  ),
  herb_bitters: of(
    bottle({ shape: 'tall', liquid: '#5a6a2c', label: '#fff4de', cap: '#8450cc', mark: emblem('leaves', '#5a8a3c') }),
    'needles',
    '#5a8a3c',
    '#a8ac5a',
    0.3,
  ),
  paradise_grain: of(
    inBowl('bead', '#8a4a34', { bowl: '#f5c46a', mark: emblem('star', '#c9502c') }),
    'spiceBranch',
    '#8a4a34',
  ),
  sichuan_pepper: of(
    inBowl('bud', '#b5382e', { bowl: '#4a3a5e', mark: emblem('leaves', '#4f9a3c') }),
    'redFruits',
    '#b5382e',
  ),
  yuzu_pepper: of(
    jar({ content: '#b5c44a', lid: '#ffd23e', mark: emblem('pepper', '#4f9a3c') }),
    'pepper',
    '#5aa43c',
    '#d8dc8a',
    0.4,
  ),
  candied_plum_blossom: of(
    onPlate('blossom', '#f06a8a', { other: '#ffffff', plate: '#5f8ec9' }),
    'flower',
    '#f27a98',
    '#ffdbe2',
    0.3,
  ),
  mastic_gum: { picture: lumps('#f2e6b0') },
  lava_salt: salt('#3f3a48', '#e5503f', emblem('shards', '#3f3a48')),
  shiso_flower: of(sprig('#8a5a9a', { leaf: 'oval', flower: '#f0b8e0' }), 'blossoms', '#c98be0', '#e3b5d8', 0.3),
};
