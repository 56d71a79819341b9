import { emitBarJournalUpdated } from '../../data/ExtensionSectionStore';

/** Those who follow one feature's record. They hear of a change before the bar's views do. */
export function createChangeListeners() {
  const listeners = new Set<() => void>();
  return {
    /** Answers the function that removes the listener. */
    onChange(listener: () => void): () => void {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },

    notifyChange(): void {
      for (const listener of [...listeners]) {
        try {
          listener();
        } catch {
          // One broken screen keeps nobody else from hearing of it.
        }
      }
      emitBarJournalUpdated();
    },
  };
}
