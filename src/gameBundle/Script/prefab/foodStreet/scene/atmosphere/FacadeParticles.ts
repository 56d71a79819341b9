/*
 * Puts two or three small drawn nodes over each open shop and moves them in an endless loop.
 * `showShops` destroys the old nodes and builds a new list, which restarts them all. `tick` ages
 * each particle, then works out its place, scale and opacity from that age and from `elapsed`, so
 * nothing moves between ticks.
 */
import { type GameNode, Graphics } from '@engine';
import { box } from '@loader/kit';
import type { FacadeFxKind } from '@loader/service/street/shopPlaces';
import { fadeOver } from '../../../commPre/ambience/fadeOver';
import { FACADE_SHAPES } from './facadeShapes';
import type { OpenedFacade } from './lightPlaces';

const THIRD_PARTICLE_FROM_LEVEL = 3;
const SPACING = 22;
const FADE_IN_SHARE = 0.22;
const KINDS: Readonly<Record<FacadeFxKind, { swayAmp: number; maxAlpha: number }>> = {
  steam: { swayAmp: 10, maxAlpha: 185 },
  bubble: { swayAmp: 7, maxAlpha: 225 },
  heart: { swayAmp: 7, maxAlpha: 225 },
  neon: { swayAmp: 0, maxAlpha: 225 },
};

interface Particle {
  node: GameNode;
  kind: FacadeFxKind;
  originX: number;
  originY: number;
  phase: number;
  /** Seconds lived of `duration`. */
  life: number;
  duration: number;
  /**
   * Units per second, as it is multiplied by `life`.
   */
  vy: number;
}

/** Steam, hearts, bubbles and neon sparks over the roofs of the open shops. */
export class FacadeParticles {
  private readonly layer: GameNode;
  private particles: Particle[] = [];

  constructor(parent: GameNode) {
    this.layer = box(parent, { name: 'ShopFacadeFxLayer' });
  }

  showShops(facades: readonly OpenedFacade[]): void {
    this.layer.destroyAllChildren();
    this.particles = facades.flatMap((facade) => {
      const count = facade.level >= THIRD_PARTICLE_FROM_LEVEL ? 3 : 2;
      return Array.from({ length: count }, (_, number) => this.createShopFacadeParticleNode(facade, number, count));
    });
  }

  tick(step: number, elapsed: number): void {
    for (const particle of this.particles) {
      particle.life += step;
      // Starts again from exactly 0; what the step overshot is dropped.
      if (particle.life >= particle.duration) particle.life = 0;
      if (particle.kind === 'neon') flicker(particle, elapsed);
      else rise(particle, elapsed);
    }
  }

  private createShopFacadeParticleNode({ spec, index }: OpenedFacade, number: number, count: number): Particle {
    const { shopId, fxKind: kind, roofX, roofY, tint } = spec;
    // Centres the row on `roofX`: three particles stand at -22, 0 and 22 from it, two at -11 and
    // 11.
    const originX = roofX + SPACING * (number - (count - 1) / 2);
    const node = box(this.layer, { name: `FacadeFx_${shopId}_${number}`, x: originX, y: roofY });
    // Each kind needs a shape for the numbers 0 to 2, or the third particle of a shop at level 3
    // would throw here.
    FACADE_SHAPES[kind][number]!(node.addComponent(Graphics), tint);
    const duration = kind === 'neon' ? 1.8 + 0.35 * number : 2.2 + 0.45 * number;
    // Spreads the particles over the cycle so that they don't rise together: number 1 of three
    // steam puffs lasts 2.65 s and begins about 0.88 s in.
    const life = (number / count) * duration;
    return {
      node,
      kind,
      originX,
      originY: roofY,
      phase: 0.9 * index + 2.1 * number,
      life,
      duration,
      vy: 24 + 4 * number,
    };
  }
}

function flicker({ node, originX, originY, phase, life, duration }: Particle, elapsed: number): void {
  const age = life / duration;
  // Swings between 0.3 and 1, which takes the scale below from about 0.9 to 1.1.
  const brightness = 0.65 + 0.35 * Math.sin(3.8 * elapsed + phase);
  node.setPosition(originX, originY + 14 * age).setScale(0.82 + 0.28 * brightness);
  node.opacity = Math.round(KINDS.neon.maxAlpha * fadeOver(age, FADE_IN_SHARE) * brightness);
}

function rise({ node, kind, originX, originY, phase, life, duration, vy }: Particle, elapsed: number): void {
  const age = life / duration;
  const { swayAmp, maxAlpha } = KINDS[kind];
  node.setPosition(originX + Math.sin(2.1 * elapsed + phase) * swayAmp, originY + life * vy);
  // Steam grows steadily from 0.75 to 1.2; the others swell from 0.7 to 1.08 in mid-life and
  // shrink back.
  node.scale = kind === 'steam' ? 0.75 + 0.45 * age : 0.7 + 0.38 * Math.sin(Math.PI * age);
  node.opacity = Math.round(maxAlpha * fadeOver(age, FADE_IN_SHARE));
}
