import { engine, type GameNode, Graphics, tween } from '@engine';
import { box, palette, picture, screenSized } from '@loader/kit';
import { sparkleBurst } from '../../commPre/sparkleBurst';
import { RESULT_POINT } from './mergePoints';

/** The drink's dialog takes the shade over as it is. */
export const SHADE_OPACITY = 125;
const BEHIND = -2;
const HALO_SIZE = 900;
/** Over the cup's rim. */
const BUBBLES = { count: 16, interval: 0.13, left: -88, width: 182, y: 722, rise: 120 };

/** The cup boils; the bar grows dark around the drink that is about to appear, which then shines. */
export class MergeLights {
  private readonly shade: GameNode;

  constructor(private readonly stage: GameNode) {
    this.shade = screenSized(
      picture(stage, 'white', { name: 'Shade', color: palette.dim, opacity: 0, zIndex: BEHIND }).node,
    );
  }

  simmer(): void {
    const { count, interval, left, width, y, rise } = BUBBLES;
    for (let i = 0; i < count; i++) {
      const x = left + width * engine.random.next();
      const radius = 7 + 9 * engine.random.next();
      const bubble = box(this.stage, { name: 'Bubble', x, y, scale: 0.3, opacity: 0, zIndex: BEHIND });
      const shape = bubble.addComponent(Graphics, { fillColor: palette.white, fillAlpha: 130, lineWidth: 3 });
      shape.strokeColor = palette.white;
      shape.circle(0, 0, radius).fill().stroke();
      tween(bubble)
        .delay(i * interval)
        .to(0.12, { opacity: 255, scale: 1 }, { easing: 'backOut' })
        .by(0.6, { y: rise, x: 24 * (engine.random.next() - 0.5) }, { easing: 'sineOut' })
        .to(0.1, { scale: 1.5, opacity: 0 })
        .start();
    }
  }

  /** The materials go into the drink. */
  darken(): void {
    tween(this.shade).to(0.4, { opacity: SHADE_OPACITY }, { easing: 'sineOut' }).start();
  }

  splash(): void {
    sparkleBurst(this.stage, RESULT_POINT, { count: 10, reach: 230, size: 40 });
  }

  brighten(): void {
    const { stage } = this;
    const size = { width: HALO_SIZE, height: HALO_SIZE };
    const look = { name: 'Halo', color: '#FFE58A', scale: 0.3, zIndex: BEHIND };
    const halo = picture(stage, 'rays', { ...RESULT_POINT, ...size, ...look }).node;
    tween(halo)
      .parallel(
        tween(halo).by(0.6, { angle: 40 }),
        tween(halo).to(0.3, { scale: 1 }, { easing: 'backOut' }).to(0.3, { opacity: 0 }),
      )
      .start();
    sparkleBurst(stage, RESULT_POINT, { count: 16, reach: 360, size: 60 });
  }
}
