import type { BottleLook, BottleShape } from '../drink/bottle.ts';
import type { Garnish, GarnishName } from '../drink/garnish.ts';
import { brightness, type Color } from '../svg/color.ts';
import type { IconElement } from './essence.ts';
import { pick } from './pick.ts';

const pieces = (...list: readonly (readonly [GarnishName, Color])[]): Garnish[] =>
  list.map(([kind, color]) => ({ kind, color }));

const SNACKS = pieces(['cookie', '#dba060'], ['pretzel', '#c9702a'], ['teaCake', '#f2dc9a']);
/** What each house serves along with a drink when nothing else tells it from its neighbours; none looks like an ingredient. */
const COMPANY: Readonly<Record<string, readonly Garnish[]>> = {
  sweet_drink: [...SNACKS, ...pieces(['dumplings', '#ffb3cb'])],
  hk_cafe: pieces(['butter', '#ffc93c'], ['cookie', '#dba060'], ['cookie', '#f0c060']),
  cafe: pieces(['cookie', '#dba060'], ['beans', '#6b3a20']),
  kissaten: pieces(['dumplings', '#ffb3cb'], ['teaCake', '#f2b8c4'], ['cookie', '#dba060']),
  teahouse: pieces(
    ['teaCake', '#b9cf7c'],
    ['teapot', '#a9583a'],
    ['teaCake', '#f5c4b0'],
    ['peanuts', '#dba868'],
    ['teapot', '#7fa99a'],
    ['teaCake', '#f2dc9a'],
  ),
  cocktail_bar: pieces(['peanuts', '#dba868'], ['cherry', '#c2183a'], ['olives', '#8fae3c']),
  craft_beer: pieces(['pretzel', '#c9702a'], ['peanuts', '#dba868'], ['grainEar', '#e0a53c'], ['hopCone', '#8cbf3c']),
  wine_bar: pieces(['cheese', '#ffcf5a'], ['cork', '#d9a36c'], ['cheese', '#ffe4a0']),
  chinese_tavern: pieces(['peanuts', '#dba868'], ['beans', '#a8683a'], ['redFruits', '#c9303a']),
  izakaya: pieces(['edamame', '#8fbf4a'], ['woodCup', '#dba868'], ['dumplings', '#ffb3cb']),
};

export const companyOf = ({ family }: IconElement): readonly Garnish[] => COMPANY[family] ?? SNACKS;

const LABELS: readonly Color[] = ['#fff4de', '#f5d9a0', '#f2c4c4', '#d8e6c4', '#c9d8ee', '#4a3a5e', '#c9304e'];
const MARKS: readonly Color[] = ['#c9304e', '#d9a045', '#3f7a5a', '#5f6ab5', '#8a5a3a'];

/** The bottle or jar out of which a drink of a bar was poured. */
export function bottleOf({ family, name }: IconElement, face: Color, chance: (what: string) => string): BottleLook {
  const any = <Choice>(choices: readonly Choice[], what: string) => pick(choices, chance(`bottle ${what}`));
  const label = any(LABELS, 'label');
  const cap = any(MARKS, 'cap');
  if (family === 'wine_bar') {
    const pale = brightness(face) > 0.55;
    return {
      shape: any<BottleShape>(/雷司令|冰|贵腐|甜/.test(name) ? ['hock'] : ['wine', 'wine', 'hock'], 'shape'),
      liquid: any(pale ? ['#a8b85a', '#d8c878', '#7fa86a'] : ['#3f2a3a', '#2f4a3a', '#5a2a34'], 'glass'),
      label,
      cap: /起泡|微泡/.test(name) ? '#e8b83c' : cap,
    };
  }
  if (family === 'chinese_tavern') {
    return {
      shape: any<BottleShape>(/白酒|烧酒/.test(name) ? ['flagon', 'jug', 'urn'] : ['urn', 'urn', 'flagon'], 'shape'),
      liquid: any(['#8a4a30', '#5a3428', '#f2ece0', '#b5713c', '#8fb8a8', '#c4d4e6'], 'glaze'),
      label: any(['#d8324e', '#f5d9a0', '#c9304e'], 'label'),
      cap: any(['#d8324e', '#c9304e', '#d9a045'], 'cloth'),
    };
  }
  if (/韩式|烧酒$/.test(name)) {
    return { shape: 'slim', liquid: any(['#4fae6a', '#3f9a8a', '#6fb8d8'], 'glass'), label: '#ffffff', cap };
  }
  return {
    shape: any<BottleShape>(['flagon', 'flagon', 'tall'], 'shape'),
    liquid: any(['#f2ece0', '#5f7a9a', '#8fa88a', '#6a4a3a', '#c9dcea'], 'glaze'),
    label: any(['#3f5a8a', '#ffffff', '#e8a0a8', '#d9a045'], 'label'),
    cap: '#c98b4e',
  };
}
