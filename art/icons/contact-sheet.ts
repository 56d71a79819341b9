import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { Resvg } from '@resvg/resvg-js';
import { buildWorld } from '../../content/generator/buildWorld.ts';
import { readSources } from '../../content/generator/readSources.ts';
import type { WorldElement } from '../../content/generator/World.ts';
import { buildDir } from '../../tools/bundles/paths.ts';
import { SourceFont } from '../fonts/SourceFont.ts';
import { drawIcons } from './drawIcons.ts';
import { CARDS } from './likeness.ts';
import { share } from './looks/pick.ts';

/**
 * Shows icons side by side, as large as on the cards of the game:
 *   npx tsx art/icons/contact-sheet.ts [--size 86] [--unnamed]
 *     [--ids milk,latte | --theme cafe | --drinks 1-120 | --goods 1-120 | --count 200 --seed 1]
 * `theme` is the name of a source file in content/. `drinks` and `goods` count in the order in which players meet them;
 * goods are shown a second time as the drawer shows them before they are bought. Else the icons are drawn by lot.
 * `unnamed` covers the names with numbers, to try whether one still knows what is what; the names are printed.
 */
const text = { type: 'string' } as const;
const { values } = parseArgs({
  options: {
    count: text,
    theme: text,
    ids: text,
    drinks: text,
    goods: text,
    size: text,
    seed: text,
    unnamed: { type: 'boolean' },
  },
});
const LOCKED_CARD = '#F1EEF5';
const OUTLINE = `<filter id='outline'><feColorMatrix values='0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 ${160 / 255} 0'/></filter>`;

const { world } = buildWorld(readSources());
const lot = (id: string) => share(`${id} ${values.seed ?? 1}`);
const chosen = choose();

function choose(): readonly WorldElement[] {
  const stretch = (elements: readonly WorldElement[], range: string) => {
    const [first = 1, last] = range.split('-').map(Number);
    return elements.slice(first - 1, last);
  };
  if (values.ids) return values.ids.split(',').map((id) => world.byId.get(id)!);
  if (values.theme) return world.elements.filter((element) => element.family === values.theme);
  if (values.drinks) return stretch(world.dishes, values.drinks);
  const goods = world.elements.filter((element) => element.price);
  if (values.goods) return stretch(goods, values.goods).flatMap((good) => [good, good]);
  return [...world.elements].sort((a, b) => lot(a.id) - lot(b.id)).slice(0, Number(values.count ?? 200));
}

const icons = new Map(
  [...new Set(chosen.map(({ family }) => family))].flatMap((family) => [...drawIcons(family, world.byId)]),
);
const icon = Number(values.size ?? 86);
const [width, height] = [icon + 14, icon + 28];
const columns = Math.max(1, 2 * Math.floor(700 / width));
const cards = chosen.map((element, i) => {
  const [x, y] = [(i % columns) * width, Math.floor(i / columns) * height];
  const picture = icons
    .get(element.id)!
    .replace("width='256' height='256'", `x='${x + 7}' y='${y + 4}' width='${icon}' height='${icon}'`)
    .replace(/(id='|url\(#|href='#)/g, `$1n${i}`);
  const name = `<text x='${x + width / 2}' y='${y + height - 9}' font-size='${Math.min(15, width / 6.2)}' fill='#4d2d64' text-anchor='middle'>${values.unnamed ? i + 1 : element.name}</text>`;
  const isForSale = values.goods && i % 2 === 1;
  return `<rect x='${x + 2}' y='${y + 2}' width='${width - 4}' height='${height - 4}' rx='10' fill='${isForSale ? LOCKED_CARD : CARDS[element.category]}'/>${isForSale ? `<g filter='url(#outline)'>${picture}</g>` : picture}${name}`;
});
const sheet = `<svg xmlns='http://www.w3.org/2000/svg' width='${columns * width}' height='${Math.ceil(chosen.length / columns) * height}'>${OUTLINE}<rect width='100%' height='100%' fill='#f8dcc2'/>${cards.join('')}</svg>`;

const file = join(
  buildDir,
  `contact-sheet-${values.theme ?? values.drinks ?? values.goods ?? (values.ids ? 'chosen' : 'by-lot')}.png`,
);
mkdirSync(buildDir, { recursive: true });
// Few machines have a font with Chinese characters, so the game's own is taken.
const fontFile = join(buildDir, `contact-sheet-${process.pid}.ttf`);
const names = `0123456789${chosen.map(({ name }) => name).join('')}`;
writeFileSync(fontFile, await new SourceFont('noto-sans-sc', 500).subset('chinese-simplified', names, 'truetype'));
writeFileSync(file, new Resvg(sheet, { font: { loadSystemFonts: false, fontFiles: [fontFile] } }).render().asPng());
rmSync(fontFile);
if (values.unnamed) console.log(chosen.map(({ name }, i) => `${i + 1} ${name}`).join('\n'));
console.log(`${chosen.length} icons: ${file}`);
