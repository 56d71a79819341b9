import type { Point } from '@engine';

/** Shows the player what has been earned, such as a dialog. Until it has, the counters keep their old number. */
export interface Announcer {
  isAnnouncing(currencyId: string): boolean;
  /** Where in the world the gain comes from afterwards; null for the place of the last touch. */
  originOf(currencyId: string): Point | null;
}

const announcers = new Set<Announcer>();

export function addAnnouncer(announcer: Announcer): void {
  announcers.add(announcer);
}

export function removeAnnouncer(announcer: Announcer): void {
  announcers.delete(announcer);
}

export function findAnnouncerOf(currencyId: string): Announcer | null {
  for (const announcer of announcers) if (announcer.isAnnouncing(currencyId)) return announcer;
  return null;
}
