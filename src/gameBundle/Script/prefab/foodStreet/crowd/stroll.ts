import { engine } from '@engine';
import { anyOf, type Range } from '@loader/common/anyOf';
import type { Crowd, NpcRuntime } from '@loader/service/street/crowd/Crowd';
import type { FoodStreetNpc } from './FoodStreetNpc';

const FADE_SECONDS = 0.25;
/** In seconds. */
const PAUSES = {
  beforeFirstStep: [0.05, 0.9],
  betweenSteps: [0.3, 0.9],
  turning: [0.15, 0.35],
  beforeLeaving: [0.2, 0.8],
  standing: [45, 75],
} as const satisfies Record<string, Range>;
const MOST_BLOCKED_TRIES = 6;

/** Plays one passer-by's visit from fading in to fading out. Its timers are the figure's own and end with it. */
export function stroll(crowd: Crowd, runtime: NpcRuntime, npc: FoodStreetNpc, onGone: () => void): void {
  const after = (pause: Range, next: () => void) => npc.scheduleOnce(next, anyOf(pause));
  const secondsToStay = () => (runtime.earliestExitTime - engine.clock.nowMs()) / 1000;

  function leave(pause: Range): void {
    const fadeOut = () => {
      runtime.state = 'exiting';
      npc.playExit(FADE_SECONDS, onGone);
    };
    npc.scheduleOnce(fadeOut, Math.max(anyOf(pause), secondsToStay()));
  }

  function tryStep(): void {
    const mayWalk = crowd.hasNpcMoveCapacity(runtime);
    const step = mayWalk ? crowd.prepareTransition(runtime) : null;
    if (step) {
      const walk = () => npc.playMove(step, runtime.moveSpeed, arrive);
      if (step.horizontallyFlipped === runtime.current.horizontallyFlipped) walk();
      else after(PAUSES.turning, walk);
    } else if (mayWalk && runtime.blockedMoveAttempts >= MOST_BLOCKED_TRIES && secondsToStay() <= 0) {
      leave(PAUSES.beforeLeaving);
    } else {
      after(PAUSES.betweenSteps, tryStep);
    }
  }

  function arrive(): void {
    crowd.arrive(runtime);
    if (runtime.routeSteps.length > 0) after(PAUSES.betweenSteps, tryStep);
    else leave(PAUSES.beforeLeaving);
  }

  npc.playEnter(FADE_SECONDS, () => {
    runtime.state = 'waiting';
    if (runtime.routeSteps.length > 0) after(PAUSES.beforeFirstStep, tryStep);
    else leave(PAUSES.standing);
  });
}
