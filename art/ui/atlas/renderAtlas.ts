import { MaxRectsPacker } from 'maxrects-packer/dist/maxrects-packer.mjs';
import type { AssetSink } from '../../../tools/bundles/BundleWriter.ts';
import type { Frame, Frames } from '../Frame.ts';
import { paint, pngUrl } from '../svg/png.ts';
import { UiSketch } from '../svg/UiSketch.ts';
import { compress, type Look } from './compress.ts';

type AtlasEntry = Extract<Parameters<AssetSink['add']>[1], { kind: 'atlas' }>;
type AtlasFrame = AtlasEntry['frames'][string];

/** How far shadows and glows may reach beyond a frame's box. */
const REACH = 56;
const PAGE_SIZE = 2048;
/** Small screens draw from a page of a quarter the size, on which close neighbours would run into each other. */
const GAP = 6;

interface Placed {
  name: string;
  frame: Frame;
  /** Place on the page, in pixels. */
  x: number;
  y: number;
  width: number;
  height: number;
  /** The visible part in the frame's units; starts left of or above 0 where something reaches out. */
  visible: readonly [x: number, y: number, width: number, height: number];
}

/** Draws the frames, packs their visible parts onto pages and writes both into a bundle under `path`. */
export async function writeAtlas(writer: AssetSink, path: string, frames: Frames, look: Look = 'crisp'): Promise<void> {
  const packer = new MaxRectsPacker<Placed>(PAGE_SIZE, PAGE_SIZE, GAP, { smart: true, pot: false });
  packer.addArray(
    Object.entries(frames).map(([name, frame]) => {
      const visible = visiblePart(name, frame);
      const density = frame.density ?? 1;
      return { name, frame, visible, x: 0, y: 0, width: visible[2] * density, height: visible[3] * density };
    }),
  );
  const entry: AtlasEntry = { kind: 'atlas', pages: [], frames: {} };
  for (const [page, bin] of packer.bins.entries()) {
    const images = bin.rects.map(
      ({ x, y, width, height, frame, visible }) =>
        `<image x='${x}' y='${y}' width='${width}' height='${height}' href='${pictureUrl(frame, visible)}'/>`,
    );
    const svg = new UiSketch().document(images.join(''), [0, 0, bin.width, bin.height]);
    entry.pages.push(writer.file(`${path}-${page}.webp`, await compress(paint(svg), look)));
    for (const placed of bin.rects) entry.frames[placed.name] = atlasFrame(placed, page);
  }
  writer.add(path, entry);
}

function atlasFrame({ x, y, width, height, frame, visible }: Placed, page: number): AtlasFrame {
  const inset = frame.isSolid ? Math.floor(width / 3) : 0;
  return {
    page,
    rect: [x + inset, y + inset, width - 2 * inset, height - 2 * inset],
    size: [frame.width, frame.height],
    trim: [...visible],
    ...(frame.border ? { border: [...frame.border] } : {}),
  };
}

function pictureUrl(frame: Frame, visible: Placed['visible']): string {
  return pngUrl(drawn(frame, visible), { fitTo: { mode: 'zoom', value: frame.density ?? 1 } });
}

function visiblePart(name: string, frame: Frame): [number, number, number, number] {
  const view = [-REACH, -REACH, frame.width + 2 * REACH, frame.height + 2 * REACH] as const;
  const { pixels, width, height } = paint(drawn(frame, view));
  let [left, top, right, bottom] = [width, height, -1, -1];
  for (let i = 3, at = 0; i < pixels.length; i += 4, at++) {
    // A trace of a shadow that nobody sees would only make the page larger.
    if (pixels[i]! < 4) continue;
    const x = at % width;
    const y = Math.floor(at / width);
    left = Math.min(left, x);
    right = Math.max(right, x);
    top = Math.min(top, y);
    bottom = y;
  }
  if (right < 0) throw new Error(`nothing is drawn on "${name}"`);
  return [left - REACH, top - REACH, right - left + 1, bottom - top + 1];
}

export function drawn(frame: Frame, view: readonly [x: number, y: number, width: number, height: number]): string {
  const sketch = new UiSketch();
  return sketch.document(frame.draw(sketch), view);
}
