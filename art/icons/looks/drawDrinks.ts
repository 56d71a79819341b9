import { sketchDrink } from '../drink/drawDrink.ts';
import { finishIcon } from '../finishIcon.ts';
import { difference, type Glance, glance } from '../likeness.ts';
import { Sketch } from '../svg/Sketch.ts';
import type { Essences, IconElement } from './essence.ts';
import { lookOf } from './lookOf.ts';

const VARIANTS = 24;
/** Less than this, and two icons are hard to tell apart at a glance. */
const LEAST_DIFFERENCE = 5;

interface Attempt {
  sketch: Sketch;
  body: string;
  view: Glance;
  /** Difference to the drink that looks most like it. */
  apart: number;
}

/** Draws drinks that stand side by side; one that comes out like an earlier one gets another cup, straw or sleeve. */
export function drawDrinks(drinks: readonly IconElement[], essences: Essences): Map<string, string> {
  const icons = new Map<string, string>();
  const seen: Glance[] = [];
  for (const drink of drinks) {
    let best: Attempt | undefined;
    for (let variant = 0; variant < VARIANTS && (best?.apart ?? 0) < LEAST_DIFFERENCE; variant++) {
      const sketch = new Sketch();
      const body = sketchDrink(sketch, lookOf(drink, essences, variant));
      const view = glance(sketch.finish(body));
      const apart = seen.reduce((least, other) => Math.min(least, difference(view, other)), Number.POSITIVE_INFINITY);
      if (!best || apart > best.apart) best = { sketch, body, view, apart };
    }
    icons.set(drink.id, finishIcon(best!.sketch, best!.body));
    seen.push(best!.view);
  }
  return icons;
}
