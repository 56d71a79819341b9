/*
 * Replays drawing commands in order into one mesh. Path commands grow a list of outlines, and fill
 * or stroke sends the whole list so far to a shared builder, so later paint follows earlier paint
 * in the mesh. Painting does not use the list up: a fill followed by a stroke covers the same
 * outlines, and only a begin command empties it.
 */
import type { GraphicsCommand } from '../core/draw/Graphics';
import { packColor, parseColor } from './color';
import { fillOutline } from './fillOutline';
import type { Mesh } from './Mesh';
import { MeshBuilder } from './MeshBuilder';
import { addArc, addQuadratic, type Outline } from './Outline';
import { strokeOutline } from './strokeOutline';

const DEGREE = Math.PI / 180;

/** Turns drawing commands into triangles that look smooth at the given number of device pixels for each unit. */
export function tessellate(commands: readonly GraphicsCommand[], pixels: number): Mesh {
  const builder = new MeshBuilder();
  let outlines: Outline[] = [];
  const current = (): Outline => {
    let last = outlines.at(-1);
    if (!last || last.closed) {
      // After a closed outline the next one starts at that outline's first point: a line after a
      // rect at (10, 20) begins at (10, 20). With no outline yet it begins at the origin.
      last = { points: last ? last.points.slice(0, 2) : [0, 0], closed: false };
      outlines.push(last);
    }
    return last;
  };
  for (const command of commands) {
    switch (command.op) {
      case 'begin':
        outlines = [];
        break;
      case 'fill': {
        const color = packColor(parseColor(command.color), command.alpha / 255);
        for (const outline of outlines) fillOutline(builder, outline, color, pixels);
        break;
      }
      case 'stroke': {
        const color = packColor(parseColor(command.color), command.alpha / 255);
        // The command itself supplies width, cap and join; its textual colour is replaced by the
        // packed one.
        for (const outline of outlines) strokeOutline(builder, outline, { ...command, color }, pixels);
        break;
      }
      case 'move':
        outlines.push({ points: [command.x, command.y], closed: false });
        break;
      case 'line':
        current().points.push(command.x, command.y);
        break;
      case 'quadratic':
        addQuadratic(current().points, command.cx, command.cy, command.x, command.y, pixels);
        break;
      case 'close': {
        const last = outlines.at(-1);
        // Only the flag is set, without repeating the first point. The next line or curve then
        // opens a new outline.
        if (last) last.closed = true;
        break;
      }
      case 'arc': {
        // Like a line, an arc goes on from where an open path ends.
        const last = outlines.at(-1);
        if (last && !last.closed) last.points.push(...arcPoints(command, pixels));
        else outlines.push({ points: arcPoints(command, pixels), closed: false });
        break;
      }
      default:
        // A shape is an outline of its own and never continues an open path.
        outlines.push({ points: shapePoints(command, pixels), closed: true });
    }
  }
  return builder.finish();
}

type ArcCommand = Extract<GraphicsCommand, { op: 'arc' }>;

function arcPoints(command: ArcCommand, pixels: number): number[] {
  const points: number[] = [];
  const { cx, cy, radius, start } = command;
  addArc(points, cx, cy, radius, radius, start * DEGREE, arcEnd(command) * DEGREE, pixels);
  return points;
}

function shapePoints(command: Extract<GraphicsCommand, { op: 'rect' | 'roundRect' | 'ellipse' }>, pixels: number) {
  const points: number[] = [];
  if (command.op === 'ellipse') {
    addArc(points, command.cx, command.cy, command.rx, command.ry, 0, Math.PI * 2, pixels);
    return points;
  }
  const { x, y, width, height } = command;
  if (command.op === 'rect') return [x, y, x + width, y, x + width, y + height, x, y + height];
  // The radius may not exceed half the shorter side, or the corners would overlap: 100 x 40 with
  // radius 30 gets 20. Absolute values keep this working for negative sizes.
  const radius = Math.max(0, Math.min(command.radius, Math.abs(width) / 2, Math.abs(height) / 2));
  // The order has to match the angles below: the first corner turns from -90 to 0 degrees, the
  // next from 0 to 90. The straight sides arise between the end of one arc and the start of the
  // next.
  const corners = [
    [x + width - radius, y + radius],
    [x + width - radius, y + height - radius],
    [x + radius, y + height - radius],
    [x + radius, y + radius],
  ] as const;
  corners.forEach(([cornerX, cornerY], index) => {
    const start = (index - 1) * (Math.PI / 2);
    addArc(points, cornerX, cornerY, radius, radius, start, start + Math.PI / 2, pixels);
  });
  return points;
}

/** The end angle, wound on until it lies in the asked direction. A full turn or more is one full turn. */
function arcEnd({ start, end, counterClockwise }: ArcCommand): number {
  // Counterclockwise from 350 to 10 has a sweep of -340, so the end becomes 370, a turn of 20
  // degrees. Clockwise from 10 to 350 ends at -10. Equal angles give no turn at all.
  const sweep = end - start;
  if (Math.abs(sweep) >= 360) return start + (counterClockwise ? 360 : -360);
  if (counterClockwise) return sweep < 0 ? end + 360 : end;
  return sweep > 0 ? end - 360 : end;
}
