import { readFileSync } from 'node:fs';
import { buildWorld } from '../../content/generator/buildWorld.ts';
import { readSources } from '../../content/generator/readSources.ts';
import { ICON_PACKAGES, iconPackageOf } from '../../content/generator/tables/iconPackages.ts';
import type { World } from '../../content/generator/World.ts';
import { foodStreetSynergies } from '../../content/rules/foodStreetSynergies.ts';
import { BundleWriter } from '../../tools/bundles/BundleWriter.ts';
import type { BuildStep } from '../../tools/bundles/cachedStep.ts';
import { inParallel } from '../parallel/inParallel.ts';
import type { DrawnIcon } from './drawFamilies.ts';
import { FAILURE_SIZE, failurePictures } from './failures.ts';
import { pairIcon } from './pairIcon.ts';
import { unknownIcon } from './unknown.ts';
import { visibleBox } from './visibleBox.ts';

/** Loads like the others but holds nothing yet. */
const SPARE_BUNDLE = 'itemIconsPost4';
/** Shown for drinks that aren't revealed. */
const UNKNOWN = 'unlocked2';
const ICON_SIZE: [number, number] = [128, 128];

/** The icons of one bundle. */
interface Shelf {
  bundle: string;
  folder: string;
  icons: readonly DrawnIcon[];
  size: [number, number];
}

/** Draws the icons of all elements, the shops' pairs and the failed drinks. */
export const iconsStep: BuildStep = {
  name: 'icons',
  inputs: [
    'art/icons',
    'art/parallel',
    'art/ui/atlas/compress.ts',
    'art/ui/svg/png.ts',
    'content/elements',
    'content/dishes',
    'content/generator',
    'content/rules/foodStreetSynergies.ts',
    'content/rules/table.ts',
    'tools/bundles/BundleWriter.ts',
  ],
  outputs: [
    ...ICON_PACKAGES.map(({ bundle }) => bundle),
    SPARE_BUNDLE,
    'foodStreetShopBundle',
    'mergeFailureBundle',
  ].map((bundle) => `.build/public/bundles/${bundle}/icons.part.json`),
  async run() {
    const { world } = buildWorld(readSources());
    const bundles = new Map<string, DrawnIcon[]>(ICON_PACKAGES.map(({ bundle }) => [bundle, []]));
    const icons = await drawAll(world);
    for (const icon of icons) {
      bundles.get(iconPackageOf(world.byId.get(icon.id)!.tier).bundle)!.push(icon);
    }
    bundles.get(ICON_PACKAGES[0]!.bundle)!.push(drawn(UNKNOWN, unknownIcon(), 128));
    const failures = [...failurePictures()].map(([key, svg]) => drawn(key, svg, FAILURE_SIZE[0]));
    await writeShelves([
      ...[...bundles].map(([bundle, members]) => ({ bundle, folder: '', icons: members, size: ICON_SIZE })),
      { bundle: SPARE_BUNDLE, folder: '', icons: [], size: ICON_SIZE },
      { bundle: 'foodStreetShopBundle', folder: 'synergy/', icons: drawSynergies(icons), size: ICON_SIZE },
      { bundle: 'mergeFailureBundle', folder: 'outputs/', icons: failures, size: FAILURE_SIZE },
    ]);
  },
};

/** Ingredients and tools share large pictures that take a while to load, so one thread draws them all. */
async function drawAll({ elements }: World): Promise<DrawnIcon[]> {
  const familiesOf = (dishes: boolean) => [
    ...new Set(elements.filter(({ category }) => (category === 'dish') === dishes).map(({ family }) => family)),
  ];
  const jobs = [familiesOf(false), ...familiesOf(true).map((family) => [family])];
  return (await inParallel<string[], DrawnIcon[]>(new URL('drawFamilies.ts', import.meta.url), jobs)).flat();
}

function drawSynergies(icons: readonly DrawnIcon[]): DrawnIcon[] {
  const svgOf = new Map(icons.map(({ id, svg }) => [id, svg]));
  return foodStreetSynergies.map((pair) =>
    drawn(pair.icon_asset, pairIcon(svgOf.get(pair.dish_a_id)!, svgOf.get(pair.dish_b_id)!), 128),
  );
}

const LICENSE = readFileSync(new URL('things/emoji-license.txt', import.meta.url));

const drawn = (id: string, svg: string, width: number): DrawnIcon => ({ id, svg, visible: visibleBox(svg, width) });

async function writeShelves(shelves: readonly Shelf[]): Promise<void> {
  const jobs = shelves.flatMap(({ icons, size }) => icons.map(({ svg }) => ({ svg, width: size[0] })));
  const files = await inParallel<(typeof jobs)[number], Uint8Array>(new URL('paintIcon.ts', import.meta.url), jobs);
  for (const shelf of shelves) writeShelf(shelf, files.splice(0, shelf.icons.length));
}

/** Each icon is a small file of its own. The drawings, for the rare large view, lie together in one. */
function writeShelf({ bundle, folder, icons, size }: Shelf, files: readonly Uint8Array[]): void {
  const writer = new BundleWriter(bundle, 'icons');
  if (icons.length > 0) {
    writer.file('emoji-license.txt', LICENSE);
    const drawings = writer.pack('drawings', Object.fromEntries(icons.map(({ id, svg }) => [folder + id, svg])));
    for (const [index, { id, visible }] of icons.entries()) {
      const file = writer.file(`${id}.webp`, files[index]!);
      writer.add(folder + id, { kind: 'spriteFrame', file, drawings, size, trim: visible });
    }
  }
  writer.finish();
}
