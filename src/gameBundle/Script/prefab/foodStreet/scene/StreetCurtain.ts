import { Component, type GameNode, tween } from '@engine';
import { type ColorStop, componentOf, VerticalGradient } from '@loader/kit';
import { getActiveAtmospherePeriod } from '@loader/service/ambience/AtmosphereTimePeriod';
import type { StreetScenery } from './StreetScenery';

const SKY: readonly ColorStop[] = [
  [124, 201, 240, 255],
  [221, 241, 246, 255],
  [255, 224, 190, 255],
];
const NIGHT_SHADE = '#5A4C9E';
const LIFT_SECONDS = 0.3;
/** A picture that never comes must not hide the others. */
const LONGEST_WAIT_SECONDS = 6;

/** A plain sky that hides the street while its pictures arrive one by one. */
export class StreetCurtain extends Component {
  scenery!: StreetScenery;
  /** Hops to show that something is going on. */
  mascot!: GameNode;

  private waited = 0;

  override onLoad(): void {
    componentOf(this.node, VerticalGradient).show(SKY);
    if (getActiveAtmospherePeriod() === 'night') this.node.color = NIGHT_SHADE;
    tween(this.mascot).jump(0.5, { x: 0, y: 0 }, 36).delay(0.1).repeatForever().start();
  }

  override update(dt: number): void {
    this.waited += dt;
    if (!this.scenery.isComplete && this.waited < LONGEST_WAIT_SECONDS) return;
    this.enabled = false;
    tween(this.node)
      .to(LIFT_SECONDS, { opacity: 0 }, { easing: 'sineOut' })
      .call(() => this.node.destroy())
      .start();
  }
}
