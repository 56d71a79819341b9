import { buildWorld } from '../../content/generator/buildWorld.ts';
import { readSources } from '../../content/generator/readSources.ts';
import { drawIcons } from './drawIcons.ts';
import { type Box, visibleBox } from './visibleBox.ts';

export interface DrawnIcon {
  id: string;
  svg: string;
  visible: Box;
}

/** Draws the icons of some families, as a job for another thread. */
export default function drawFamilies(families: readonly string[]): DrawnIcon[] {
  const { world } = buildWorld(readSources());
  return families.flatMap((family) =>
    [...drawIcons(family, world.byId)].map(([id, svg]) => ({ id, svg, visible: visibleBox(svg, 128) })),
  );
}
