import { engine } from '@engine';
import { callRuntime, runtimeMessage } from './douyinRuntime';

interface RuntimeAd {
  load(): unknown;
  show(): unknown;
  destroy?(): void;
}

/** Interstitial adverts. The runtime's advert can be shown only once, so each request makes a new one. Never throws. */
export class TTInterstitialAd {
  private adUnitId = '';
  private ad: RuntimeAd | null = null;

  init(adUnitId: string): void {
    this.adUnitId = adUnitId;
  }

  /** `source` names the caller in the log. */
  async tryShow(source: string): Promise<void> {
    this.destroy();
    const ad = callRuntime('createInterstitialAd', { adUnitId: this.adUnitId }) as RuntimeAd | undefined;
    if (!ad) return;
    this.ad = ad;
    try {
      await ad.load();
      if (this.ad === ad) await ad.show();
    } catch (error) {
      engine.log.warn('[TTInterstitialAd] no advert shown', source, runtimeMessage(error));
    }
  }

  destroy(): void {
    const { ad } = this;
    this.ad = null;
    try {
      ad?.destroy?.();
    } catch (error) {
      engine.log.warn('[TTInterstitialAd] destroy ignored', error);
    }
  }
}
