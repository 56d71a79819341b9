import { Sketch } from './svg/Sketch.ts';
import { place } from './svg/shapes.ts';

const TILT = 9;
const SCALE = 0.36;
/** Where a drink stands in its own picture, which is 256 wide. */
const FOOT = [128, 228] as const;

/** Two drinks' icons side by side in a box of 128, leaning away from each other. */
export function pairIcon(left: string, right: string): string {
  const sketch = new Sketch();
  const onItsFoot = (svg: string) => place(sketch.embed(svg.replaceAll("'", '"')), -FOOT[0], -FOOT[1]);
  return sketch.finish(place(onItsFoot(left), 47, 108, SCALE, -TILT) + place(onItsFoot(right), 81, 112, SCALE, TILT));
}
