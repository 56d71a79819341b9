import type { GameNode, NodeOptions } from '@engine';
import { bundlePicture, drawings } from '@loader/kit';

const BOX = { width: 220, height: 220 };

/** One of the things that move in the town; the node's origin is the point that it stands on or turns around. */
export function townPicture(parent: GameNode, frame: string, options: NodeOptions = {}): GameNode {
  return bundlePicture(parent, { name: frame, ...drawings.street('townLife'), frame, ...BOX, ...options }).node;
}
