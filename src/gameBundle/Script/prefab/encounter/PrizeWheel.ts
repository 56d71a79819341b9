import { Component, type GameNode, tween } from '@engine';
import type { WheelSlot } from './WheelSlot';

const TURN = 360;
export const SLOT_DEGREES = 45;
/** The plate starts fast, slows a little, and then runs out. */
const FAST = { seconds: 0.9, degrees: 3 * TURN };
const STEADY = { seconds: 0.8, degrees: TURN };
const RUN_OUT_SECONDS = 1.7;
/** Every second lamp is lit: turning them by one lamp makes the light run. */
const LAMP_DEGREES = 15;
const LAMP_SECONDS = { resting: 0.4, spinning: 0.1 };
/** The border between two slots pushes the pointer aside over its last degrees. */
const POINTER = { reach: 9, swing: 20 };

/** The plate with its prizes, lamps and pointer. Angles count counter-clockwise; the plate turns clockwise. */
export class PrizeWheel extends Component {
  wheelPlate!: GameNode;
  /** Carries the slots, the first under the pointer and the others clockwise from it. */
  rewardLayer!: GameNode;
  slots!: readonly WheelSlot[];
  lamps!: GameNode;
  pointer!: GameNode;

  private isSpinning = false;
  private lampSeconds = 0;

  /** Settles when slot 1 to 8 stands under the pointer, or when the wheel is destroyed before that. */
  spinTo(slotIndex: number): Promise<void> {
    const { wheelPlate: plate } = this;
    const target = SLOT_DEGREES * (slotIndex - 1);
    const rest = normalize(plate.angle - target);
    this.isSpinning = true;
    return tween(plate)
      .by(FAST.seconds, { angle: -FAST.degrees })
      .by(STEADY.seconds, { angle: -STEADY.degrees })
      .by(RUN_OUT_SECONDS, { angle: -(rest < SLOT_DEGREES ? rest + TURN : rest) }, { easing: 'cubicOut' })
      .call(() => {
        plate.angle = target;
        this.isSpinning = false;
      })
      .start()
      .finished();
  }

  override lateUpdate(seconds: number): void {
    const { angle } = this.wheelPlate;
    if (this.rewardLayer.angle !== angle) this.followPlate(angle);
    this.lampSeconds += seconds;
    if (this.lampSeconds < (this.isSpinning ? LAMP_SECONDS.spinning : LAMP_SECONDS.resting)) return;
    this.lampSeconds = 0;
    this.lamps.angle = LAMP_DEGREES - this.lamps.angle;
  }

  /** The prizes go round with the plate and stay upright. */
  private followPlate(angle: number): void {
    this.rewardLayer.angle = angle;
    for (const slot of this.slots) slot.node.angle = -angle;
    const toBorder = Math.abs((normalize(angle) % SLOT_DEGREES) - SLOT_DEGREES / 2);
    this.pointer.angle = POINTER.swing * Math.max(0, 1 - toBorder / POINTER.reach);
  }
}

function normalize(degrees: number): number {
  return ((degrees % TURN) + TURN) % TURN;
}
