/*
 * Turns what happens on the board into the face, blush and flying effects of the cup. A table maps
 * ingredient moods, merge results, pokes and blinks to reactions, and they all pass through
 * react(), which replaces the current face at once and sets the time at which it ends. tick() has
 * to run with the scene: it alone brings the idle face back and starts the blinks. Pokes also make
 * a sound and a spoken line, and are limited by a cooldown of their own.
 */
import { engine, type GameNode, Graphics } from '@engine';
import { anyOf } from '@loader/common/anyOf';
import { clamp } from '@loader/common/clamp';
import { box } from '@loader/kit';
import { pickContextualQuip } from '@loader/service/ambience/cupQuips';
import { classifyIngredientMood, type IngredientMood } from '@loader/service/ambience/ingredientMood';
import type { AmbienceClock } from '../../../commPre/ambience/AmbienceClock';
import { replay } from '../../../commPre/moves';
import { CupSpeech } from './CupSpeech';
import {
  playElasticRing,
  spawnBurstParticles,
  spawnIceCrystals,
  spawnSteamPlumes,
  spawnSweatDrop,
  spawnTipsyBubbles,
} from './effects';
import { CUP_CENTER, type CupExpression, drawFace } from './faces';

const LAST_SLOT = 3;
const POKE_COOLDOWN_MS = 450;
const FIRST_BLINK_SECONDS = 3.2;
const BLINK_PAUSE_SECONDS = [3.4, 6.4] as const;

/**
 * The face ends after `seconds`, while the blush takes 0.12 s to rise, its hold, and 0.32 s to
 * fade. For spirit that is 1.74 s against a face of 1.7 s.
 */
interface Reaction {
  face: CupExpression;
  seconds: number;
  blush?: { holdSeconds: number; opacity: number };
  effect?(layer: GameNode, slotIndex: number): void;
}

const REACTIONS: Readonly<Record<IngredientMood | 'made' | 'discovered' | 'failed' | 'poked' | 'blink', Reaction>> = {
  ice: {
    face: 'chilled_ice',
    seconds: 1.5,
    blush: { holdSeconds: 0.5, opacity: 140 },
    effect: (layer) => spawnIceCrystals(layer, 5),
  },
  hot: {
    face: 'steaming_hot',
    seconds: 1.6,
    blush: { holdSeconds: 0.8, opacity: 195 },
    effect: (layer) => spawnSteamPlumes(layer, 4),
  },
  spirit: {
    face: 'tipsy_spirit',
    seconds: 1.7,
    blush: { holdSeconds: 1.3, opacity: 245 },
    effect: (layer) => spawnTipsyBubbles(layer, 6),
  },
  normal: {
    face: 'expect_slot',
    seconds: 1.1,
    blush: { holdSeconds: 0.55, opacity: 185 },
    // Slot 0 gives 4 sparks and slot 3 gives 7.
    effect: (layer, slotIndex) => spawnBurstParticles(layer, 4 + slotIndex, false),
  },
  made: {
    face: 'star_celebrate',
    seconds: 1.7,
    blush: { holdSeconds: 1.2, opacity: 235 },
    effect: (layer) => spawnBurstParticles(layer, 6, true),
  },
  discovered: {
    face: 'star_celebrate',
    seconds: 2.4,
    blush: { holdSeconds: 1.2, opacity: 235 },
    effect: (layer) => spawnBurstParticles(layer, 9, true),
  },
  failed: { face: 'wronged_fail', seconds: 2.2, effect: spawnSweatDrop },
  poked: {
    face: 'happy_poke',
    seconds: 0.72,
    blush: { holdSeconds: 0.85, opacity: 225 },
    effect(layer) {
      playElasticRing(layer);
      spawnBurstParticles(layer, 7, true);
    },
  },
  blink: { face: 'blink', seconds: 0.14 },
};

export interface CupMascotOptions {
  /** Holds the speech bubble. */
  overlayHost: GameNode;
  /** Then the cup neither blinks nor feels a poke. */
  isInteractionBlocked(): boolean;
  getSelectedCount(): number;
  playPokeSound(): void;
}

