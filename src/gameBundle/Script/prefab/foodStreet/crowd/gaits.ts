import { calmSlowBeat, type GameNode, type Tween, tween } from '@engine';
import type { MotionStyle } from '@loader/service/street/crowd/roleProfiles';

type Gait = (figure: GameNode) => Tween<GameNode>;

const stride = (steps: Tween<GameNode>, angle: number) =>
  steps
    .to(0.12, { y: 5.5, angle, scaleX: 0.98, scaleY: 1.03 }, { easing: 'sineOut' })
    .to(0.12, { y: 0, angle: 0, scaleX: 1.02, scaleY: 0.98 }, { easing: 'sineIn' });

/** One round of each way to move, and of standing. */
export const GAITS: Readonly<Record<MotionStyle | 'breathe', Gait>> = {
  walk: (figure) => stride(stride(tween(figure), 2.6), -2.6),
  ride: (figure) =>
    tween(figure)
      .to(0.14, { y: 2.5, angle: 1.1 }, { easing: 'sineInOut' })
      .to(0.14, { y: 0, angle: -1.1 }, { easing: 'sineInOut' }),
  breathe: (figure) =>
    tween(figure)
      .to(1.2, { scaleX: 0.992, scaleY: 1.022 }, { easing: 'sineInOut' })
      .to(1.2, { scaleX: 1, scaleY: 1 }, { easing: 'sineInOut' })
      .onSlowBeat(calmSlowBeat),
};

export const hop: Gait = (figure) =>
  tween(figure)
    .to(0.08, { scaleX: 1.1, scaleY: 0.88, y: 0 }, { easing: 'sineOut' })
    .to(0.14, { scaleX: 0.94, scaleY: 1.12, y: 14 }, { easing: 'sineOut' })
    .to(0.14, { scaleX: 1, scaleY: 1, y: 0 }, { easing: 'sineIn' });
