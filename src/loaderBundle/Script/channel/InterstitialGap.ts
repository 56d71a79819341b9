import { engine } from '@engine';

const GAP_MS = 120_000;

/** Keeps interstitial adverts apart. The gap counts from the request, whether or not an advert appeared. */
export class InterstitialGap {
  /** Time of the monotonic clock, so that the device's date neither shortens nor stretches the gap. */
  private lastRequestMs = Number.NEGATIVE_INFINITY;

  /** Whether an advert may be asked for now; a yes begins the next gap. */
  acceptRequest(): boolean {
    const nowMs = engine.clock.nowMs();
    if (nowMs - this.lastRequestMs < GAP_MS) return false;
    this.lastRequestMs = nowMs;
    return true;
  }
}
