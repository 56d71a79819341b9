/*
 * Welcomes a finished drink with a hop, a landing and light that depends on its quality. The rays,
 * the halo and the sparkles move endlessly from loading on, and present only decides how much of
 * them is seen. It then starts separate motions for drink, pedestal and rays, which meet because
 * they all count HOP_SECONDS as the moment of landing.
 */
import { type Color, Component, type GameNode, type Sprite, tween } from '@engine';
import type { Quality } from '@loader/kit';
import { sparkleBurst } from '../../commPre/sparkleBurst';
import { RESULT_POINT, RESULT_SIZE } from './mergePoints';

const RAYS_TURN_SECONDS = 36;
const HOP_SECONDS = 0.5;
const HOP_HEIGHT = 190;
const PEDESTAL_DIP = 12;

/** The better the drink, the brighter its welcome. */
const WELCOMES: Readonly<
  Record<Quality, { light: Color; band: Color; rays: Color; raysOpacity: number; sparkles: number }>
> = {
  1: { light: '#F7D5DC', band: '#FFC9D9', rays: '#FFFFFF', raysOpacity: 110, sparkles: 0 },
  2: { light: '#8FDDB0', band: '#5FC690', rays: '#F0FFD8', raysOpacity: 200, sparkles: 2 },
  3: { light: '#8FB4F8', band: '#6C8FEE', rays: '#DDF8FF', raysOpacity: 240, sparkles: 4 },
  4: { light: '#FFAE2B', band: '#FFC21F', rays: '#FFF7B0', raysOpacity: 255, sparkles: 6 },
};
const FINEST: Quality = 4;

/** A drink hops from the cup onto its pedestal, into turning rays of light. */
export class DrinkStage extends Component {
  icon!: Sprite;
  pedestal!: GameNode;
  rays!: GameNode;
  /** Behind the rays. */
  light!: GameNode;
  /** The frame of the panel. */
  band!: GameNode;
  /** Rays around the whole panel, for the finest drinks. */
  halo!: GameNode;
  /** Twinkle around the drink. */
  sparkles: readonly GameNode[] = [];

  override onLoad(): void {
    for (const rays of [this.rays, this.halo])
      tween(rays).by(RAYS_TURN_SECONDS, { angle: 360 }).repeatForever().start();
    this.sparkles.forEach((sparkle, index) => {
      tween(sparkle)
        .delay(0.17 * index)
        .to(0.7, { scale: 0.45, opacity: 120 }, { easing: 'sineInOut' })
        .to(0.7, { scale: 1, opacity: 255 }, { easing: 'sineInOut' })
        .repeatForever()
        .start();
    });
  }

  present(quality: Quality): void {
    const { pedestal, rays } = this;
    const welcome = WELCOMES[quality];
    this.light.color = welcome.light;
    this.band.color = welcome.band;
    rays.color = welcome.rays;
    this.halo.active = quality === FINEST;
    // Quality 2 shows the first two sparkles, quality 1 none.
    for (const [index, sparkle] of this.sparkles.entries()) sparkle.active = index < welcome.sparkles;
    const drink = this.icon.node;
    // The drink's present place is where it will land, so it must be read before the next lines
    // move the drink, and the drink must be at rest there when present is called.
    const { x, y, height } = drink;
    const scale = RESULT_SIZE / height;
    drink.setPosition(RESULT_POINT.x, RESULT_POINT.y - RESULT_SIZE / 2).setScale(scale);
    // Leads from the cup back to the landing place, as drink.x and drink.y already hold the new
    // position.
    const way = { x: x - drink.x, y: y - drink.y };
    tween(drink)
      .parallel(
        tween(drink).jump(HOP_SECONDS, way, HOP_HEIGHT),
        tween(drink).to(HOP_SECONDS, { scaleX: 0.94, scaleY: 1.08 }, { easing: 'sineInOut' }),
      )
      .call(() => this.land(quality))
      .to(0.08, { scaleX: 1.16, scaleY: 0.82 }, { easing: 'quadOut' })
      .to(0.12, { scaleX: 0.94, scaleY: 1.08 }, { easing: 'sineInOut' })
      .to(0.16, { scale: 1 }, { easing: 'backOut' })
      .start();
    // Waits out the hop, then dips under the weight. The two steps cancel each other, so the
    // pedestal ends where it began.
    tween(pedestal)
      .delay(HOP_SECONDS)
      .by(0.08, { y: -PEDESTAL_DIP }, { easing: 'quadOut' })
      .by(0.22, { y: PEDESTAL_DIP }, { easing: 'backOut' })
      .start();
    // Hidden during the hop, also when an earlier drink had left them visible.
    rays.opacity = 0;
    tween(rays).delay(HOP_SECONDS).to(0.4, { opacity: welcome.raysOpacity }, { easing: 'sineOut' }).start();
  }

  private land(quality: Quality): void {
    const { x, y, height } = this.icon.node;
    // The burst grows with the quality, from 7 pieces to 28, and starts a little below the middle
    // of the drink's height.
    sparkleBurst(this.node, { x, y: y + height * 0.4 }, { count: 7 * quality, reach: 330 });
  }
}
