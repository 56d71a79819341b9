/*
 * Records drawing calls as a list of plain commands and paints nothing itself. Shape calls pass
 * through `beginWith`, which separates a new path from one already painted; the rest go straight
 * to `record`. Both end in `propertyChanged`, which marks the node's content to be drawn. Styles
 * are read at the moment of `fill` or `stroke`, so they have to be set before those calls.
 */
import type { Color } from '../geometry';
import { DrawingComponent } from './DrawingComponent';

/** Angles in degrees, counter-clockwise from the right; y points up. */
export type PathCommand =
  | { op: 'move'; x: number; y: number }
  | { op: 'line'; x: number; y: number }
  | { op: 'quadratic'; cx: number; cy: number; x: number; y: number }
  | { op: 'arc'; cx: number; cy: number; radius: number; start: number; end: number; counterClockwise: boolean }
  | { op: 'close' }
  | { op: 'rect'; x: number; y: number; width: number; height: number }
  | { op: 'roundRect'; x: number; y: number; width: number; height: number; radius: number }
  | { op: 'ellipse'; cx: number; cy: number; rx: number; ry: number };

export type GraphicsCommand =
  /** Forget the path. */
  | { op: 'begin' }
  | PathCommand
  /** alpha 0..255 */
  | { op: 'fill'; color: Color; alpha: number }
  | {
      op: 'stroke';
      color: Color;
      alpha: number;
      width: number;
      cap: 'butt' | 'round';
      join: 'miter' | 'round';
    };

/**
 * Shapes in the node's own space. They are kept until `clear`, so a drawn shape can be moved, scaled and faded for
 * little. Fill and stroke keep the path; the next `moveTo` or shape after them begins a new one.
 */
export class Graphics extends DrawingComponent {
  static override readonly unique = true;

  /**
   * Plain fields: setting one marks nothing as changed and leaves the commands already recorded as
   * they are.
   */
  lineWidth = 1;
  strokeColor: Color = '#000000';
  strokeAlpha = 255;
  fillColor: Color = '#FFFFFF';
  fillAlpha = 255;
  lineCap: 'butt' | 'round' = 'butt';
  lineJoin: 'miter' | 'round' = 'miter';

  /**
   * `clear` puts a new array here, so a list taken from `commands` earlier keeps its old content.
   */
  private recorded: GraphicsCommand[] = [];
  /**
   * True from a fill or stroke until the next path begins.
   */
  private painted = false;

  get commands(): readonly GraphicsCommand[] {
    return this.recorded;
  }

  moveTo(x: number, y: number): this {
    return this.beginWith({ op: 'move', x, y });
  }

  /**
   * Does not pass through `beginWith`: after a fill it lengthens the kept path.
   */
  lineTo(x: number, y: number): this {
    return this.record({ op: 'line', x, y });
  }

  quadraticCurveTo(cx: number, cy: number, x: number, y: number): this {
    return this.record({ op: 'quadratic', cx, cy, x, y });
  }

  arc(cx: number, cy: number, radius: number, startDeg: number, endDeg: number, counterClockwise = true): this {
    return this.beginWith({ op: 'arc', cx, cy, radius, start: startDeg, end: endDeg, counterClockwise });
  }

  close(): this {
    return this.record({ op: 'close' });
  }

  rect(x: number, y: number, width: number, height: number): this {
    return this.beginWith({ op: 'rect', x, y, width, height });
  }

  roundRect(x: number, y: number, width: number, height: number, radius: number): this {
    return this.beginWith({ op: 'roundRect', x, y, width, height, radius });
  }

  circle(cx: number, cy: number, radius: number): this {
    return this.ellipse(cx, cy, radius, radius);
  }

  ellipse(cx: number, cy: number, rx: number, ry: number): this {
    return this.beginWith({ op: 'ellipse', cx, cy, rx, ry });
  }

  /**
   * The path stays for a following `stroke`. Calling rect, fill, stroke, rect records rect, fill,
   * stroke, begin, rect.
   */
  fill(): this {
    this.painted = true;
    return this.record({ op: 'fill', color: this.fillColor, alpha: this.fillAlpha });
  }

  stroke(): this {
    this.painted = true;
    return this.record({
      op: 'stroke',
      color: this.strokeColor,
      alpha: this.strokeAlpha,
      width: this.lineWidth,
      cap: this.lineCap,
      join: this.lineJoin,
    });
  }

  /**
   * Styles keep their values. With `painted` reset, the first new shape gets no 'begin' before it.
   */
  clear(): this {
    this.recorded = [];
    this.painted = false;
    this.propertyChanged();
    return this;
  }

  /**
   * 'begin' is pushed directly, because the `record` that follows reports the change for both
   * commands.
   */
  private beginWith(command: PathCommand): this {
    if (this.painted) this.recorded.push({ op: 'begin' });
    this.painted = false;
    return this.record(command);
  }

  private record(command: GraphicsCommand): this {
    this.recorded.push(command);
    this.propertyChanged();
    return this;
  }
}
