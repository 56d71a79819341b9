import { Component, type GameNode, input } from '@engine';
import { SECOND_TAP } from '../component/catchSecondTap';

const LOOK_SECONDS = 0.1;

/** Shows "tap outside to close" only where a tap would reach its own dialog's shade: not under another dialog. */
export class BlankHint extends Component {
  mask: GameNode | null = null;

  override onEnable(): void {
    this.schedule(this.look, LOOK_SECONDS);
  }

  private look(): void {
    const { x, y } = this.node.worldPosition();
    const hit = input.hitAt(x, y);
    // What catches a second tap is soon gone.
    if (hit?.name !== SECOND_TAP) this.node.opacity = hit === this.mask ? 255 : 0;
  }
}
