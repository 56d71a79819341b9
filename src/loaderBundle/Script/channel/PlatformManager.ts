import { engine, loadCode } from '@engine';
import { AppRuntime } from '../app/AppRuntime';
import { type PlayerDataPayload, validatePlayerDataPayload } from '../data/GameDataTypes';
import type { EventBus } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';
import { resetItemIconLoadPolicy } from '../util/ItemIconLoadPolicy';
import { BasePlatform, type InitCallback } from './BasePlatform';
import { IOSPlatform } from './ios/IOSPlatform';
import { choosePlatform, Platform } from './PlatformType';
import { failedSync, type PlayerDataSyncResult } from './PlayerDataSyncResult';
import { WebPlatform } from './web/WebPlatform';

export interface PlatformOptions {
  platform?: BasePlatform;
}

type ChannelClass = new () => BasePlatform;

const channelClasses = new Map<Platform, ChannelClass>([
  [Platform.Web, WebPlatform],
  [Platform.IOS, IOSPlatform],
]);

/** Channels that need a host: only players who are in one fetch their code, each a file of that name. */
const HOSTED_CHANNELS: Partial<Record<Platform, [file: string, load: () => Promise<ChannelClass>]>> = {
  [Platform.Douyin]: ['DYPlatform', async () => (await import('./douyin/DYPlatform')).DYPlatform],
  [Platform.Android]: ['AndroidPlatform', async () => (await import('./android/AndroidPlatform')).AndroidPlatform],
};

/** Holds the one channel object and is the only road by which player data is uploaded. */
export class PlatformManager {
  static readonly instance = new PlatformManager();

  private channel: BasePlatform | null = null;
  private events: EventBus | null = null;
  /** Raised whenever answers of running uploads stop counting. */
  private syncGeneration = 0;
  private legacyCleanupSuspended = false;

  /** The channel of this run, made and initialised on first use. */
  get platform(): BasePlatform {
    return this.channel ?? this.createAndInit();
  }

  /** Whether this is the channel of the run; makes none. */
  isHolding(channel: BasePlatform): boolean {
    return this.channel === channel;
  }

  /** Takes a channel, or makes one, and initialises it. The callback may come later. */
  createAndInit(source: BasePlatform | PlatformOptions = {}, callback?: InitCallback): BasePlatform {
    const channel = source instanceof BasePlatform ? source : this.createPlatform(source);
    if (this.channel && this.channel !== channel) this.clear();
    resetItemIconLoadPolicy();
    this.channel = channel;
    channel.init(callback);
    return channel;
  }

  /** Fetches the code of the channel that this device belongs to; a channel in a host can be made only afterwards. */
  async loadChannelCode(): Promise<void> {
    const type = choosePlatform(engine.system);
    const code = HOSTED_CHANNELS[type];
    if (code && !channelClasses.has(type)) channelClasses.set(type, await loadCode(...code));
  }

  /** A channel that is neither initialised nor held yet. */
  createPlatform(options: PlatformOptions = {}): BasePlatform {
    return options.platform ?? this.createPlatformBySys();
  }

  setPlatform(channel: BasePlatform): BasePlatform {
    return this.createAndInit(channel);
  }

  clear(): void {
    this.invalidatePlayerDataSyncSession();
    this.channel?.dispose();
    this.channel = null;
  }

  /** Makes uploads possible and cleans up the server's older copies once the game runs. */
  initializePlayerDataSync(events: EventBus): void {
    this.invalidatePlayerDataSyncSession();
    this.events = events;
    this.legacyCleanupSuspended = false;
    engine.onHide(this.suspendLegacyCleanup, this);
    events.once(GameEvent.APP_RUNTIME_READY, this.cleanupLegacyPlayerData, this);
  }

  /** Uploads a save of the current account and announces it. Never rejects. */
  async syncPlayerData(payload: PlayerDataPayload, force = false): Promise<PlayerDataSyncResult> {
    const { channel, events, syncGeneration } = this;
    if (!channel || !events) return failedSync(0, 'player_data_sync_unavailable');
    const accountKey = channel.getSdkId();
    if (!validatePlayerDataPayload(payload) || payload.accountKey !== accountKey) {
      return failedSync(0, 'local_player_data_invalid');
    }
    const { revision, checksum } = payload;
    try {
      const result = await channel.syncPlayerData(payload, force);
      const isCurrent =
        this.syncGeneration === syncGeneration &&
        this.channel === channel &&
        this.events === events &&
        channel.getSdkId() === accountKey;
      if (!isCurrent) return failedSync(revision, 'player_data_sync_cancelled');
      if (result.success) {
        if (result.revision !== revision) return failedSync(revision, 'player_data_sync_revision_mismatch');
        const { isKeptHereOnly } = result;
        events.emit(GameEvent.PLAYER_DATA_SYNCED, { revision, checksum, accountKey, archive: payload, isKeptHereOnly });
      }
      return { ...result, revision };
    } catch {
      return failedSync(revision, 'player_data_sync_failed');
    }
  }

  /** Answers of uploads still running are dropped from now on. */
  invalidatePlayerDataSyncSession(): void {
    this.events?.targetOff(this);
    engine.offAppEvents(this);
    this.syncGeneration++;
    this.events = null;
  }

  private createPlatformBySys(): BasePlatform {
    const type = choosePlatform(engine.system);
    const Channel = channelClasses.get(type);
    if (!Channel) throw new Error(`the channel's code has not been loaded: ${type}`);
    return new Channel();
  }

  private suspendLegacyCleanup(): void {
    this.legacyCleanupSuspended = true;
  }

  private cleanupLegacyPlayerData(): void {
    engine.offAppEvents(this);
    if (this.legacyCleanupSuspended) return;
    this.channel?.cleanupLegacyPlayerData().catch((error: unknown) => {
      engine.log.warn('[PlatformManager] 旧存档维护未完成', error);
    });
  }
}

AppRuntime.onClearChannel(() => PlatformManager.instance.clear());
