interface Entry<T> {
  isCurrent: () => boolean;
  load: () => Promise<T | null>;
  resolve: (result: T | null) => void;
}

/**
 * After this time a load goes on without its place: what does not come must not hold up what does. On a slow line icons
 * take seconds, and more of them at once would only come later.
 */
const LONGEST_TURN_MS = 5000;

/** Runs a few loads at a time, first come first served. What nobody wants any more when its turn comes never starts. */
export class IconLoadQueue<T> {
  private readonly waiting: Entry<T>[] = [];
  private running = 0;

  constructor(private readonly limit: number) {}

  /** Answers null for an entry that went stale and for a load that failed. */
  enqueue(isCurrent: () => boolean, load: () => Promise<T | null>): Promise<T | null> {
    return new Promise((resolve) => {
      this.waiting.push({ isCurrent, load, resolve });
      this.startNext();
    });
  }

  private startNext(): void {
    while (this.running < this.limit && this.waiting.length > 0) {
      const entry = this.waiting.shift()!;
      if (entry.isCurrent()) void this.run(entry);
      else entry.resolve(null);
    }
  }

  private async run(entry: Entry<T>): Promise<void> {
    this.running++;
    const loading = entry.load().catch(() => null);
    void loading.then(entry.resolve);
    await Promise.race([loading, new Promise((resolve) => setTimeout(resolve, LONGEST_TURN_MS))]);
    this.running--;
    this.startNext();
  }
}
