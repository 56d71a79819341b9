import type { GameNode } from '@engine';

/** Shows one copy of the template in `holder` for each item. Copies are kept and used again; those left over hide. */
export function showCopies<T>(
  holder: GameNode,
  template: GameNode,
  items: readonly T[],
  show: (copy: GameNode, item: T, index: number) => void,
): void {
  while (holder.children.length < items.length) holder.addChild(template.clone());
  for (const [index, copy] of holder.children.entries()) {
    copy.active = index < items.length;
    if (copy.active) show(copy, items[index]!, index);
  }
}
