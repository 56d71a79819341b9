import { engine, FlipBook, type FlipBookData, type GameNode, type Point, tween } from '@engine';
import { clamp } from '@loader/common/clamp';
import { box, bundlePicture, drawings, picture } from '@loader/kit';

const BURST_SIZE = 380;
/** Large enough to cover the screen from any shop. */
const SPOTLIGHT = { y: 70, width: 4800, height: 4800 };
/** Over the outer shops the bursts move in from the screen's edge. */
const EDGE_MARGIN = 120;
const FLIGHT_SECONDS = 0.32;
/** Where each rocket bursts, seen from the doorstep, and when it leaves. */
const ROCKETS = [
  { x: -190, y: 210, scale: 1, delay: 0 },
  { x: 195, y: 240, scale: 1.1, delay: 0.2 },
  { x: -230, y: 30, scale: 0.8, delay: 0.45 },
  { x: 225, y: 40, scale: 0.8, delay: 0.6 },
  { x: 0, y: 300, scale: 1.5, delay: 0.9 },
];

/** Rockets rise from `at` and burst over the house. The firework removes itself. */
export function playOpeningFirework(parent: GameNode, at: Point, data: FlipBookData): void {
  const firework = box(parent, { name: 'shopOpeningFirework', ...at });
  // Sparks would be lost among the street's own colours, so it darkens around the house.
  const spotlight = bundlePicture(firework, {
    name: 'spotlight',
    ...drawings.street('spotlight'),
    ...SPOTLIGHT,
    opacity: 0,
  });
  tween(spotlight.node).to(0.3, { opacity: 255 }).delay(1.4).to(0.45, { opacity: 0 }).start();
  const screen = engine.view.visibleSize();
  const onScreen = (offset: number, start: number, length: number) =>
    clamp(start + offset, EDGE_MARGIN - length / 2, length / 2 - EDGE_MARGIN) - start;
  for (const [index, { scale, delay, ...aim }] of ROCKETS.entries()) {
    const [x, y] = [onScreen(aim.x, at.x, screen.width), onScreen(aim.y, at.y, screen.height)];
    const burst = () => {
      const size = { width: BURST_SIZE, height: BURST_SIZE };
      const node = box(firework, { name: 'burst', x, y, scale, ...size, scaleX: index % 2 ? -scale : scale });
      const onComplete = () => (index === ROCKETS.length - 1 ? firework : node).destroy();
      node.addComponent(FlipBook, { data, onComplete }).play('animation');
    };
    const rocket = picture(firework, 'sparkle', { width: 44, height: 44, color: '#FFE58A', opacity: 0 }).node;
    tween(rocket)
      .delay(delay)
      .to(0, { opacity: 255 })
      .to(FLIGHT_SECONDS, { x, y, angle: 180 }, { easing: 'quadOut' })
      .call(burst)
      .call(() => rocket.destroy())
      .start();
  }
}
