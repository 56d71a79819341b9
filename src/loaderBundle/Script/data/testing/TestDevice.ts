import type { PlayerDataSyncResult } from '../../channel/PlayerDataSyncResult';
import { TestCloud, TestPlatform } from '../../channel/testing/TestPlatform';
import { EventBus } from '../../event/EventManager';
import { GameEvent, type GameEventName } from '../../event/GameEvent';
import { GameDataManager } from '../GameDataManager';
import type { PlayerDataPayload } from '../GameDataTypes';
import { FaultyDriver } from './FaultyDriver';

/** One device with its own store, playing on a cloud that it may share with others. */
export class TestDevice {
  readonly driver = new FaultyDriver();
  data = new GameDataManager();
  /** What was announced since the last look, as [name, payload]. */
  announced: [GameEventName, unknown][] = [];
  private events = new EventBus();

  constructor(
    readonly cloud = new TestCloud(),
    /** Without it the device plays on its own save only. */
    private readonly hasCloud = true,
  ) {}

  /** Starts the game anew, as after its end. */
  async start(): Promise<GameDataManager> {
    this.data.reset();
    this.data = new GameDataManager();
    this.events = new EventBus();
    for (const name of Object.values(GameEvent)) {
      this.events.on(name, (payload) => this.announced.push([name, payload]), this);
    }
    const platform = new TestPlatform(this.cloud, 'player');
    const { data } = this;
    const upload = (payload: PlayerDataPayload, force: boolean) => this.upload(platform, payload, force);
    this.sync = async () => {
      const payload = data.readPlayerDataForSync();
      if (!payload) return null;
      const result = await upload(payload, false);
      if (!result.success) data.noteSaveSyncFailure(result.errorCode);
      return result;
    };
    await data.initialize(
      {
        channelId: platform.channelId,
        sdkId: platform.getSdkId(),
        localDriver: this.driver,
        ...(this.hasCloud && {
          resolvePlayerData: (local) => platform.loadPlayerData(local),
          saveReview: {
            isCurrent: () => this.data === data,
            isBusy: () => platform.playerDataUploadBusy,
            upload: (payload) => upload(payload, true),
            reload: (local) => platform.reloadPlayerData(local),
          },
        }),
      },
      this.events,
    );
    this.events.emit(GameEvent.SCENE_MAIN_READY, {});
    return data;
  }

  /** The periodic upload; null when the save has nothing for it. */
  sync: () => Promise<PlayerDataSyncResult | null> = async () => null;

  emit(...args: Parameters<EventBus['emit']>): void {
    this.events.emit(...args);
  }

  on(name: GameEventName, handler: () => void): void {
    this.events.on(name, handler, this);
  }

  takeAnnounced(): [GameEventName, unknown][] {
    return this.announced.splice(0);
  }

  private async upload(platform: TestPlatform, payload: PlayerDataPayload, force: boolean) {
    const result = await platform.syncPlayerData(payload, force);
    if (result.success) {
      const { revision, checksum, accountKey } = payload;
      this.emit(GameEvent.PLAYER_DATA_SYNCED, { revision, checksum, accountKey, archive: payload });
    }
    return result;
  }
}
