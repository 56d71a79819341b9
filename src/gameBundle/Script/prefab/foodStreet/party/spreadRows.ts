import type { GameNode } from '@engine';

/** A party has three or four rules: that many rows show, and share the height of their parent. */
export function spreadRows(rows: readonly { node: GameNode }[], count: number): void {
  for (const [index, { node }] of rows.entries()) {
    node.active = index < count;
    if (node.active) node.y = Math.round(node.parent!.height * (0.5 - (index + 0.5) / count));
  }
}
