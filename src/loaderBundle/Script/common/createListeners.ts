/** Those who want to hear of one kind of news. */
export function createListeners<News extends unknown[] = []>() {
  const listeners = new Set<(...news: News) => void>();
  return {
    /** Answers the function that removes the listener. */
    add(listener: (...news: News) => void): () => void {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    tell(...news: News): void {
      for (const listener of [...listeners]) {
        try {
          listener(...news);
        } catch {
          // One broken screen keeps nobody else from hearing of it.
        }
      }
    },
  };
}
