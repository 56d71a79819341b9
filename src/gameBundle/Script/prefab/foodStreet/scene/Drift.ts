import { Component, calmSlowBeat, type Point } from '@engine';

/** What passes this far to the right of the street's middle comes back from the left. */
const FAR_SIDE = 630;
/** The larger, the shorter a turn takes. */
const TURN_SHARPNESS = 12;

/** Lets a cloud pass by, a boat rock or a duck swim to and fro, around the place where its node was put. */
export class Drift extends Component {
  /** Units a second to the right. */
  speed = 0;
  swayX = 0;
  swaySeconds = 1;
  swayY = 0;
  /** Degrees to each side. */
  rock = 0;
  bobSeconds = 1;
  /** By which it follows others that move alike. */
  lagSeconds = 0;
  /** For a picture that looks to the left. */
  facesItsWay = false;

  private home!: Point;
  private elapsed = 0;

  override onLoad(): void {
    this.home = this.node.position;
    this.move();
  }

  override update(dt: number): void {
    this.elapsed += dt;
    if (calmSlowBeat.seconds > 0) this.move();
  }

  private move(): void {
    const { node, home } = this;
    const round = 2 * Math.PI * (this.elapsed - this.lagSeconds);
    const [sway, bob] = [round / this.swaySeconds, round / this.bobSeconds];
    const passed = ((home.x + FAR_SIDE + this.speed * this.elapsed) % (2 * FAR_SIDE)) - FAR_SIDE;
    node.setPosition(passed + this.swayX * Math.sin(sway), home.y + this.swayY * Math.sin(bob));
    node.angle = this.rock * Math.cos(bob);
    if (this.facesItsWay) node.scaleX = -node.scaleY * Math.tanh(TURN_SHARPNESS * Math.cos(sway));
  }
}
