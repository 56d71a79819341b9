import { compress } from '../ui/atlas/compress.ts';
import { paint } from '../ui/svg/png.ts';

/** Pixels for each unit. */
const DENSITY = 2;

/** The picture file of an icon that is `width` units wide, as a job for another thread. */
export default function paintIcon({ svg, width }: { svg: string; width: number }): Promise<Uint8Array> {
  return compress(paint(svg, { fitTo: { mode: 'width', value: width * DENSITY } }), 'icon');
}
