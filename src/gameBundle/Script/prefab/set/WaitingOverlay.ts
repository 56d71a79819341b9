import { Component, type GameNode, Graphics, type Label, stopTweensOf, tween } from '@engine';

const RING_RADIUS = 60;
const TURN_SECONDS = 0.8;

/** Covers a dialog and its input while something must not be interrupted. */
export class WaitingOverlay extends Component {
  statusLabel!: Label;
  /** Turns while the game is busy. */
  spinner!: GameNode;

  show(status: string, isBusy: boolean): void {
    this.node.active = true;
    this.node.setAsLastSibling();
    this.statusLabel.string = status;
    this.spinner.active = isBusy;
    stopTweensOf(this.spinner);
    if (!isBusy) return;
    this.drawRing();
    this.spinner.angle = 0;
    tween(this.spinner).by(TURN_SECONDS, { angle: -360 }).repeatForever().start();
  }

  hide(): void {
    stopTweensOf(this.spinner);
    this.node.active = false;
  }

  private drawRing(): void {
    const ring = this.spinner.getComponent(Graphics) ?? this.spinner.addComponent(Graphics);
    ring.clear();
    ring.lineWidth = 16;
    ring.lineCap = 'round';
    ring.strokeColor = '#FFFFFF';
    ring.strokeAlpha = 60;
    ring.circle(0, 0, RING_RADIUS).stroke();
    ring.strokeAlpha = 255;
    ring.arc(0, 0, RING_RADIUS, -90, 135, true).stroke();
  }
}
