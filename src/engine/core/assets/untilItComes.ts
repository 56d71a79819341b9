const PAUSE_MS = 10_000;

/** A file did not come because the line or the server failed. Asked for again, it may. */
export class LostFile extends Error {
  /** When those who wait for it ask again, by `performance.now`; 0 if nobody does. */
  nextTry = 0;
}

/**
 * For whatever is shown or played as soon as it is there: what got lost on its way is asked for again every ten seconds
 * while it is wanted. Any other failure is passed on.
 */
export async function untilItComes<T>(load: () => Promise<T>, isWanted = () => true): Promise<T> {
  for (;;) {
    try {
      return await load();
    } catch (error) {
      const lost = [error, (error as Error).cause].find((reason) => reason instanceof LostFile);
      if (!lost) throw error;
      lost.nextTry ||= performance.now() + PAUSE_MS;
      await new Promise((resolve) => setTimeout(resolve, lost.nextTry - performance.now()));
      if (!isWanted()) throw error;
    }
  }
}
