interface Entry<T> {
  isCurrent: () => boolean;
  load: () => Promise<T | null>;
  resolve: (result: T | null | Promise<T | null>) => void;
}

/** Runs a few loads at a time, first come first served. What nobody wants any more when its turn comes never starts. */
export class IconLoadQueue<T> {
  private readonly waiting: Entry<T>[] = [];
  private running = 0;

  constructor(private readonly limit: number) {}

  /** Answers null for an entry that went stale. */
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
    const loading = entry.load();
    entry.resolve(loading);
    await loading.catch(() => {});
    this.running--;
    this.startNext();
  }
}
