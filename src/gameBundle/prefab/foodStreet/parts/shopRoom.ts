import type { GameNode, NodeOptions } from '@engine';
import { emptyPicture, picture } from '@loader/kit';
import { ShopRoom } from '../../../Script/prefab/foodStreet/shop/ShopRoom';

const ROOM = { width: 900, height: 480 };
const RIM = 6;

/** A shop's room in a white rim; `width` is that of the picture. */
export function shopRoom(parent: GameNode, options: NodeOptions & { name: string }): ShopRoom {
  const { width = ROOM.width } = options;
  const height = (width * ROOM.height) / ROOM.width;
  const rim = picture(parent, 'tile', { ...options, width: width + 2 * RIM, height: height + 2 * RIM }).node;
  return rim.addComponent(ShopRoom, { picture: emptyPicture(rim, { name: 'Room', width, height }) });
}
