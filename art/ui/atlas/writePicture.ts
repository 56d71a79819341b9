import type { ResvgRenderOptions } from '@resvg/resvg-js';
import type { BundleWriter } from '../../../tools/bundles/BundleWriter.ts';
import type { Frame } from '../Frame.ts';
import { paint } from '../svg/png.ts';
import { UiSketch } from '../svg/UiSketch.ts';

/** Writes one picture with a file of its own. */
export function writePicture(writer: BundleWriter, path: string, frame: Frame, options: ResvgRenderOptions = {}): void {
  const { width, height, border, density = 1 } = frame;
  const sketch = new UiSketch();
  const svg = sketch.document(frame.draw(sketch), [0, 0, width, height]);
  const png = paint(svg, { fitTo: { mode: 'zoom', value: density }, ...options }).asPng();
  writer.add(path, {
    kind: 'spriteFrame',
    file: writer.file(`${path}.png`, png),
    size: [width, height],
    ...(border ? { border: [...border] } : {}),
  });
}
