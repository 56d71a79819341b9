import { engine } from '@engine';
import { asRecord } from '../../model/records';
import { callRuntime, runtimeHas, runtimeMessage } from './douyinRuntime';

const PRELOAD_INTERVAL_MS = 30_000;

type Listener = (event?: unknown) => void;

/** The runtime's advert; older runtimes lack some members. */
interface RuntimeAd {
  load?(): unknown;
  show?(): unknown;
  destroy?(): void;
  onLoad?(listener: Listener): void;
  onError?(listener: Listener): void;
  onClose?(listener: Listener): void;
}

/** The one rewarded video, kept loaded in the background so that a tap need not wait for it. */
export class RewardedVideo {
  private ad: RuntimeAd | null = null;
  private state: 'idle' | 'loading' | 'ready' = 'idle';
  /** Takes the answer of the video that is being shown. */
  private showing: ((isWatched: boolean) => void) | null = null;
  private preloadTimer: number | null = null;

  init(adUnitId: string): void {
    if (!runtimeHas('createRewardedVideoAd')) {
      engine.log.warn('[DYPlatform] createRewardedVideoAd is not available');
      return;
    }
    if (this.ad) return;
    const ad = callRuntime('createRewardedVideoAd', { adUnitId }) as RuntimeAd | undefined;
    if (!ad) return;
    this.ad = ad;
    ad.onLoad?.(() => {
      this.state = 'ready';
    });
    ad.onError?.((error) => {
      this.state = 'idle';
      engine.log.warn('[DYPlatform] rewarded video error', runtimeMessage(error));
      this.finish(false);
    });
    ad.onClose?.((result) => this.finish(asRecord(result).isEnded !== false));
    void this.preload();
    this.preloadTimer = engine.timers.setInterval(() => void this.preload(), PRELOAD_INTERVAL_MS);
  }

  /** Whether the player has watched it to its end; false at once while another one is showing. Never rejects. */
  show(): Promise<boolean> {
    const { ad } = this;
    if (!ad?.show || this.showing) return Promise.resolve(false);
    return new Promise((resolve) => {
      this.showing = resolve;
      void this.play(ad, () => this.showing === resolve);
    });
  }

  destroy(): void {
    const { ad } = this;
    this.ad = null;
    if (this.preloadTimer !== null) engine.timers.clearInterval(this.preloadTimer);
    this.preloadTimer = null;
    this.finish(false);
    try {
      ad?.destroy?.();
    } catch (error) {
      engine.log.warn('[DYPlatform] destroy rewarded video ignored', error);
    }
  }

  private async play(ad: RuntimeAd, isStillWanted: () => boolean): Promise<void> {
    try {
      if (this.state === 'idle' && ad.load) await ad.load();
      if (isStillWanted()) await ad.show?.();
    } catch {
      if (isStillWanted()) this.finish(false);
    }
  }

  /** After a video that paid, the next load is left to the timer. */
  private finish(isWatched: boolean): void {
    const answer = this.showing;
    if (!answer) return;
    this.showing = null;
    this.state = 'idle';
    answer(isWatched);
    if (!isWatched) void this.preload();
  }

  private async preload(): Promise<void> {
    const { ad } = this;
    if (!ad?.load || this.state !== 'idle' || this.showing) return;
    this.state = 'loading';
    try {
      await ad.load();
      this.state = 'ready';
    } catch (error) {
      this.state = 'idle';
      engine.log.warn('[DYPlatform] preload rewarded video failed', runtimeMessage(error));
    }
  }
}
