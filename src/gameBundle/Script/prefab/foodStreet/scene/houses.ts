import type { GameNode, Point, Sprite } from '@engine';
import { drawings, emptyPicture, type PicturePlace } from '@loader/kit';

const PICTURE = { width: 460, height: 400, anchorY: 0.2 };
/** From the signboard's middle down to the doorstep, on which a house's picture is anchored. */
const DOORSTEP = 150;

/** Each look of a house is a file of its own: a street needs only half of them. An open one brings its lights along. */
export function housePicture(shopId: string, frame: 'open' | 'closed' | 'lights'): PicturePlace {
  return { ...drawings.street(`houses/${shopId}_${frame === 'closed' ? 'closed' : 'open'}`), frame };
}

/** A sprite that lies where the house of that signboard stands. */
export function houseSprite(parent: GameNode, name: string, signboard: Point): Sprite {
  const sprite = emptyPicture(parent, { name, ...PICTURE, x: signboard.x, y: signboard.y - DOORSTEP });
  sprite.fit = 'stretch';
  return sprite;
}
