import { Sketch } from './svg/Sketch.ts';
import { path } from './svg/shapes.ts';

/**
 * Stands for a drink that isn't revealed yet: a take-away cup with a question mark cut out, which stays readable when
 * the game tints the whole picture black.
 */
export function unknownIcon(): string {
  const sketch = new Sketch();
  const cup =
    'M28 26Q28 20 34 20H94Q100 20 100 26V33Q100 37 96 37H94L86 104Q85 112 77 112H51Q43 112 42 104L34 37H32Q28 37 28 33Z';
  const question =
    'M50 62Q50 47 64.5 47Q79 47 79 60Q79 68 73 72Q69 75 69 80H59Q59 71 64 67Q68.5 64 68.5 60.5Q68.5 56 64.5 56Q60.5 56 60.5 62ZM58.5 86H69.5V96H58.5Z';
  return sketch.finish(path(cup + question, sketch.linear(['#b9a9d4', '#8a78ad'], 'diagonal'), "fill-rule='evenodd'"));
}
