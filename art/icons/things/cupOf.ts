import type { DrinkLook } from '../drink/DrinkLook.ts';
import { sketchDrink } from '../drink/drawDrink.ts';
import type { Picture } from './Picture.ts';

/** A drink that serves as an ingredient or as a sign. */
export const cupOf =
  (look: DrinkLook): Picture =>
  (sketch) =>
    sketchDrink(sketch, look);
