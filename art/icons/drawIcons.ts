import { finishIcon } from './finishIcon.ts';
import { drawDrinks } from './looks/drawDrinks.ts';
import { Essences, type IconElement, type IconWorld } from './looks/essence.ts';
import { Sketch } from './svg/Sketch.ts';
import { standIn } from './things/standIn.ts';
import { THINGS } from './things/things.ts';

/**
 * The icons of one family of elements (a source file of `content`) as svg texts. Drinks are composed of what the world
 * says about them; everything else has its picture in `things`.
 */
export function drawIcons(family: string, world: IconWorld): Map<string, string> {
  const members = [...world.values()].filter((element) => element.family === family);
  const drinks = members.filter((element) => element.category === 'dish');
  return new Map([
    ...members
      .filter((element) => element.category !== 'dish')
      .map((element) => [element.id, drawThing(element)] as const),
    ...drawDrinks(drinks, new Essences(world)),
  ]);
}

function drawThing(element: IconElement): string {
  const sketch = new Sketch();
  return finishIcon(sketch, (THINGS[element.id]?.picture ?? standIn(element))(sketch));
}
