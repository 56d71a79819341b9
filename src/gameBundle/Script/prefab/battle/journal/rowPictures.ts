import { bundlePicture, type IconName, label, type PicturePlace, picture, tile, veil } from '@loader/kit';
import { getCatSpritePathForAccessory, perksOf } from '@loader/service/cat/catPerks';
import type { ShopCatState } from '@loader/service/cat/catState';
import { findElement } from '@loader/service/shared/barTables';
import { elementIcon } from '../../commPre/elementIcons';
import type { Journal } from './Journal';
import type { RowParts } from './JournalColumn';

type RowPicture = NonNullable<RowParts['picture']>;

const STAND_SIZE = 232;
const DRINK_ON_STAND = 168;
const TILE_SIZE = 112;

/** A drink on show, with rays behind it; without an id the stand is empty. */
export function drinkOnStand(journal: Journal, elementId: string): RowPicture {
  return {
    size: STAND_SIZE,
    draw(place) {
      picture(place, 'rays', { y: 8, width: STAND_SIZE + 24, height: STAND_SIZE + 24, color: '#FFD766' });
      picture(place, 'pedestal', { y: -80, width: 200, height: 58 });
      if (elementId) elementIcon(place, { elementId, owner: journal.node, size: DRINK_ON_STAND, y: 8 });
    },
  };
}

/** What is not discovered yet shows only its shape, as in the collection. */
export function elementTile(journal: Journal, elementId: string, { isKnown }: { isKnown: boolean }): RowPicture {
  return {
    size: TILE_SIZE,
    draw(place) {
      const { node } = tile(place, {
        name: 'Tile',
        tone: isKnown ? findElement(elementId)?.category : 'locked',
        width: TILE_SIZE,
        height: TILE_SIZE,
      });
      elementIcon(node, { elementId, owner: journal.node, size: TILE_SIZE - 26, look: isKnown ? 'known' : 'shape' });
      if (!isKnown) veil(node);
    },
  };
}

export function drawing(source: PicturePlace, size: number): RowPicture {
  return {
    size,
    draw: (place) => bundlePicture(place, { name: 'Drawing', ...source, width: size, height: size, fit: 'contain' }),
  };
}

/** In the outfit of her level. */
export function catPicture(cat: ShopCatState, size: number): RowPicture {
  return drawing({ path: getCatSpritePathForAccessory(perksOf(cat).accessoryId) }, size);
}

export function kitIcon(icon: IconName, size: number): RowPicture {
  return { size, draw: (place) => picture(place, `icon-${icon}`, { width: size * 0.8, height: size * 0.8 }) };
}

export function emoji(sign: string, size: number, opacity = 255): RowPicture {
  return { size, draw: (place) => label(place, { name: 'Sign', text: sign, size: Math.round(size * 0.75), opacity }) };
}
