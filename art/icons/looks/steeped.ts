import type { DrinkLook } from '../drink/DrinkLook.ts';
import { place } from '../svg/shapes.ts';
import { THINGS } from '../things/things.ts';

/** Fruit or roots lie in a jar of liquor until it tastes of them; only what else is in it stands beside the jar. */
export function steeped(id: string, look: DrinkLook): DrinkLook {
  const { picture } = THINGS[id]!;
  const [namesake, besides] = [look.namesake, look.besides].filter((other) => other && other !== picture);
  return { ...look, pot: 'steepJar', inside: (sketch) => place(picture(sketch), -32, -36, 0.52), namesake, besides };
}
