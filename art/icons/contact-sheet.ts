import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { Resvg } from '@resvg/resvg-js';
import { buildWorld } from '../../content/generator/buildWorld.ts';
import { readSources } from '../../content/generator/readSources.ts';
import { buildDir } from '../../tools/bundles/paths.ts';
import { drawIcons } from './drawIcons.ts';
import { share } from './looks/pick.ts';

/**
 * Shows icons side by side, as large as on the cards of the game:
 *   npx tsx art/icons/contact-sheet.ts [--count 200] [--theme cafe] [--size 98] [--seed 1]
 * `theme` is the name of a source file in content/; without it the icons are drawn by lot.
 */
const { values } = parseArgs({
  options: { count: { type: 'string' }, theme: { type: 'string' }, size: { type: 'string' }, seed: { type: 'string' } },
});
const CARDS: Record<string, string> = {
  ingredient: '#DEFCEC',
  seasoning: '#EEE9FE',
  method: '#DCF1FD',
  flavor: '#FFE9DC',
  dish: '#FDE2EC',
};

const { world } = buildWorld(readSources());
const lot = (id: string) => share(`${id} ${values.seed ?? 1}`);
const chosen = values.theme
  ? world.elements.filter((element) => element.family === values.theme)
  : [...world.elements].sort((a, b) => lot(a.id) - lot(b.id)).slice(0, Number(values.count ?? 200));

const icons = new Map(
  [...new Set(chosen.map(({ family }) => family))].flatMap((family) => [...drawIcons(family, world.byId)]),
);
const icon = Number(values.size ?? 98);
const [width, height] = [icon + 14, icon + 28];
const columns = Math.max(1, Math.floor(1900 / width));
const cards = chosen.map((element, i) => {
  const [x, y] = [(i % columns) * width, Math.floor(i / columns) * height];
  const picture = icons
    .get(element.id)!
    .replace("width='256' height='256'", `x='${x + 7}' y='${y + 4}' width='${icon}' height='${icon}'`)
    .replace(/(id='|url\(#|href='#)/g, `$1n${i}`);
  const name = `<text x='${x + width / 2}' y='${y + height - 9}' font-size='13' fill='#4d2d64' text-anchor='middle'>${element.name}</text>`;
  return `<rect x='${x + 2}' y='${y + 2}' width='${width - 4}' height='${height - 4}' rx='10' fill='${CARDS[element.category]}'/>${picture}${name}`;
});
const sheet = `<svg xmlns='http://www.w3.org/2000/svg' width='${columns * width}' height='${Math.ceil(chosen.length / columns) * height}'><rect width='100%' height='100%' fill='#f8dcc2'/>${cards.join('')}</svg>`;

const file = join(buildDir, `contact-sheet${values.theme ? `-${values.theme}` : ''}.png`);
mkdirSync(buildDir, { recursive: true });
writeFileSync(file, new Resvg(sheet, { font: { loadSystemFonts: true } }).render().asPng());
console.log(`${chosen.length} icons: ${file}`);
