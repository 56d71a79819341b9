/*
 * Moves a fixed set of small ellipses through the air and fades each in and out over its own
 * lifetime. The constructor makes the nodes but draws nothing on them, so recolorMotesForPeriod
 * has to run before there is anything to see. It also stores the period, from which tick takes the
 * direction, the peak opacity and the twinkle. Motes are never created or destroyed later: one
 * whose time is up is placed anew.
 */
import { type GameNode, Graphics } from '@engine';
import { anyOf } from '@loader/common/anyOf';
import { box, componentOf } from '@loader/kit';
import type { AtmospherePeriod } from '@loader/service/ambience/AtmosphereTimePeriod';
import { fadeOver } from '../../../commPre/ambience/fadeOver';
import { PERIOD_LOOKS } from './periodLooks';

const COUNT = 12;
const FADE_IN_SHARE = 0.2;

interface Mote {
  node: GameNode;
  phase: number;
  vx: number;
  vy: number;
  /** Seconds lived of `duration`. */
  life: number;
  duration: number;
}

/** What drifts in the air: petals that fall by day, dust and fireflies that rise at other times. */
export class StreetMotes {
  private readonly motes: Mote[];
  private period: AtmospherePeriod = 'day';

  constructor(parent: GameNode) {
    const layer = box(parent, { name: 'AmbientMotes' });
    this.motes = Array.from({ length: COUNT }, (_, index) => {
      const node = box(layer, { name: `StreetMote_${index}` });
      const mote = { node, phase: 1.1 * index, vx: 0, vy: 0, life: 0, duration: 0 };
      node.addComponent(Graphics);
      resetMote(mote);
      // Has to follow resetMote, which sets the duration used here and puts life back to 0.
      // Different starting ages keep the motes from fading in step.
      mote.life = anyOf([0, mote.duration]);
      return mote;
    });
  }

  recolorMotesForPeriod(period: AtmospherePeriod): void {
    this.period = period;
    const { color, alpha } = PERIOD_LOOKS[period].mote;
    const [wide, high] = period === 'day' ? [1.4, 0.8] : [1, 1];
    for (const [index, { node }] of this.motes.entries()) {
      // Three sizes in turn: 4.5, 6 and 7.5 at night, otherwise 4, 5.8 and 7.6. By day the largest
      // becomes 10.64 wide and 6.08 high, measured from its middle.
      const radius = period === 'night' ? 4.5 + (index % 3) * 1.5 : 4 + (index % 3) * 1.8;
      const g = Object.assign(componentOf(node, Graphics).clear(), { fillColor: color, fillAlpha: alpha });
      g.ellipse(0, 0, wide * radius, high * radius).fill();
    }
  }

  tick(step: number, elapsed: number): void {
    const { period } = this;
    const upwards = period === 'day' ? -1 : 1;
    for (const mote of this.motes) {
      mote.life += step;
      if (mote.life >= mote.duration) {
        resetMote(mote);
        continue;
      }
      const { node, phase, vx, vy, life, duration } = mote;
      // At night this swings between 0.56 and 1; each mote's phase sets it apart from its
      // neighbours.
      const twinkle = period === 'night' ? 0.78 + 0.22 * Math.sin(4.5 * elapsed + phase) : 1;
      node.setPosition(node.x + (vx + 9 * Math.sin(1.4 * elapsed + phase)) * step, node.y + upwards * vy * step);
      node.opacity = Math.round(
        PERIOD_LOOKS[period].mote.peakAlpha * fadeOver(life / duration, FADE_IN_SHARE) * twinkle,
      );
    }
  }
}

/**
 * Opacity 0 hides the jump to the new place.
 */
function resetMote(mote: Mote): void {
  mote.node.setPosition(anyOf([-480, 480]), anyOf([-760, 890])).opacity = 0;
  Object.assign(mote, { vx: anyOf([-14, 14]), vy: anyOf([10, 28]), duration: anyOf([5.5, 10.5]), life: 0 });
}
