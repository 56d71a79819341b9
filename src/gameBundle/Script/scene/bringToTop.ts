import type { GameNode } from '@engine';

/** Puts the node above everything of its z-order on the layer. */
export function bringToTop(node: GameNode, layer: GameNode): void {
  if (node.parent !== layer) layer.addChild(node);
  node.setAsLastSibling();
}
