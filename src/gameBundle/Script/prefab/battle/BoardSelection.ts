/** The contents of the merge slots. An emptied slot keeps its place as an empty text, and the next element fills it. */
export class BoardSelection {
  private slots: string[] = [];

  /** One element id for each slot; slots at the end may be missing. */
  get slotIds(): string[] {
    return [...this.slots];
  }

  get filledIds(): string[] {
    return this.slots.filter((id) => id !== '');
  }

  get firstEmptySlot(): number {
    return firstEmptySlot(this.slots);
  }

  add(elementId: string): void {
    this.slots[this.firstEmptySlot] = elementId;
  }

  removeAt(slotIndex: number): void {
    if (this.slots[slotIndex]) this.slots[slotIndex] = '';
  }

  replace(elementIds: readonly string[]): void {
    this.slots = [...elementIds];
  }
}

/** Where the next element goes. */
export function firstEmptySlot(slotIds: readonly string[]): number {
  const gap = slotIds.indexOf('');
  return gap >= 0 ? gap : slotIds.length;
}
