import { Component, calmSlowBeat, engine, type GameNode } from '@engine';
import { townPicture } from './townPicture';

const HUB = { x: 202, y: 1016 };
const RADIUS = 104;
const CABINS = 10;
const CABIN_COLORS = 5;
const DEGREES_A_SECOND = -7;

/** Goes by the frames' common clock, so that the wheel and its glow at night stay one. */
class WheelTurn extends Component {
  override onEnable(): void {
    this.turn();
  }

  override update(): void {
    if (calmSlowBeat.seconds > 0) this.turn();
  }

  private turn(): void {
    const angle = (engine.clock.frameTime * DEGREES_A_SECOND) % 360;
    this.node.angle = angle;
    for (const cabin of this.node.children) cabin.angle = -angle;
  }
}

/** The big wheel on the hill, with cabins that stay upright. */
export function bigWheel(parent: GameNode): GameNode {
  const wheel = townPicture(parent, 'wheel', HUB);
  for (let index = 0; index < CABINS; index++) {
    const turn = (2 * Math.PI * index) / CABINS;
    townPicture(wheel, `cabin_${index % CABIN_COLORS}`, { x: RADIUS * Math.cos(turn), y: RADIUS * Math.sin(turn) });
  }
  wheel.addComponent(WheelTurn);
  return wheel;
}
