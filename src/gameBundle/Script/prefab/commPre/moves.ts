import { type EasingName, type GameNode, stopTweensOf, type Tween, tween } from '@engine';
import { panelMotion } from '@loader/kit';

type Pose = Partial<Pick<GameNode, 'x' | 'y' | 'scale' | 'scaleX' | 'scaleY' | 'angle' | 'opacity'>>;

/** A figure's movement as a table: how long it takes to each pose. An empty pose is a pause. */
export type Move = readonly (readonly [seconds: number, pose: Pose, easing?: EasingName])[];

/** Not started yet, so that more can follow. */
export function tweenOf(node: GameNode, move: Move): Tween<GameNode> {
  return move.reduce((chain, [seconds, pose, easing]) => chain.to(seconds, pose, { easing }), tween(node));
}

/** For a node that is only there for its movement. */
export function playAndDestroy(node: GameNode, move: Move): void {
  tweenOf(node, move)
    .call(() => node.destroy())
    .start();
}

/** Cuts short whatever the node is doing. */
export function replay(node: GameNode, move: Move): void {
  stopTweensOf(node);
  tweenOf(node, move).start();
}

/** Lets something that has just come or changed spring to its own size. */
export function pop(node: GameNode, fromScale: number): void {
  node.scale = fromScale;
  replay(node, [[panelMotion.seconds, { scale: 1 }, panelMotion.easing]]);
}
