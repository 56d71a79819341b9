/** Loads for which several may wait. All of them hear it when bytes arrive, and a failure is not kept: the next one asks again. */
export class SharedLoads<T> {
  private readonly loads = new Map<string, { result: Promise<T>; waiting: Set<() => void> }>();

  get(key: string, heard: () => void, load: (heard: () => void) => Promise<T>): Promise<T> {
    const { result, waiting } = this.loads.get(key) ?? this.start(key, load);
    waiting.add(heard);
    return result.finally(() => waiting.delete(heard));
  }

  private start(key: string, load: (heard: () => void) => Promise<T>) {
    const waiting = new Set<() => void>();
    const result = load(() => {
      for (const heard of waiting) heard();
    });
    const started = { result, waiting };
    this.loads.set(key, started);
    result.catch(() => this.loads.delete(key));
    return started;
  }
}
