import type { SystemInfo } from '../core/host/Host';

/** What kind of device the page runs on. */
export function detectSystem({
  userAgent,
  maxTouchPoints,
}: Pick<Navigator, 'userAgent' | 'maxTouchPoints'>): SystemInfo {
  const os = osOf(userAgent, maxTouchPoints);
  const isMobile = os === 'Android' || os === 'iOS' || /Mobile|HarmonyOS/.test(userAgent);
  return { platform: isMobile ? 'mobile-browser' : 'desktop-browser', os, isNative: false, isBrowser: true };
}

function osOf(userAgent: string, maxTouchPoints: number): string {
  // An iPad calls itself a Mac, but no Mac has a touch screen.
  if (/iPhone|iPad|iPod/.test(userAgent) || (/Macintosh/.test(userAgent) && maxTouchPoints > 1)) return 'iOS';
  if (/Android/.test(userAgent)) return 'Android';
  if (/Windows/.test(userAgent)) return 'Windows';
  if (/Macintosh/.test(userAgent)) return 'OS X';
  return /Linux|X11/.test(userAgent) ? 'Linux' : 'Unknown';
}
