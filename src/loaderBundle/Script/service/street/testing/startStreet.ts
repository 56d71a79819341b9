import { startHeadless } from '@engine/testing';
import { PlatformManager } from '../../../channel/PlatformManager';
import { TestPlatform } from '../../../channel/testing/TestPlatform';
import { SystemTimeManager } from '../../../time/SystemTimeManager';
import { type FixtureOptions, FixtureWorld } from '../../testing/FixtureWorld';
import { ALL_DRINKS, streetTables } from './streetTables';

/** A Wednesday noon of the tea week, in whatever zone the tests run. */
export const START_MS = new Date(2026, 11, 9, 12).getTime();

/** A channel whose adverts end when the test says so. */
export class AdvertChannel extends TestPlatform {
  readonly placementIds: string[] = [];
  finishAdvert: (isWatched: boolean) => void = () => {};

  watchAd(placementId: string, callback: (isWatched: boolean) => void): void {
    this.placementIds.push(placementId);
    this.finishAdvert = callback;
  }
}

export function useAdvertChannel(): AdvertChannel {
  const channel = new AdvertChannel();
  PlatformManager.instance.setPlatform(channel);
  return channel;
}

/** Moves the corrected clock; no frame passes. */
export function passMinutes(minutes: number): void {
  SystemTimeManager.init(SystemTimeManager.getNowMs() + minutes * 60_000);
}

/** The small street with all its drinks discovered, no shop open, and a clock that stands at `START_MS`. */
export async function startStreet(options: FixtureOptions = {}): Promise<FixtureWorld> {
  startHeadless();
  const world = await FixtureWorld.create({ tables: streetTables(), discovered: ALL_DRINKS, ...options });
  SystemTimeManager.init(START_MS);
  useAdvertChannel();
  return world;
}
