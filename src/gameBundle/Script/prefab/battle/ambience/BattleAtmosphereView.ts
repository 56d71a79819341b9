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
    this.rain.tick(step, this.clock.elapsed);
    if (this.clock.slowStep > 0) this.drift(this.clock.slowStep, this.clock.elapsed);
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

  private drift(step: number, elapsed: number): void {
    this.clouds.tick(step, elapsed);
    this.bubbles.tick(step, elapsed);
    this.stars.tick(elapsed);
    this.decor.tick(elapsed);
  }
}
