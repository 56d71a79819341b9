import type { GameNode, NodeOptions } from '@engine';
import { emptyPicture } from '@loader/kit';
import GameUtil from '@loader/util/GameUtil';

/** How the picture of an element tells what the player knows of it. */
const ICON_LOOKS = {
  known: { color: '#FFFFFF', opacity: 255 },
  /** Revealed, but never made. */
  pale: { color: '#FFFFFF', opacity: 150 },
  shape: { color: '#000000', opacity: 160 },
} as const;

export type IconLook = keyof typeof ICON_LOOKS;

/** The owner keeps the picture loaded. */
export function showElementIcon(icon: GameNode, elementId: string, owner: GameNode, look: IconLook = 'known'): void {
  Object.assign(icon, ICON_LOOKS[look]);
  void GameUtil.loadElementIcon(elementId, owner, icon, look !== 'shape');
}

export interface ElementIconOptions extends NodeOptions {
  elementId: string;
  owner: GameNode;
  size: number;
  look?: IconLook;
}

/** A new node ("Icon") with an element's picture, for what is drawn from scratch each time. */
export function elementIcon(parent: GameNode, { elementId, owner, size, look, ...place }: ElementIconOptions): void {
  const { node } = emptyPicture(parent, { name: 'Icon', width: size, height: size, ...place });
  showElementIcon(node, elementId, owner, look);
}
