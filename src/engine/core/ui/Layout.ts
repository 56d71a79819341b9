import { Component } from '../tree/Component';
import type { GameNode } from '../tree/GameNode';

/**
 * Puts the active children in a row, a column or rows that wrap. Across the row they stay where they are. It runs by
 * itself when a child appears, goes or changes its size; `updateNow` makes the places readable in the same call.
 */
export class Layout extends Component {
  static override readonly unique = true;
  static override readonly notCopied = ['seen'];

  /** A grid fills rows from the top left. */
  direction: 'horizontal' | 'vertical' | 'grid' = 'horizontal';
  /** Along the row or column; in a grid between neighbours. */
  spacing = 0;
  /** Between the rows of a grid. */
  spacingY = 0;
  paddingLeft = 0;
  paddingRight = 0;
  paddingTop = 0;
  paddingBottom = 0;
  /** The node takes the length of its content (of a grid: the height). */
  resizeToContent = false;
  /** 'center' puts a shorter row into the middle. */
  align: 'start' | 'center' = 'start';

  /** The node's layout version at the last run. */
  private seen = -1;

  override lateUpdate(): void {
    if (this.seen === this.node.layoutVersion) return;
    const { width, height } = this.node;
    this.updateNow();
    // The node may itself stand in a layout that has already run in this frame.
    const resized = width !== this.node.width || height !== this.node.height;
    if (resized) this.node.parent?.getComponent(Layout)?.updateNow();
  }

  updateNow(): void {
    const children = this.node.children.filter((child) => child.active);
    for (const child of children) child.getComponent(Layout)?.updateNow();
    if (this.direction === 'horizontal') this.placeRow(children);
    else if (this.direction === 'vertical') this.placeColumn(children);
    else this.placeGrid(children);
    this.seen = this.node.layoutVersion;
  }

  private placeRow(children: readonly GameNode[]): void {
    const content = sum(children, (child) => child.width) + this.spacing * Math.max(0, children.length - 1);
    if (this.resizeToContent) this.node.width = content + this.paddingLeft + this.paddingRight;
    const box = this.node.localBox();
    const spare = box.width - this.paddingLeft - this.paddingRight - content;
    let x = box.x + this.paddingLeft + (this.align === 'center' ? spare / 2 : 0);
    for (const child of children) {
      child.x = x + child.anchorX * child.width;
      x += child.width + this.spacing;
    }
  }

  private placeColumn(children: readonly GameNode[]): void {
    const content = sum(children, (child) => child.height) + this.spacing * Math.max(0, children.length - 1);
    if (this.resizeToContent) this.node.height = content + this.paddingTop + this.paddingBottom;
    const box = this.node.localBox();
    const spare = box.height - this.paddingTop - this.paddingBottom - content;
    let y = box.y + box.height - this.paddingTop - (this.align === 'center' ? spare / 2 : 0);
    for (const child of children) {
      child.y = y - (1 - child.anchorY) * child.height;
      y -= child.height + this.spacing;
    }
  }

  private placeGrid(children: readonly GameNode[]): void {
    const inner = this.node.width - this.paddingLeft - this.paddingRight;
    const rows = this.wrapRows(children, inner);
    const heights = rows.map((row) => Math.max(...row.map((child) => child.height)));
    const content = heights.reduce((total, height) => total + height, 0) + this.spacingY * Math.max(0, rows.length - 1);
    if (this.resizeToContent) this.node.height = content + this.paddingTop + this.paddingBottom;
    const box = this.node.localBox();
    let top = box.y + box.height - this.paddingTop;
    rows.forEach((row, index) => {
      const length = sum(row, (child) => child.width) + this.spacing * (row.length - 1);
      let x = box.x + this.paddingLeft + (this.align === 'center' ? (inner - length) / 2 : 0);
      for (const child of row) {
        child.setPosition(x + child.anchorX * child.width, top - (1 - child.anchorY) * child.height);
        x += child.width + this.spacing;
      }
      top -= heights[index]! + this.spacingY;
    });
  }

  private wrapRows(children: readonly GameNode[], inner: number): GameNode[][] {
    const rows: GameNode[][] = [];
    let left = 0;
    for (const child of children) {
      const row = rows.at(-1);
      if (row && child.width + this.spacing <= left + 0.01) {
        row.push(child);
        left -= child.width + this.spacing;
      } else {
        rows.push([child]);
        left = inner - child.width;
      }
    }
    return rows;
  }
}

function sum(nodes: readonly GameNode[], length: (node: GameNode) => number): number {
  return nodes.reduce((total, node) => total + length(node), 0);
}
