import type { SpriteFrame } from '@engine';

/** Keeps the icons seen last alive across screens, so that a reopened screen finds them loaded. */
export class RecentIcons {
  private readonly frames = new Map<string, SpriteFrame>();

  constructor(private readonly capacity: number) {}

  /** The icon, which counts as seen again. */
  find(id: string): SpriteFrame | null {
    const frame = this.frames.get(id);
    if (!frame?.isValid) return null;
    this.touch(id, frame);
    return frame;
  }

  touch(id: string, frame: SpriteFrame): void {
    if (!id || !frame.isValid) return;
    const known = this.frames.get(id);
    this.frames.delete(id);
    if (known !== frame) {
      frame.addRef();
      known?.decRef();
    }
    this.frames.set(id, frame);
    if (this.frames.size <= this.capacity) return;
    const [oldest, dropped] = this.frames.entries().next().value!;
    this.frames.delete(oldest);
    dropped.decRef();
  }
}
