/*
 * Keeps ten bubbles rising above the counter. Each node is drawn once and then reused: when its
 * flight is over it gets a new random one. `tick` ages the flights by the step, while the sideways
 * sway follows the running time.
 */
import { type Color, type GameNode, Graphics } from '@engine';
import { anyOf } from '@loader/common/anyOf';
import { box, drawGlint, palette } from '@loader/kit';
import { fadeOver } from '../../commPre/ambience/fadeOver';

const COUNT = 10;
const TINTS: readonly Color[] = [palette.white, '#D2F2FF', '#FFE0EE'];
const FADE_IN_SHARE = 0.18;

/** One way up, from where a bubble appears until it has faded. */
function anyFlight() {
  return {
    x: anyOf([-410, 410]),
    y: anyOf([430, 670]),
    vy: anyOf([22, 44]),
    swayAmp: anyOf([10, 24]),
    swaySpeed: anyOf([1.1, 2.2]),
    duration: anyOf([5.5, 10]),
    /** Seconds lived of `duration`. */
    life: 0,
  };
}

/** Soft bubbles that rise from the counter. */
export class Bubbles {
  private readonly bubbles: { node: GameNode; flight: ReturnType<typeof anyFlight> }[];

  constructor(parent: GameNode) {
    const layer = box(parent, { name: 'AmbientBubbles' });
    this.bubbles = Array.from({ length: COUNT }, (_, index) => {
      const node = box(layer, { name: `Bubble_${index}`, opacity: 0 });
      // Radii of 5, 8, 11 and 14 against three tints: the pairs repeat after twelve, so no two of
      // the ten bubbles are alike.
      drawBubble(node.addComponent(Graphics), 5 + (index % 4) * 3, TINTS[index % TINTS.length]!);
      const flight = anyFlight();
      // So that they start out of step.
      flight.life = anyOf([0, flight.duration]);
      return { node, flight };
    });
  }

  tick(step: number, elapsed: number): void {
    this.bubbles.forEach((bubble, index) => {
      bubble.flight.life += step;
      // The height is summed up in the flight and not on the node, and the sway below is added to
      // a fixed x, so it never builds up.
      bubble.flight.y += bubble.flight.vy * step;
      // Replacing the flight before it is read keeps `life / duration` below 1 for the fade.
      if (bubble.flight.life >= bubble.flight.duration) bubble.flight = anyFlight();
      const { x, y, swayAmp, swaySpeed, life, duration } = bubble.flight;
      bubble.node.setPosition(x + swayAmp * Math.sin(elapsed * swaySpeed + 0.9 * index), y);
      // The peak opacity is 145, 173 or 201, depending on the index.
      bubble.node.opacity = Math.round((145 + (index % 3) * 28) * fadeOver(life / duration, FADE_IN_SHARE));
    });
  }
}

function drawBubble(g: Graphics, radius: number, tint: Color): void {
  Object.assign(g, { fillColor: tint, fillAlpha: 85, strokeColor: palette.white, strokeAlpha: 185, lineWidth: 1.6 });
  g.circle(0, 0, radius).fill().stroke();
  // The lower limit is for the smallest bubble: 0.24 * 5 would give a glint of 1.2.
  drawGlint(g, { size: Math.max(1.5, 0.24 * radius), offset: 0.34 * radius, alpha: 225 });
}
