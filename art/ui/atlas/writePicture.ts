import type { ResvgRenderOptions } from '@resvg/resvg-js';
import type { AssetSink } from '../../../tools/bundles/BundleWriter.ts';
import type { Frame } from '../Frame.ts';
import { paint } from '../svg/png.ts';
import { UiSketch } from '../svg/UiSketch.ts';
import { compress, type Look } from './compress.ts';

/** Writes one picture with a file of its own. */
export async function writePicture(
  writer: AssetSink,
  path: string,
  frame: Frame,
  { look = 'crisp', ...options }: ResvgRenderOptions & { look?: Look } = {},
): Promise<void> {
  const { width, height, border, density = 1 } = frame;
  const sketch = new UiSketch();
  const svg = sketch.document(frame.draw(sketch), [0, 0, width, height]);
  const image = paint(svg, { fitTo: { mode: 'zoom', value: density }, ...options });
  writer.add(path, {
    kind: 'spriteFrame',
    file: writer.file(`${path}.webp`, await compress(image, look)),
    size: [width, height],
    ...(border ? { border: [...border] } : {}),
  });
}
