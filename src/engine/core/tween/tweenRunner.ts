import { reportError } from '../host/errors';
import type { Tween } from './Tween';

// biome-ignore lint/suspicious/noExplicitAny: targets differ
type AnyTween = Tween<any>;

/** All running tweens in the order in which they were started. */
class TweenRunner {
  private readonly tweens: AnyTween[] = [];
  private readonly listed = new Set<AnyTween>();

  add(tween: AnyTween): void {
    if (this.listed.has(tween)) return;
    this.listed.add(tween);
    this.tweens.push(tween);
  }

  /** Tweens started meanwhile wait for the next frame. */
  advance(dt: number): void {
    const tweens = this.tweens;
    const count = tweens.length;
    let kept = 0;
    for (let i = 0; i < tweens.length; i++) {
      const tween = tweens[i]!;
      if (i < count && tween.running) this.advanceOne(tween, dt);
      if (tween.running) tweens[kept++] = tween;
      else this.listed.delete(tween);
    }
    tweens.length = kept;
  }

  /** One that fails would fail in every frame. */
  private advanceOne(tween: AnyTween, dt: number): void {
    try {
      tween.advance(dt);
    } catch (error) {
      tween.stop();
      reportError(error);
    }
  }

  /** A list of its own: stopping and starting does not disturb it. */
  running(): AnyTween[] {
    return this.tweens.filter((tween) => tween.running);
  }
}

export const tweenRunner = new TweenRunner();
