import type { SystemInfo } from '@engine';

/** The channels that the game runs in. */
export const Platform = {
  Web: 'web',
  Douyin: 'douyin',
  Android: 'android',
  IOS: 'ios',
} as const;

export type Platform = (typeof Platform)[keyof typeof Platform];

const BROWSERS: ReadonlySet<string> = new Set(['mobile-browser', 'desktop-browser', 'browser']);

/** Chooses the channel. A browser on iOS is the iOS channel, since its operating system is asked first. */
export function choosePlatform(system: SystemInfo | null): Platform {
  if (!system) return Platform.Web;
  if (system.platform === 'bytedance-mini-game') return Platform.Douyin;
  if (system.platform === 'android') return Platform.Android;
  if (system.platform === 'iphone' || system.platform === 'ipad' || system.os.toLowerCase() === 'ios') {
    return Platform.IOS;
  }
  if (BROWSERS.has(system.platform)) return Platform.Web;
  throw new Error(`unsupported platform: ${system.platform}`);
}
