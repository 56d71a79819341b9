import type { AssetSink } from '../../../tools/bundles/BundleWriter.ts';
import type { Frame } from '../Frame.ts';
import type { Look } from './compress.ts';
import { writeAtlas } from './renderAtlas.ts';

/** The clips of an animated picture by name. */
export type Clips = Readonly<Record<string, { frames: readonly Frame[]; fps: number }>>;

/** Writes all frames of an animated picture as one atlas. */
export async function writeFlipBook(writer: AssetSink, path: string, clips: Clips, look?: Look): Promise<void> {
  const pictures: Record<string, Frame> = {};
  const entries = Object.entries(clips).map(([clip, { frames, fps }]) => {
    const names = frames.map((_, index) => `${clip}_${index}`);
    frames.forEach((frame, index) => {
      pictures[names[index]!] = frame;
    });
    return [clip, { frames: names, fps }] as const;
  });
  await writeAtlas(writer, path, pictures, look);
  writer.add(path, { kind: 'flipBook', atlas: path, clips: Object.fromEntries(entries) });
}
