import type { GameNode } from '@engine';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { box } from '@loader/kit';
import type { MergeResult } from '@loader/service/merge/MergeResult';
import { AmbienceClock } from '../../commPre/ambience/AmbienceClock';
import type { BarFeature } from '../BarFeature';
import { BarDecor } from './BarDecor';
import { BarLight } from './BarLight';
import { BarRain } from './BarRain';
import { Bubbles } from './Bubbles';
import { Clouds } from './Clouds';
import { CupMascot, type CupMascotOptions } from './cup/CupMascot';
import { lookOf } from './lookOf';
import { Stars } from './Stars';

/**
 * How often a second the scenery moves. Only frames in which something has moved are drawn, and even a bubble, the
 * quickest thing in clear weather, rises less than a phone's pixel from one of these to the next.
 */
const MOVES_PER_SECOND = { clear: 20, drizzle: 30 };
/** The screen's frames come a little early or late. */
const FRAME_SLACK_SECONDS = 0.004;
const DECOR_EVENTS = [GameEvent.BAR_JOURNAL_UPDATED, GameEvent.STORAGE_PLAYER_STATE_LOADED, GameEvent.GAME_DATA_RESET];

/** All hosts have the board's origin, but for `skyHost`, whose box the sky fills. */
interface BattleAtmosphereOptions extends CupMascotOptions {
  skyHost: GameNode;
  /** Above the counter and below everything that can be tapped or read, which so stays bright and dry. */
  ambientHost: GameNode;
}

/** What lives around the merge: the light of the hour, the weather, the player's decor, and the cup. */
export class BattleAtmosphereView implements BarFeature {
  private readonly clock = new AmbienceClock(() => this.showAtmosphere());
  private readonly light: BarLight;
  private readonly stars: Stars;
  private readonly clouds: Clouds;
  private readonly bubbles: Bubbles;
  private readonly decor: BarDecor;
  private readonly cup: CupMascot;
  private readonly rain: BarRain;
  private sinceMove = 0;

  constructor(options: BattleAtmosphereOptions) {
    // From back to front.
    const root = box(options.ambientHost, { name: 'BattleAtmosphereRoot' });
    this.light = new BarLight(options.skyHost, root);
    this.stars = new Stars(root);
    this.clouds = new Clouds(root);
    this.bubbles = new Bubbles(root);
    this.decor = new BarDecor(root);
    this.cup = new CupMascot(root, this.clock, options);
    this.rain = new BarRain(root);
  }

  mount(): void {
    this.showAtmosphere();
    this.decor.refresh();
    for (const name of DECOR_EVENTS) EventManager.on(name, () => this.decor.refresh(), this);
  }

  layOut(boardHeight: number): void {
    this.decor.layOut(boardHeight);
  }

  tick(seconds: number): void {
    const step = this.clock.advance(seconds);
    this.cup.tick(step);
    this.sinceMove += step;
    if (this.sinceMove + FRAME_SLACK_SECONDS < 1 / MOVES_PER_SECOND[this.clock.weather]) return;
    this.moveScenery(this.sinceMove, this.clock.elapsed);
    this.sinceMove = 0;
  }

  onIngredientAdded(slotIndex: number, elementId: string): void {
    this.cup.onIngredientAdded(slotIndex, elementId);
  }

  onMergeSettled(result: MergeResult): void {
    if (result.ok) this.cup.onMergeSucceeded(result.isNewDiscovery);
    else this.cup.onMergeFailed();
  }

  /** Nodes, their movements and their pictures go with the board. */
  destroy(): void {
    EventManager.targetOff(this);
    this.clock.stop();
  }

  private showAtmosphere(): void {
    const look = lookOf(this.clock.period, this.clock.weather);
    this.light.show(look);
    this.stars.show(look.starOpacity);
    this.clouds.show(look.cloudOpacity);
    this.rain.setFalling(look.isRaining);
  }

  private moveScenery(step: number, elapsed: number): void {
    this.clouds.tick(step, elapsed);
    this.bubbles.tick(step, elapsed);
    this.stars.tick(elapsed);
    this.rain.tick(step, elapsed);
    this.decor.tick(elapsed);
  }
}
