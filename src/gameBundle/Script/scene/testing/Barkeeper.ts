import { engine } from '@engine';
import type { HeadlessGame } from '@engine/testing';
import { PlatformManager } from '@loader/channel/PlatformManager';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { getTodayKey } from '@loader/service/shared/barClock';
import { vi } from 'vitest';
import { DrinkTile } from '../../prefab/battle/guest/DrinkPickerRow';
import { SceneTips } from '../SceneTips';
import { NewPlayer } from '../tutorial/testing/NewPlayer';
import { type MainSceneOptions, startMainScene } from './startMainScene';

/** A player who knows the game and has guests and a cat to look after. */
export class Barkeeper extends NewPlayer {
  private readonly tipSpy = vi.spyOn(SceneTips.prototype, 'showGlobalTip');

  static override async start(
    options: MainSceneOptions = {},
    prepare?: (game: HeadlessGame) => void,
  ): Promise<Barkeeper> {
    return new Barkeeper(await startMainScene(options, prepare));
  }

  /** All that were shown to this player, the newest last. */
  get tips(): string[] {
    return this.tipSpy.mock.calls.map(([tip]) => (typeof tip === 'string' ? tip : tip.text));
  }

  get lastTip(): string | undefined {
    return this.tips.at(-1);
  }

  /** Puts a feature's record of today into the save. */
  remember(section: string, record: object): void {
    this.scene.world.data.saveOtherExtensionData(section, { dayKey: getTodayKey(), ...record });
  }

  /** The clock moves on without a frame. */
  beAway(minutes: number): void {
    this.game.setDeviceTime(engine.clock.deviceNowMs() + minutes * 60_000);
  }

  /** The game stays open as it is while a day passes. */
  async stayForADay(): Promise<void> {
    this.beAway(24 * 60);
    const nowMs = engine.clock.deviceNowMs();
    EventManager.emit(GameEvent.TIME_DAILY_REFRESHED, { dayKey: getTodayKey(), refreshMs: nowMs, nowMs });
    await this.wait();
  }

  /** Gives the channel adverts. Each one that plays waits in the answered list for its end. */
  allowAdverts(): ((isWatched: boolean) => void)[] {
    const playing: ((isWatched: boolean) => void)[] = [];
    const watchAd = (_placementId: string, answer: (isWatched: boolean) => void) => void playing.push(answer);
    Object.assign(PlatformManager.instance.platform, { watchAd });
    return playing;
  }

  /** Taps a drink of the picker. */
  async pick(drinkName: string): Promise<void> {
    const tiles = this.game.find('drinkScrollView').getComponentsInChildren(DrinkTile);
    const tile = tiles.find(({ node, nameLabel }) => node.activeInHierarchy && nameLabel.string === drinkName);
    if (!tile) throw new Error(`The picker shows no "${drinkName}"`);
    await this.tap(tile.node);
  }
}