/** The big cup in the bar's picture, brought to life: it tastes what goes in, cheers, sulks, and answers a poke. */
export class CupMascot {
  private readonly layer: GameNode;
  private readonly blush: GameNode;
  private readonly canvas: Graphics;
  private readonly speech: CupSpeech;
  private currentExpression: CupExpression = 'idle';
  /** On the scene's clock. */
  private expressionResetAt = 0;
  private nextBlinkIn = FIRST_BLINK_SECONDS;
  /** On the monotonic clock. */
  private pokeCooldownUntil = 0;
  private quipIndex = 0;

  constructor(
    parent: GameNode,
    private readonly clock: Pick<AmbienceClock, 'elapsed' | 'period'>,
    private readonly options: CupMascotOptions,
  ) {
    this.layer = box(parent, { name: 'CupAtmosphereFx' });
    this.blush = box(this.layer, { name: 'CupBlushGlow', opacity: 0 });
    const cheeks = this.blush.addComponent(Graphics, { fillColor: '#FF86AE', fillAlpha: 130 });
    cheeks.ellipse(-82, 616, 26, 15).ellipse(86, 616, 26, 15).fill();
    this.canvas = box(this.layer, { name: 'CupExpressionCanvas', active: false }).addComponent(Graphics);
    const hitbox = box(parent, { name: 'CupPokeHitbox', ...CUP_CENTER, width: 276, height: 264 });
    hitbox.on('touchend', this.handleCupPoke, this);
    this.speech = new CupSpeech(options.overlayHost);
  }

  tick(step: number): void {
    // Expiry comes before the blink, so that a face ending in this step doesn't hold back a blink
    // that is due in it.
    if (this.currentExpression !== 'idle' && this.clock.elapsed >= this.expressionResetAt) this.setExpression('idle');
    this.nextBlinkIn -= step;
    if (this.nextBlinkIn > 0) return;
    // Drawn anew even when the blink is then withheld: one missed under another face or a dialog
    // isn't made up for, but waits out a whole new pause.
    this.nextBlinkIn = anyOf(BLINK_PAUSE_SECONDS);
    if (this.currentExpression === 'idle' && !this.options.isInteractionBlocked()) this.react(REACTIONS.blink);
  }

  onIngredientAdded(slotIndex: number, elementId: string): void {
    // The faces know four glances, 0 to 3. A slot of 7 becomes 3; unclamped, its glance would be
    // undefined and drawing expect_slot would throw.
    this.react(REACTIONS[classifyIngredientMood(elementId)], clamp(slotIndex, 0, LAST_SLOT));
  }

  onMergeSucceeded(isNewDiscovery: boolean): void {
    this.react(isNewDiscovery ? REACTIONS.discovered : REACTIONS.made);
  }

  onMergeFailed(): void {
    this.react(REACTIONS.failed);
  }

  private handleCupPoke(): void {
    const now = engine.clock.nowMs();
    // A refused poke leaves the cooldown as it is, so tapping on doesn't prolong it: of pokes at
    // 0, 300 and 460 ms the first and the third count.
    if (now < this.pokeCooldownUntil || this.options.isInteractionBlocked()) return;
    this.pokeCooldownUntil = now + POKE_COOLDOWN_MS;
    this.options.playPokeSound();
    this.react(REACTIONS.poked);
    // The index moves on only here, so refused pokes skip no line.
    this.speech.say(pickContextualQuip(this.quipIndex++, this.options.getSelectedCount(), this.clock.period));
  }

  /**
   * The latest reaction wins: ice at 10 s would end at 11.5 s, but a poke at 11 s puts happy_poke
   * in its place and moves the end to 11.72 s. Effects already flying go on.
   */
  private react({ face, seconds, blush, effect }: Reaction, slotIndex = 0): void {
    this.setExpression(face, slotIndex);
    this.expressionResetAt = this.clock.elapsed + seconds;
    if (blush) this.flashBlush(blush.holdSeconds, blush.opacity);
    effect?.(this.layer, slotIndex);
  }

  private setExpression(expression: CupExpression, slotIndex = 0): void {
    this.currentExpression = expression;
    this.canvas.node.active = expression !== 'idle';
    drawFace(this.canvas, expression, slotIndex);
  }

  /**
   * The step without changes is the hold. For ice the whole flash takes 0.12 + 0.5 + 0.32 = 0.94
   * s.
   */
  private flashBlush(holdSeconds: number, opacity: number): void {
    replay(this.blush, [
      [0.12, { opacity }, 'sineOut'],
      [holdSeconds, {}],
      [0.32, { opacity: 0 }, 'sineIn'],
    ]);
  }
}
