import { Asset } from './Asset';
import type { SpriteFrame } from './SpriteFrame';

export class JsonAsset extends Asset {
  // biome-ignore lint/suspicious/noExplicitAny: the content is whatever the file holds
  json: any;

  constructor(name: string, json: unknown) {
    super(name);
    this.json = json;
  }
}

export class AudioClip extends Asset {}

export interface FlipBookClip {
  frames: SpriteFrame[];
  fps: number;
}

/** Named picture sequences for a FlipBook. */
export class FlipBookData extends Asset {
  readonly clips: Readonly<Record<string, FlipBookClip>>;

  constructor(name: string, clips: Readonly<Record<string, FlipBookClip>>) {
    super(name);
    this.clips = clips;
  }
}
