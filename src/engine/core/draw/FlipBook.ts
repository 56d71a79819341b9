import type { FlipBookClip, FlipBookData } from '../assets/DataAssets';
import { TIME_TOLERANCE } from '../geometry';
import { guard } from '../host/errors';
import { Component } from '../tree/Component';
import { Sprite } from './Sprite';

/** Plays picture sequences in the Sprite beside it. */
export class FlipBook extends Component {
  static override readonly unique = true;
  static override readonly requires = [Sprite];
  static override readonly notCopied = ['clip', 'clipName', 'elapsed', 'loop'];

  data: FlipBookData | null = null;
  /** At the end of a clip that does not loop. */
  onComplete: ((name: string) => void) | null = null;

  private clip: FlipBookClip | null = null;
  private clipName: string | null = null;
  private elapsed = 0;
  private loop = false;

  get playing(): string | null {
    return this.clipName;
  }

  /** A clip that the data does not have stops the running one. */
  play(name: string, loop = false): void {
    this.clip = this.data?.clips[name] ?? null;
    this.clipName = this.clip ? name : null;
    this.elapsed = 0;
    this.loop = loop;
    this.showFrame(0);
  }

  /** The last picture stays. */
  stop(): void {
    this.clip = null;
    this.clipName = null;
  }

  override update(dt: number): void {
    const { clip, clipName } = this;
    if (!clip || !clipName) return;
    this.elapsed += dt;
    const index = Math.floor(this.elapsed * clip.fps + TIME_TOLERANCE);
    if (this.loop || index < clip.frames.length) {
      this.showFrame(index % clip.frames.length);
      return;
    }
    this.showFrame(clip.frames.length - 1);
    this.stop();
    guard(() => this.onComplete?.(clipName));
  }

  private showFrame(index: number): void {
    const frame = this.clip?.frames[index];
    const sprite = this.getComponent(Sprite);
    if (frame && sprite) sprite.spriteFrame = frame;
  }
}
