import { beforeAll, expect, test } from 'vitest';
import { buildWorld } from '../../content/generator/buildWorld.ts';
import { readSources } from '../../content/generator/readSources.ts';
import { inParallel } from '../parallel/inParallel.ts';
import type { DrawnIcon } from './drawFamilies.ts';
import { failurePictures } from './failures.ts';
import { CARDS, contrast, difference, glance, outline, outlineDifference } from './likeness.ts';
import { Essences, isOfBar } from './looks/essence.ts';
import { lookOf } from './looks/lookOf.ts';
import { brightness } from './svg/color.ts';
import { THINGS } from './things/things.ts';
import { unknownIcon } from './unknown.ts';
import { visibleBox } from './visibleBox.ts';

const { world } = buildWorld(readSources());
const icons = new Map<string, DrawnIcon>();

beforeAll(async () => {
  const families = [...new Set(world.elements.map((element) => element.family))];
  const things = families.filter((family) => world.dishes.every((dish) => dish.family !== family));
  const jobs = [things, ...families.filter((family) => !things.includes(family)).map((family) => [family])];
  const drawn = await inParallel<string[], DrawnIcon[]>(new URL('drawFamilies.ts', import.meta.url), jobs);
  for (const icon of drawn.flat()) icons.set(icon.id, icon);
});

/** What keeps an svg text from being drawn as meant. */
function faultsOf(svg: string): string[] {
  const faults: string[] = [];
  if (/NaN|undefined|Infinity/.test(svg)) faults.push('holds a number that is none');
  if (/<filter|<image|<text/.test(svg)) faults.push('holds what is slow or missing on some devices');
  const ids = [...svg.matchAll(/ id='([^']+)'/g)].map(([, id]) => id!);
  if (new Set(ids).size < ids.length) faults.push('defines a name twice');
  for (const [, name] of svg.matchAll(/(?:url\(|href=')#([^)']+)/g)) {
    if (!ids.includes(name!)) faults.push(`uses ${name}, which is not defined`);
  }
  if (svg.length > 26_000) faults.push(`is ${svg.length} bytes long`);
  return faults;
}

test('every element has an icon that can be drawn and fills its card', () => {
  const faults: string[] = [];
  for (const { id, category } of world.elements) {
    const icon = icons.get(id);
    if (!icon) {
      faults.push(`${id} has no icon`);
      continue;
    }
    if (category !== 'dish' && !THINGS[id]) faults.push(`${id} has no picture of its own in art/icons/things`);
    faults.push(...faultsOf(icon.svg).map((fault) => `${id} ${fault}`));
    const [x, y, width, height] = icon.visible;
    if (Math.max(width, height) < 64) faults.push(`${id} is only ${width} x ${height} large`);
    if (x === 0 || y === 0 || x + width === 128 || y + height === 128) faults.push(`${id} is cut off at an edge`);
  }
  expect(faults).toEqual([]);
});

test('drinks of one theme can be told apart at a glance', () => {
  const alike: string[] = [];
  for (const theme of world.themes) {
    const views = world.dishes
      .filter((dish) => dish.family === theme.tag)
      .map(({ id }) => ({ id, view: glance(icons.get(id)!.svg) }));
    for (const [i, one] of views.entries()) {
      for (const other of views.slice(i + 1)) {
        if (difference(one.view, other.view) < 2.5) alike.push(`${one.id} looks like ${other.id}`);
      }
    }
  }
  expect(alike).toEqual([]);
});

test('nothing is white on white', () => {
  const faint = world.elements.filter(({ id, category }) => contrast(icons.get(id)!.svg, CARDS[category]!) < 0.2);
  expect(faint.map(({ id }) => id)).toEqual([]);
});

test('early goods for sale differ in outline, which is all that the drawer shows of them', () => {
  const goods = world.elements
    .filter(({ price, tier }) => price > 0 && tier <= 5)
    .map(({ id }) => ({ id, shape: outline(icons.get(id)!.svg, icons.get(id)!.visible) }));
  const alike = goods.flatMap((one, i) =>
    goods
      .slice(i + 1)
      .filter((other) => outlineDifference(one.shape, other.shape) < 0.1)
      .map((other) => `${one.id} looks like ${other.id}`),
  );
  expect(alike).toEqual([]);
});

test('a drink shows what its name says', () => {
  const essences = new Essences(world.byId);
  const look = (id: string) => lookOf(world.byId.get(id)!, essences);
  const withoutIce = ['orange_juice', 'cola', 'mung_bean_soup', 'yum_cha_chrysanthemum'];
  expect(withoutIce.filter((id) => look(id).ice)).toEqual([]);
  const iced = world.dishes.filter((dish) => /^冰(?![糖淇])/.test(dish.name) && !isOfBar(dish));
  expect(iced.filter(({ id }) => !look(id).ice).map(({ id }) => id)).toEqual([]);
  // Beans are seen in a soup, but not once they are ground.
  expect(['mung_bean_soup', 'mung_bean_slush', 'soy_milk'].map((id) => look(id).sunk?.length)).toEqual([1, 0, 0]);
  // What cannot be seen in a drink stands beside it, also when it came with the drink that this one is made from.
  expect(look('honey_milk_tea').namesake).toBe(THINGS.honey!.picture);
  expect(look('osmanthus_plum_soup').namesake).toBe(THINGS.dark_plum!.picture);
  expect(look('strawberry_juice').namesake).toBeUndefined();
  expect(look('macadamia_macchiato').head?.sauce).toBeDefined();
});

test('a drink shows what it is made of', () => {
  // A base drink hands its colour and its pearls on to what is made with it.
  expect(icons.get('pearl_milk_tea')!.svg).toContain('#4f2c24');
  expect(icons.get('taro_pearl_milk_tea')!.svg).toContain('#4f2c24');
  expect(icons.get('milk_tea')!.svg).not.toContain('#4f2c24');
});

test('a drink shows how it was made', () => {
  const essences = new Essences(world.byId);
  const look = (id: string) => lookOf(world.byId.get(id)!, essences);
  expect(look('barrel_old_fashioned').beside?.kind).toBe('barrel');
  expect(look('smoked_manhattan').garnishes?.map(({ kind }) => kind)).toContain('smoke');
  expect(look('ice_ball_umeshu').ice).toBe('ball');
  expect(look('lava_paloma').crust).toBe(THINGS.lava_salt!.crust);
  // Tomato juice is red until it has dripped through a cloth.
  expect(brightness(look('bloody_mary').liquid[0]!)).toBeLessThan(0.5);
  expect(brightness(look('clear_mary').liquid[0]!)).toBeGreaterThan(0.8);
  // Only what was heated steams.
  expect([look('warm_sake').steam, look('cold_sake').steam]).toEqual([true, false]);
});

test('failed drinks and the unknown drink can be drawn', () => {
  const pictures = [...failurePictures().values(), unknownIcon()];
  expect(pictures).toHaveLength(10);
  expect(pictures.flatMap(faultsOf)).toEqual([]);
  for (const svg of pictures) expect(visibleBox(svg, 128)[3]).toBeGreaterThan(40);
});
