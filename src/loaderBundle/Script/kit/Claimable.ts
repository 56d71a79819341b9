import { Component, type GameNode, slowBeat } from '@engine';
import { picture } from './pictures';

const BEAT_SECONDS = 1.6;
const HOP_SECONDS = 0.36;
const HOP_HEIGHT = 12;
const DIMMEST_GLOW = 150;

/** The glow and hop of something that waits to be taken. It leaves the scale to the button's press. */
class Claimable extends Component {
  glow: GameNode | null = null;

  private seconds = 0;
  private restY = 0;
  /** Where the hop has put the node; null while it rests. */
  private liftedY: number | null = null;

  override onEnable(): void {
    this.seconds = 0;
  }

  override onDisable(): void {
    this.lift(0);
  }

  override update(dt: number): void {
    this.seconds = (this.seconds + dt) % BEAT_SECONDS;
    const brightness = Math.abs(Math.cos((Math.PI * this.seconds) / BEAT_SECONDS));
    if (slowBeat.seconds > 0) this.glow!.opacity = Math.round(DIMMEST_GLOW + (255 - DIMMEST_GLOW) * brightness);
    this.glow!.setContentSize(this.node.width, this.node.height);
    const hop = (this.seconds - (BEAT_SECONDS - HOP_SECONDS)) / HOP_SECONDS;
    this.lift(hop > 0 ? 4 * HOP_HEIGHT * hop * (1 - hop) : 0);
  }

  private lift(height: number): void {
    // Whoever moves the node in the middle of a hop gives it a new place to rest.
    if (this.node.y !== this.liftedY) this.restY = this.node.y;
    this.node.y = this.restY + height;
    this.liftedY = height > 0 ? this.node.y : null;
  }
}

/** Lets a button, card or plate glow ("ClaimGlow") and hop for as long as its reward can be claimed. */
export function setClaimable(node: GameNode, isClaimable: boolean): void {
  const claimable = node.getComponent(Claimable);
  if (claimable) {
    claimable.enabled = isClaimable;
    claimable.glow!.active = isClaimable;
  } else if (isClaimable) {
    const { width, height, anchorX, anchorY } = node;
    const glow = picture(node, 'glow', { name: 'ClaimGlow', width, height, anchorX, anchorY, zIndex: -1 }).node;
    node.addComponent(Claimable, { glow });
  }
}
