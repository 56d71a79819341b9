import { Component, type TouchEvent2D } from '@engine';

const TAP_SLACK = 12;

/** The finger has gone too far from where it came down to mean a tap. */
export const isDrag = ({ start, world }: TouchEvent2D) => Math.hypot(world.x - start.x, world.y - start.y) > TAP_SLACK;

/** Beside a `BaseButton` in a list: a finger that moves on no longer presses it, whichever way it goes. */
export class TapOnly extends Component {
  override onEnable(): void {
    this.node.on('touchmove', this.followFinger, this);
  }

  override onDisable(): void {
    this.node.offTarget(this);
  }

  private followFinger(event: TouchEvent2D): void {
    if (isDrag(event)) this.node.emit('touchcancel', event);
  }
}
