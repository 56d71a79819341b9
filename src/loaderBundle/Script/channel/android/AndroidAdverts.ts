import { engine } from '@engine';
import type { AdWatchInfo, WatchAdCallback } from '../AdWatchInfo';
import { InterstitialGap } from '../InterstitialGap';
import { Platform } from '../PlatformType';
import { readJsonAnswer } from './androidAnswers';
import { invokeAndroidMethod } from './androidBridge';

const source = Platform.Android;

/** The rewarded advert that the app is showing. */
interface SeeAdInfo {
  adId: string;
  requestId: string;
  callback?: WatchAdCallback;
}

/** Counts on over restarts, so that a late answer never fits a newer request. */
let requestCount = 0;

/** Adverts that the app shows. A rewarded one has no time limit: the player may stay in it as long as they like. */
export class AndroidAdverts {
  private pending: SeeAdInfo | null = null;
  private readonly interstitialGap = new InterstitialGap();

  /** `paysAtOnce` says whether this is a build for testers, which shows nothing. */
  constructor(private readonly paysAtOnce: () => boolean) {}

  watch(adId: string, callback?: WatchAdCallback): void {
    const placement = String(adId);
    if (this.pending) {
      callback?.(false, adId, { source, placement, errorMessage: 'android_ad_in_progress' });
      return;
    }
    const requestId = `tap_ad_${Math.floor(engine.clock.deviceNowMs())}_${++requestCount}`;
    this.pending = { adId, requestId, callback };
    if (this.paysAtOnce()) {
      this.complete(true, { placement, raw: { requestId, success: true } });
    } else if (!invokeAndroidMethod('seeAd', requestId).invoked) {
      this.complete(false, { placement, errorMessage: 'android_ad_bridge_unavailable' });
    }
  }

  handleWatchAd(payload: string): void {
    const raw = readJsonAnswer(payload);
    if (!raw || !this.pending || raw.requestId !== this.pending.requestId) return;
    this.complete(raw.success === true, { placement: String(this.pending.adId), raw });
  }

  showInterstitial(): void {
    if (this.interstitialGap.acceptRequest()) invokeAndroidMethod('seeInterstitialAd');
  }

  cancel(errorMessage: string): void {
    this.complete(false, { errorMessage });
  }

  private complete(success: boolean, info: Omit<AdWatchInfo, 'source'>): void {
    const { pending } = this;
    this.pending = null;
    pending?.callback?.(success, pending.adId, { source, ...info });
  }
}
