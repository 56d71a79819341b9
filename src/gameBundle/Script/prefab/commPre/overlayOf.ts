import type { GameNode } from '@engine';
/** Where things fly that have to be seen above everything else on the node's screen; null outside a scene. */
export function overlayOf({ scene }: GameNode): GameNode | null {
  return scene?.getChildByName('comLayer') ?? scene;
}
