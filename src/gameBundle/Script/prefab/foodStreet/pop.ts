import { type GameNode, stopTweensOf, tween } from '@engine';

const SECONDS = 0.24;

/** Lets something that has just changed spring to its own size. */
export function pop(node: GameNode, fromScale: number): void {
  stopTweensOf(node);
  node.scale = fromScale;
  tween(node).to(SECONDS, { scaleX: 1, scaleY: 1 }, { easing: 'backOut' }).start();
}
