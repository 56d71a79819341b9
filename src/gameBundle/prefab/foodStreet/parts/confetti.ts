/*
 * Fills a box with 48 small paper pieces in five repeating colours, invisible at first, and adds
 * the Confetti component once they are in place.
 */
import type { GameNode, NodeOptions } from '@engine';
import { box, picture } from '@loader/kit';
import { Confetti } from '../../../Script/prefab/foodStreet/Confetti';

const COUNT = 48;
const COLORS = ['#FF5C93', '#FFBE36', '#4FCB8B', '#5AB0F0', '#A875F0'];

export function confetti(parent: GameNode, place: NodeOptions): Confetti {
  // The name comes after the spread, so it wins over one in `place`.
  const node = box(parent, { ...place, name: 'confetti' });
  for (let index = 0; index < COUNT; index++) {
    picture(node, 'white', { name: 'piece', width: 22, height: 12, color: COLORS[index % COLORS.length], opacity: 0 });
  }
  return node.addComponent(Confetti);
}
