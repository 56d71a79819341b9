import { FlipBook, type FlipBookData, type GameNode, type Point, tween } from '@engine';
import { box, picture } from '@loader/kit';

const BURST_SIZE = 300;
const FLIGHT_SECONDS = 0.32;
/** Where each rocket bursts, seen from the doorstep, and when it leaves. */
const ROCKETS = [
  { x: -130, y: 170, scale: 1, delay: 0 },
  { x: 135, y: 200, scale: 1.1, delay: 0.2 },
  { x: -50, y: 270, scale: 0.85, delay: 0.45 },
  { x: 100, y: 70, scale: 0.75, delay: 0.6 },
  { x: 0, y: 170, scale: 1.6, delay: 0.9 },
];

/** Rockets rise from `at` and burst over the house. The firework removes itself. */
export function playOpeningFirework(parent: GameNode, at: Point, data: FlipBookData): void {
  const firework = box(parent, { name: 'shopOpeningFirework', ...at });
  for (const [index, { x, y, scale, delay }] of ROCKETS.entries()) {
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
