import { baseOf } from './baseOf.ts';
import type { IconElement } from './essence.ts';
import type { House } from './House.ts';
import { beer } from './houses/beer.ts';
import { cocktail } from './houses/cocktail.ts';
import { coffee } from './houses/coffee.ts';
import { hongKong } from './houses/hongKong.ts';
import { izakaya } from './houses/izakaya.ts';
import { juice } from './houses/juice.ts';
import { kissaten } from './houses/kissaten.ts';
import { liquor } from './houses/liquor.ts';
import { milkTea } from './houses/milkTea.ts';
import { nanyang } from './houses/nanyang.ts';
import { newTea } from './houses/newTea.ts';
import { soda } from './houses/soda.ts';
import { sweet } from './houses/sweet.ts';
import { tea } from './houses/tea.ts';
import { wine } from './houses/wine.ts';
import { world } from './houses/world.ts';

/** By the name of a theme's source file. */
const HOUSES: Readonly<Record<string, House>> = {
  cafe: coffee,
  chinese_tavern: liquor,
  cocktail_bar: cocktail,
  craft_beer: beer,
  hk_cafe: hongKong,
  izakaya,
  juice_bar: juice,
  kissaten,
  milk_tea: milkTea,
  nanyang,
  new_chinese_tea: newTea,
  soda_shop: soda,
  sweet_drink: sweet,
  teahouse: tea,
  wine_bar: wine,
  world_drink: world,
};

/**
 * Bars and shops that live of one kind of drink serve any other as the house does that lives of it: no juice comes in a
 * sake flask. Kitchens of a region know all kinds.
 */
const SPECIALISTS: Readonly<Record<string, string>> = {
  beer: 'craft_beer',
  chinese_liquor: 'chinese_tavern',
  coffee: 'cafe',
  dessert_drink: 'sweet_drink',
  fruit: 'juice_bar',
  milk_tea: 'milk_tea',
  sake_soju: 'izakaya',
  soda: 'soda_shop',
  spirits: 'cocktail_bar',
  tea: 'teahouse',
  wine: 'wine_bar',
};

/** For a theme that has no rules of its own yet. */
const PLAIN_HOUSE: House = {
  usual: /^(milk|sugar)$/,
  serve: ({ parts }, look) => ({ ...look, sign: baseOf(parts)?.sign }),
};

export function houseOf({ family, tags }: IconElement): House {
  const isSpecialist = Object.values(SPECIALISTS).includes(family);
  return HOUSES[(isSpecialist && SPECIALISTS[tags?.domain ?? '']) || family] ?? PLAIN_HOUSE;
}
