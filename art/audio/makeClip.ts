import { CLIPS } from './clips.ts';
import { encodeMp3, encodeOgg } from './encode.ts';

export interface ClipJob {
  path: string;
  format: 'ogg' | 'mp3';
}

/** Plays a clip and answers its file. */
export default function makeClip({ path, format }: ClipJob): Promise<Uint8Array> {
  const track = CLIPS[path]!();
  return format === 'ogg' ? encodeOgg(track, 0) : encodeMp3(track, 80);
}
