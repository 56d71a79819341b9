import { bottle } from '../drink/bottle.ts';
import { at, emblem, large, together } from './arrange.ts';
import { jar } from './containers.ts';
import { cupOf } from './cupOf.ts';
import { emoji } from './emoji.ts';
import { onPlate } from './heaps.ts';
import { birch, root, woodPile } from './plants.ts';
import { bubbles, drop, snow } from './signs.ts';
import { bandedBar } from './sweets.ts';
import type { Things } from './Thing.ts';
import { TOOLS } from './tools.ts';

/** Waters, woods and other things from which everything begins. */
export const BASE: Things = {
  water: { picture: emoji('droplet'), tone: '#c4ecfb', strength: 0.15 },
  fire: { picture: emoji('fire') },
  ice: { picture: emoji('ice') },
  hot_water: {
    picture: cupOf({
      vessel: 'mug',
      liquid: ['#bfeaf8'],
      steam: true,
      ware: { glaze: '#ffffff', pattern: 'dip', accent: '#ff9d7a' },
    }),
    tone: '#c4ecfb',
    strength: 0.15,
  },
  ice_water: {
    picture: cupOf({ vessel: 'highball', liquid: ['#d8f4fd', '#a6e0f6'], ice: 'cubes' }),
    tone: '#c4ecfb',
    strength: 0.15,
  },
  warm_water: {
    picture: cupOf({
      vessel: 'handleless',
      liquid: ['#c9eefa'],
      steam: true,
      ware: { glaze: '#a8def0', pattern: 'wave', accent: '#ffffff' },
    }),
    tone: '#c4ecfb',
    strength: 0.15,
  },
  soda_water: {
    picture: bottle({ shape: 'slim', liquid: '#a6e0f6', label: '#3fb4dc', cap: '#e5503f', mark: bubbles }),
    tone: '#d8f3fc',
    strength: 0.25,
  },
  sparkling_spring: {
    picture: bottle({
      shape: 'wine',
      liquid: '#5fb98a',
      label: '#eafbf2',
      cap: '#d9d5e8',
      mark: emblem('blossoms', '#7cc9f0'),
    }),
    tone: '#d8f3fc',
    strength: 0.25,
  },
  tonic_water: {
    picture: bottle({
      shape: 'tall',
      liquid: '#cfe8a0',
      label: '#ffe27a',
      cap: '#3a9d62',
      mark: emblem('barkStick', '#a9683a'),
    }),
    tone: '#e6f6e4',
    strength: 0.25,
  },
  longan_charcoal: { picture: woodPile('#4a455e', true) },
  applewood: {
    picture: onPlate('stick', '#c98b55', { mark: emblem('appleSlice', '#e5484a') }),
    garnish: { kind: 'smoke', color: '#a99bbc' },
  },
  wine_lees: {
    picture: jar({ content: '#d9b27a', cloth: true, lid: '#c9304e', mark: emblem('grainEar', '#c98b3c') }),
    tone: '#ecd3a0',
  },
  frost_spring: {
    picture: together(emoji('ice', { hue: -12, lightness: 1.06 }), large(drop, 1.9, 94, 90)),
    namesake: at(emoji('ice', { hue: -6, saturation: 0.6, lightness: 1.14 }), 64, 74, 0.82),
    tone: '#d8f3fc',
    strength: 0.15,
  },
  birch_sap: { picture: birch, tone: '#eef4dc', strength: 0.4 },
  seaweed_gel: { picture: onPlate('crystal', '#bfe3da', { plate: '#7fb8c9', mark: emblem('bladeLeaf', '#2f7a5a') }) },
  ejiao: { picture: bandedBar('#4a2420'), tone: '#7a4030' },
  snow_water: {
    picture: together(
      cupOf({ vessel: 'bowl', liquid: ['#eefaff'], ware: { glaze: '#a9c6e8', pattern: 'blossom', accent: '#ff8fb0' } }),
      large(snow, 1.7, 94, 34),
    ),
    tone: '#dff4fc',
    strength: 0.15,
  },
  pit_mud: {
    picture: together(at(root('#8a6444', 'knob'), 56, 60, 0.94), at(TOOLS.wine_jar!, 96, 88, 0.42)),
    tone: '#c9a878',
    strength: 0.3,
  },
  cedar_wood: { picture: woodPile('#c9744a'), garnish: { kind: 'woodChips', color: '#c9744a' } },
};
