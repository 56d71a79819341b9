import { createListeners } from '../../common/createListeners';
import { emitBarJournalUpdated } from '../../data/ExtensionSectionStore';

/** Those who follow one feature's record. They hear of a change before the bar's views do. */
export function createChangeListeners() {
  const listeners = createListeners();
  return {
    onChange: listeners.add,
    notifyChange(): void {
      listeners.tell();
      emitBarJournalUpdated();
    },
  };
}
