import { expect, it } from 'vitest';
import { culinaryEffects } from '../../content/rules/culinaryEffects.ts';
import { culinaryEncounters } from '../../content/rules/culinaryEncounters.ts';
import { foodStreetProjects, foodStreetShopLevels } from '../../content/rules/foodStreet.ts';
import { catalog as bar } from '../bar/catalog.ts';
import { catalog as street } from '../street/catalog.ts';

const encounters = bar.culinaryEncounterBundle!.pictures!;
const { pictures, atlases } = street.gameBundle!;

it.each([
  ['encounters', encounters, culinaryEncounters.map((row) => `illustrations/${row.art_key}`)],
  ['effects', encounters, culinaryEffects.map((row) => `icons/effect_${row.effect_type}`)],
  ['projects', pictures!, foodStreetProjects.map((row) => `ui/foodStreet/${row.icon}`)],
  ['shop levels', atlases!['ui/foodStreet/signboards']!, foodStreetShopLevels.map((row) => row.signboard_frame_asset)],
])('draws every picture that the table of %s names', (_table, drawn, named) => {
  expect(named.filter((name) => !(name in drawn))).toEqual([]);
});
