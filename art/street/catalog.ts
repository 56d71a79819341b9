import { foodStreetShopLevelAssets, foodStreetShops } from '../../content/rules/foodStreet.ts';
import { people } from '../bar/people/people.ts';
import type { Catalog } from '../catalog/Catalog.ts';
import { type Frame, type Frames, underFolder } from '../ui/Frame.ts';
import { closedHouse, openHouse } from './houses.ts';
import { streetIcons } from './icons.ts';
import { interior } from './interior/interior.ts';
import type { ShopLevel } from './interior/Theme.ts';
import { houseLights, nightSky, streetLights } from './nightLights.ts';
import { SHOP_TAGS, type ShopTag } from './places.ts';
import { signboards } from './signboards.ts';
import { street } from './street.ts';
import { streetFigures } from './streetFigures.ts';

const byShop = (draw: (tag: ShopTag) => Frame): Frames => Object.fromEntries(SHOP_TAGS.map((tag) => [tag, draw(tag)]));

/** Named as the table of the shops' levels names them. */
const interiors: Frames = Object.fromEntries(
  foodStreetShopLevelAssets.map(({ shop_id, shop_level, interior_asset }) => {
    const tag = foodStreetShops.find((shop) => shop.shop_id === shop_id)!.business_tag as ShopTag;
    return [interior_asset, interior(tag, shop_level as ShopLevel, people)];
  }),
);

export const catalog: Catalog = {
  gameBundle: {
    atlases: {
      'ui/foodStreet/openHouses': byShop(openHouse),
      'ui/foodStreet/closedHouses': byShop(closedHouse),
      'ui/foodStreet/houseLights': byShop(houseLights),
      'ui/foodStreet/crowd': streetFigures(people),
      'ui/foodStreet/signboards': signboards,
    },
    pictures: underFolder('ui/foodStreet', {
      street,
      street_lights: streetLights,
      night_sky: nightSky,
      ...streetIcons,
    }),
  },
  foodStreetShopBundle: { pictures: underFolder('shopIllustrations', interiors) },
};
