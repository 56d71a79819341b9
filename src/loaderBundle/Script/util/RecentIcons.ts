import type { SpriteFrame } from '@engine';

/** Keeps the icons seen last alive across screens, so that a reopened screen finds them loaded. */
export class RecentIcons {
  private readonly frames = new Map<string, SpriteFrame>();

  constructor(private readonly capacity: number) {}

  has(id: string): boolean {
    return this.frames.get(id)?.isValid === true;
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
