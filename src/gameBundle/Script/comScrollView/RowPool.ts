import type { GameNode, Size } from '@engine';
import { addToList } from '@loader/common/addToList';
import { ListScrollItem } from './ListScrollItem';

/** Rows that wait to be used again, apart by the key of the template that they were made of. */
export class RowPool {
  private readonly waiting = new Map<string, GameNode[]>();
  private readonly sizes = new Map<string, Size>();
  private key = '';

  constructor(private readonly makeRow: () => GameNode) {}

  /** Names the template that `makeRow` copies from now on. */
  use(key: string): void {
    this.key = key;
  }

  /** The size that the template gives its rows. */
  rowSize(): Size {
    let size = this.sizes.get(this.key);
    if (!size) {
      const row = this.take();
      size = { width: row.node.width, height: row.node.height };
      this.sizes.set(this.key, size);
      this.put(row);
    }
    return size;
  }

  take(): ListScrollItem {
    const row = this.waiting.get(this.key)?.pop() ?? this.makeRow();
    const item = row.getComponent(ListScrollItem) ?? row.addComponent(ListScrollItem);
    item.itemType = this.key;
    return item;
  }

  /** The row leaves the tree with all its components and listeners. */
  put(item: ListScrollItem): void {
    if (!item.node.isValid) return;
    item.node.removeFromParent();
    item.dataIndex = -1;
    addToList(this.waiting, item.itemType, item.node);
  }

  clear(): void {
    for (const rows of this.waiting.values()) for (const row of rows) row.destroy();
    this.waiting.clear();
    this.sizes.clear();
  }
}
