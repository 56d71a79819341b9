import { Component, engine } from '@engine';

/** After this time a tap frees the screen, whatever is being presented. */
const LIMIT_MS = 30_000;

/** Covers the screen from the start of a merge until its dialog is up. */
export class MergeInputBlocker extends Component {
  /** A tap while a merge is presented; answers false when none is. */
  onSkip: () => boolean = () => false;

  /** On the monotonic clock. */
  private shownAt = 0;

  override onEnable(): void {
    this.node.on('touchend', this.handleTouched, this);
  }

  override onDisable(): void {
    this.node.offTarget(this);
    this.node.active = false;
  }

  raise(): void {
    this.shownAt = engine.clock.nowMs();
    this.node.active = true;
  }

  lower(): void {
    if (this.isValid) this.node.active = false;
  }

  private handleTouched(): void {
    const shownDuration = engine.clock.nowMs() - this.shownAt;
    if (shownDuration <= LIMIT_MS && this.onSkip()) return;
    engine.log.warn('[MergeLayer] 输入遮罩状态异常，玩家点击后已解除', { shownDuration });
    this.lower();
  }
}
