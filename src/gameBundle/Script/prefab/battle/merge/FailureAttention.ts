/*
 * Draws attention after a failed merge by shaking nodes and pulsing the merge button. Each shaking
 * node is remembered with its resting place and the button with its first scale, so that any
 * motion can be broken off without leaving a node displaced or enlarged. New motions therefore end
 * the old one of their kind first.
 */
import { type GameNode, type Point, type Tween, tween } from '@engine';

const SHAKE_REACH = 8;
const PULSE_SCALE = 1.08;
const PULSES = 2;

interface Shake {
  motion: Tween<GameNode>;
  /** Where the node stands when it is not shaking. */
  rest: Point;
}

/** After a failed merge: shakes and pulses that turn the player's eyes to the slots and the merge button. */
export class FailureAttention {
  private readonly shakes = new Map<GameNode, Shake>();
  /**
   * Taken once, before any pulse, because a later reading could catch the button enlarged.
   */
  private readonly buttonScale: Point;
  private pulse: Tween<GameNode> | null = null;

  constructor(private readonly mergeButton: GameNode) {
    this.buttonScale = { x: mergeButton.scaleX, y: mergeButton.scaleY };
  }

  /** The effect as the failure's feedback names it; any unknown one is a soft shake. */
  play(uiEffect: string, filledSlots: readonly GameNode[]): void {
    switch (uiEffect.trim()) {
      case 'hint_button_red_dot':
        this.startPulse();
        break;
      case 'hint_button_pulse':
        // Goes on until another effect or clear ends it.
        this.startPulse(Number.POSITIVE_INFINITY);
        break;
      case 'hint_chip_glow':
        this.shake(filledSlots);
        this.startPulse();
        break;
      default:
        // Otherwise an endless pulse from an earlier failure would run on beneath the shake.
        this.endPulse();
        this.shake([this.mergeButton, ...filledSlots]);
    }
  }

  shake(nodes: readonly GameNode[]): void {
    for (const node of nodes) this.startShake(node);
  }

  clear(): void {
    for (const node of [...this.shakes.keys()]) this.endShake(node);
    this.endPulse();
  }

  private startShake(node: GameNode): void {
    // Brings a node that is still shaking back to rest; without this its displaced position would
    // be stored as the new resting place.
    this.endShake(node);
    // The steps add up to zero: 8 - 16 + 8.
    const motion = tween(node)
      .by(0.035, { x: SHAKE_REACH })
      .by(0.07, { x: -2 * SHAKE_REACH })
      .by(0.055, { x: SHAKE_REACH })
      .call(() => this.endShake(node));
    this.shakes.set(node, { motion, rest: node.position });
    motion.start();
  }

  private endShake(node: GameNode): void {
    const shake = this.shakes.get(node);
    if (!shake) return;
    this.shakes.delete(node);
    shake.motion.stop();
    // A node destroyed during its shake is left alone.
    if (node.isValid) node.position = shake.rest;
  }

  private startPulse(pulses = PULSES): void {
    this.endShake(this.mergeButton);
    this.endPulse();
    const { x, y } = this.buttonScale;
    this.pulse = tween(this.mergeButton)
      .to(0.12, { scaleX: x * PULSE_SCALE, scaleY: y * PULSE_SCALE })
      .to(0.16, { scaleX: x, scaleY: y })
      .repeat(pulses)
      .start();
  }

  private endPulse(): void {
    this.pulse?.stop();
    this.pulse = null;
    if (this.mergeButton.isValid) this.mergeButton.setScale(this.buttonScale.x, this.buttonScale.y);
  }
}
