import { bottle } from '../drink/bottle.ts';
import { share } from '../looks/pick.ts';
import { type Color, fromHsl } from '../svg/color.ts';
import { at, large, seal, together } from './arrange.ts';
import { jar } from './containers.ts';
import { powder } from './heaps.ts';
import type { Picture } from './Picture.ts';
import { TOOLS } from './tools.ts';

/** A modest picture for an element that has none of its own yet. */
export function standIn({ id, category }: { id: string; category: string }): Picture {
  const color: Color = fromHsl(share(id) * 360, 0.55, 0.6);
  switch (category) {
    case 'seasoning':
      return powder(color);
    case 'method':
      return together(at(TOOLS.bar_spoon!, 56, 58, 0.9), large(seal(color), 2.2, 94, 90));
    case 'flavor':
      return bottle({ shape: 'round', liquid: color, mark: seal(color) });
    default:
      return jar({ content: color, mark: seal(color) });
  }
}
