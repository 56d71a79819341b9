import type { GameNode, Size } from '@engine';
import { ListScrollItem } from './ListScrollItem';

/** Rows that wait to be used again. */
export class RowPool {
  private readonly waiting: GameNode[] = [];
  private size: Size | null = null;

  constructor(private readonly makeRow: () => GameNode) {}

  /** The size that the template gives its rows. */
  rowSize(): Size {
    if (!this.size) {
      const row = this.take();
      this.size = { width: row.node.width, height: row.node.height };
      this.put(row);
    }
    return this.size;
  }

  take(): ListScrollItem {
    const row = this.waiting.pop() ?? this.makeRow();
    return row.getComponent(ListScrollItem) ?? row.addComponent(ListScrollItem);
  }

  /** The row leaves the tree with all its components and listeners. */
  put(item: ListScrollItem): void {
    if (!item.node.isValid) return;
    item.node.removeFromParent();
    item.dataIndex = -1;
    this.waiting.push(item.node);
  }

  clear(): void {
    for (const row of this.waiting.splice(0)) row.destroy();
    this.size = null;
  }
}
