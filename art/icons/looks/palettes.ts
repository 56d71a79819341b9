import type { DrinkLook, Motif, Pattern } from '../drink/DrinkLook.ts';
import type { VesselName } from '../drink/vessels.ts';
import { brightness, type Color, isPale, mix } from '../svg/color.ts';
import { pick } from './pick.ts';

interface Ware {
  glazes: readonly Color[];
  accents: readonly Color[];
  patterns: readonly Pattern[];
}

const PASTELS = ['#ff9dbf', '#9fd0c4', '#ffd27a', '#a9c9f0', '#c9b5ea', '#ffb59a', '#b5d88a'];

/** Cups of each house: bright in the café, quiet in the teahouse, earthen in the tavern. */
const WARES: Record<string, Ware> = {
  cafe: {
    glazes: ['#ffe3c7', '#ffffff', '#ff8fb0', '#7fb8a8', '#f5c46a', '#8aa8dc', '#e8dff5'],
    accents: ['#ff9d7a', '#5c4a86', '#ffffff', '#3fa873', '#e5603f'],
    patterns: ['dip', 'plain', 'band', 'stripes', 'rings', 'dots'],
  },
  teahouse: {
    glazes: ['#f4fbf3', '#a9d3bd', '#ffffff', '#8a5a44', '#c4dbe8', '#4a3a4e', '#f2d8c4', '#d9c9a8'],
    accents: ['#5f8ec9', '#c9304e', '#6f9a5c', '#d9a045', '#8a6ab0'],
    patterns: ['leaf', 'blossom', 'plain', 'wave', 'band', 'rings', 'seal'],
  },
  hk_cafe: {
    glazes: ['#ffffff', '#fff4de', '#8fc9a8', '#f5c46a'],
    accents: ['#e5503f', '#3f9a62', '#3f7ab8'],
    patterns: ['rings', 'band', 'stripes'],
  },
  kissaten: {
    glazes: ['#fff4de', '#2f4a6a', '#7a2f3a', '#2f5a4a', '#f0dce4', '#6a4a3a'],
    accents: ['#d9b04a', '#ffffff', '#e8a0b0'],
    patterns: ['rings', 'band', 'blossom', 'plain'],
  },
  chinese_tavern: {
    glazes: ['#6b3a2a', '#f4f0e6', '#a9d3bd', '#3f3a48', '#b5713c', '#dbe6f2'],
    accents: ['#c9304e', '#e9b35d', '#5f8ec9'],
    patterns: ['seal', 'plain', 'rings', 'wave', 'band'],
  },
  izakaya: {
    glazes: ['#5f7a9a', '#e6e0d2', '#6a7a5a', '#3f3a48', '#b9d7ee', '#a8705a'],
    accents: ['#2f3a6a', '#ffffff', '#e8705a', '#d9b04a'],
    patterns: ['wave', 'dip', 'blossom', 'band', 'plain'],
  },
  world_drink: {
    glazes: ['#c9744a', '#3f8a8a', '#e9b35d', '#7a4a8a', '#f4ead6'],
    accents: ['#ffd24a', '#e5503f', '#ffffff', '#3fb4a0'],
    patterns: ['wave', 'stripes', 'dots', 'rings', 'band'],
  },
};

const PLAIN_WARE: Ware = {
  glazes: ['#ffffff', ...PASTELS],
  accents: ['#ffffff', '#fff0c0', '#ff8fb0', '#5f8ec9', '#8a5ab0'],
  patterns: ['dip', 'dots', 'band', 'stripes', 'wave', 'blossom', 'leaf'],
};

/** Vessels that keep the colour of what they are made of. */
const NATURAL: Partial<Record<VesselName, readonly Color[]>> = {
  bamboo: ['#a8c66a', '#d0b877', '#7fae72'],
  gourd: ['#b5713c', '#8a4a34', '#dba45c'],
  coconut: ['#8a5a3c', '#7cb25a'],
  copperMug: ['#e08a52'],
};

/** A pattern must stand out from its ground. */
function readable(accent: Color, glaze: Color): Color {
  if (Math.abs(brightness(accent) - brightness(glaze)) > 0.14) return accent;
  return mix(accent, brightness(glaze) > 0.6 ? '#4d2d64' : '#ffffff', 0.45);
}

/** Patterns that cover enough of a white cup to set it off from the card. */
const BOLD_PATTERNS: readonly Pattern[] = ['dip', 'band', 'stripes'];

/** A cup of the house that differs from what is seen of the drink in it. */
export function wareFor(
  family: string,
  vessel: VesselName,
  surface: Color,
  chance: (what: string) => string,
): DrinkLook['ware'] {
  const { glazes, accents, patterns } = WARES[family] ?? PLAIN_WARE;
  const glaze = pick(NATURAL[vessel] ?? glazes.filter((color) => !(isPale(surface) && isPale(color))), chance('glaze'));
  const pattern = NATURAL[vessel] ? 'rings' : pick(isPale(glaze) ? BOLD_PATTERNS : patterns, chance('pattern'));
  // Stripes of one strong colour on another flicker.
  const accent =
    pattern === 'stripes' && !isPale(glaze)
      ? '#fffaf0'
      : pick(
          accents.filter((color) => !(isPale(glaze) && isPale(color))),
          chance('accent'),
        );
  return { glaze, pattern, accent: readable(accent, glaze) };
}

export const SLEEVES: readonly Color[] = [
  '#fd6897',
  '#ff9a4c',
  '#3fb08a',
  '#5f9ae0',
  '#a070d8',
  '#f5b82e',
  '#e5604a',
  '#4a8a72',
  '#8a5a3a',
  '#ef8fc0',
];
export const MOTIFS: readonly Motif[] = ['heart', 'star', 'leaf', 'drop', 'smile', 'stripe', 'flower', 'wave'];
/** Motifs that also read small. */
export const BADGES: readonly Motif[] = ['heart', 'star', 'leaf', 'drop', 'smile', 'flower'];
export const STRAWS: readonly Color[] = [
  '#ff6f9f',
  '#ffb12e',
  '#35b7a5',
  '#8e7bf0',
  '#e5503f',
  '#4db36a',
  '#4fa8e8',
  '#f58ac0',
];
/** Mats under glasses. */
export const MATS: readonly Color[] = [
  '#f2a06a',
  '#7fb8a0',
  '#e8788c',
  '#8fa8e0',
  '#f5cf6a',
  '#b58ad0',
  '#c98b5a',
  '#6aa8c4',
];
