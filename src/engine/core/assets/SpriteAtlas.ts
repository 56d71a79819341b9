import { Asset } from './Asset';
import type { SpriteFrame } from './SpriteFrame';

/** Many pictures loaded together. */
export class SpriteAtlas extends Asset {
  private readonly frames: ReadonlyMap<string, SpriteFrame>;

  constructor(name: string, frames: ReadonlyMap<string, SpriteFrame>) {
    super(name);
    this.frames = frames;
  }

  getSpriteFrame(name: string): SpriteFrame | null {
    return this.frames.get(name) ?? null;
  }

  getSpriteFrames(): SpriteFrame[] {
    return [...this.frames.values()];
  }
}
