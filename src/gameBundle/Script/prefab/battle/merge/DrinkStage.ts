import { Component, type GameNode, type Sprite, tween } from '@engine';
import { sparkleBurst } from './sparkleBurst';

const RAYS_TURN_SECONDS = 36;
const HOP_SECONDS = 0.42;
const HOP_DELAY = 0.12;
/** The drink comes from the upper left. */
const HOP_FROM = { x: -190, y: 60 };
const HOP_HEIGHT = 150;
const PEDESTAL_DIP = 12;

/** A drink hops onto its pedestal, into turning rays of light. */
export class DrinkStage extends Component {
  icon!: Sprite;
  pedestal!: GameNode;
  rays!: GameNode;
  /** Twinkle around the drink. */
  sparkles: readonly GameNode[] = [];

  override onLoad(): void {
    tween(this.rays).by(RAYS_TURN_SECONDS, { angle: 360 }).repeatForever().start();
    this.sparkles.forEach((sparkle, index) => {
      const { scale } = sparkle;
      tween(sparkle)
        .delay(0.17 * index)
        .to(0.7, { scale: scale * 0.45, opacity: 120 }, { easing: 'sineInOut' })
        .to(0.7, { scale, opacity: 255 }, { easing: 'sineInOut' })
        .repeatForever()
        .start();
    });
  }

  /** `quality` from 1 to 4: the better the drink, the brighter its welcome. */
  present(quality: number): void {
    const { icon, pedestal, rays } = this;
    const drink = icon.node;
    const { x, y } = drink;
    rays.opacity = 0;
    tween(rays)
      .delay(HOP_DELAY + HOP_SECONDS)
      .to(0.4, { opacity: 150 + 25 * quality }, { easing: 'sineOut' })
      .start();
    drink.setPosition(x + HOP_FROM.x, y + HOP_FROM.y);
    drink.setScale(0.5);
    drink.opacity = 0;
    const hop = { x: -HOP_FROM.x, y: -HOP_FROM.y };
    tween(drink)
      .delay(HOP_DELAY)
      .parallel(
        tween(drink).jump(HOP_SECONDS, hop, HOP_HEIGHT, { easing: 'sineIn' }),
        tween(drink).to(HOP_SECONDS, { scaleX: 0.95, scaleY: 1.08 }, { easing: 'sineOut' }),
        tween(drink).to(0.12, { opacity: 255 }),
      )
      .call(() => this.land(quality))
      .to(0.08, { scaleX: 1.16, scaleY: 0.82 }, { easing: 'quadOut' })
      .to(0.12, { scaleX: 0.94, scaleY: 1.08 }, { easing: 'sineInOut' })
      .to(0.16, { scaleX: 1, scaleY: 1 }, { easing: 'backOut' })
      .start();
    tween(pedestal)
      .delay(HOP_DELAY + HOP_SECONDS)
      .by(0.08, { y: -PEDESTAL_DIP }, { easing: 'quadOut' })
      .by(0.22, { y: PEDESTAL_DIP }, { easing: 'backOut' })
      .start();
  }

  private land(quality: number): void {
    const { x, y, height } = this.icon.node;
    sparkleBurst(this.node, { x, y: y + height * 0.4 }, { count: 8 + 4 * quality, reach: 300 });
  }
}
