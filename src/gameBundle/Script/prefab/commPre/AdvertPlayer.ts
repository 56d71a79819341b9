import { engine } from '@engine';
import { PlatformManager } from '@loader/channel/PlatformManager';

export interface AdvertRequest {
  placementId: string;
  /** Asked just before it plays: the quota may have been used up since the button was drawn. */
  mayPlay?(): boolean;
  onWatched(): void;
  /** It was closed early, or could not be played; `hasStarted` is false when the channel failed at the very call. */
  onFailed?(hasStarted: boolean): void;
  /** `onWatched` runs even when the dialog has gone meanwhile; it must then draw nothing. */
  paysWhenGone?: boolean;
  /** Logged with the error when the channel fails at the very call. */
  failureLog?: string;
}

/** Whether this channel has rewarded adverts at all. */
export function canWatchAdverts(): boolean {
  return PlatformManager.instance.platform.hasMethod('watchAd');
}

/**
 * Plays the rewarded adverts of one dialog, one at a time. The channel may answer before the call returns, late, or
 * twice: only its first answer counts.
 *
 *     private readonly adverts = new AdvertPlayer(this);
 *     this.adverts.watch({ placementId, mayPlay: () => rerollsLeft() > 0, onWatched: () => this.reroll() });
 */
export class AdvertPlayer {
  /** The last that started one: the channel shows one at a time. */
  private static latest: AdvertPlayer | null = null;
  private playing: AdvertRequest | null = null;

  constructor(private readonly owner: { readonly isValid: boolean }) {}

  /** Whether any dialog's plays. One whose dialog has gone may never be answered. */
  static isAnyPlaying(): boolean {
    return AdvertPlayer.latest?.isPlaying === true && AdvertPlayer.latest.owner.isValid;
  }

  get isPlaying(): boolean {
    return this.playing !== null;
  }

  /** Answers whether the channel was asked; when it was not, no callback runs. */
  watch(request: AdvertRequest): boolean {
    if (this.playing || !this.owner.isValid || !canWatchAdverts() || request.mayPlay?.() === false) return false;
    this.playing = request;
    AdvertPlayer.latest = this;
    let isAnswered = false;
    const answer = (isWatched: unknown, hasStarted: boolean) => {
      if (isAnswered) return;
      isAnswered = true;
      this.finish(request, isWatched === true, hasStarted);
    };
    try {
      PlatformManager.instance.platform.callUnique('watchAd', request.placementId, (isWatched: unknown) =>
        answer(isWatched, true),
      );
    } catch (error) {
      engine.log.warn(request.failureLog ?? '[AdvertPlayer] 播放广告失败', error);
      answer(false, false);
    }
    return true;
  }

  private finish(request: AdvertRequest, isWatched: boolean, hasStarted: boolean): void {
    this.playing = null;
    if (isWatched && (this.owner.isValid || request.paysWhenGone)) request.onWatched();
    else if (this.owner.isValid) request.onFailed?.(hasStarted);
  }
}
