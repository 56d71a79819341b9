import { type Color, Component, GameNode, Graphics, stopTweensOf, tween } from '@engine';

const RING_SIZE = 136;
/** From the soft rim to the bright line; `alpha` is a share of the ring's own. */
const CIRCLES = [
  { radius: 53, width: 24, alpha: 0.07 },
  { radius: 49, width: 16, alpha: 0.16 },
  { radius: 46, width: 8, alpha: 0.62 },
  { radius: 45, width: 3, alpha: 0.86 },
];
const HINT_ALPHA = 150;

/** Rings of light that say "tap here": one that keeps beating, and two that run apart once. */
export class ClickPulse extends Component {
  private hint!: GameNode;
  private ripples!: readonly [GameNode, GameNode];

  override onAttached(): void {
    this.hint = this.createRing('ClickPulseHintRing', '#FFF578', HINT_ALPHA);
    this.ripples = [
      this.createRing('ClickPulseRippleRing', '#FFF678', 220),
      this.createRing('ClickPulseRippleSecondaryRing', '#FFFFFF', 230),
    ];
  }

  get isBeating(): boolean {
    return this.node.active && this.hint.active;
  }

  beat(): void {
    this.stop();
    this.node.active = true;
    const { hint } = this;
    hint.active = true;
    hint.opacity = HINT_ALPHA;
    hint.scale = 0.78;
    tween(hint)
      .to(0.45, { scale: 1.18, opacity: 45 }, { easing: 'sineOut' })
      .to(0.05, { scale: 0.78, opacity: HINT_ALPHA })
      .repeatForever()
      .start();
  }

  /** `onDone` does not run when something else follows before the rings have gone. */
  ripple(onDone: () => void): void {
    this.stop();
    this.node.active = true;
    const [first, second] = this.ripples;
    for (const ring of this.ripples) {
      ring.active = true;
      ring.scale = 0.12;
    }
    first.opacity = 220;
    second.opacity = 0;
    tween(first).to(0.72, { scale: 1.7, opacity: 0 }, { easing: 'sineOut' }).start();
    tween(second)
      .delay(0.16)
      .to(0.01, { opacity: 170 })
      .to(0.68, { scale: 1.7, opacity: 0 }, { easing: 'sineOut' })
      .call(onDone)
      .start();
  }

  stop(): void {
    for (const ring of [this.hint, ...this.ripples]) {
      stopTweensOf(ring);
      ring.active = false;
    }
    this.node.active = false;
  }

  private createRing(name: string, strokeColor: Color, ringAlpha: number): GameNode {
    const ring = new GameNode(name, { width: RING_SIZE, height: RING_SIZE, active: false });
    const graphics = this.node.addChild(ring).addComponent(Graphics, { strokeColor });
    for (const { radius, width, alpha } of CIRCLES) {
      graphics.lineWidth = width;
      graphics.strokeAlpha = Math.floor(ringAlpha * alpha);
      graphics.circle(0, 0, radius).stroke();
    }
    return ring;
  }
}
