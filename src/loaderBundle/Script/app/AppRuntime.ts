import type { AudioManager } from '../audio/AudioManager';
import type { BasePlatform } from '../channel/BasePlatform';
import type { ConfigRuntime } from '../config/ConfigRuntime';
import type { DebugLogger } from '../debug/DebugLogger';
import { EventManager } from '../event/EventManager';

export interface DebugRuntime {
  logger: DebugLogger;
}

export interface AudioRuntime {
  audioManager: AudioManager;
}

export interface ChannelRuntime {
  platform: BasePlatform;
}

/** The records that start-up makes once per launch, and the one place that forgets them before a restart. */
export class AppRuntime {
  private static config: ConfigRuntime | null = null;
  private static debug: DebugRuntime | null = null;
  private static audio: AudioRuntime | null = null;
  private static channel: ChannelRuntime | null = null;
  private static resetGameData: () => void = () => {};
  private static clearChannel: () => void = () => {};

  static setConfigRuntime(runtime: ConfigRuntime): void {
    AppRuntime.config = runtime;
  }

  static getConfigRuntime(): ConfigRuntime {
    return initialized(AppRuntime.config, 'config');
  }

  static setDebugRuntime(runtime: DebugRuntime): void {
    AppRuntime.debug = runtime;
  }

  static getDebugRuntime(): DebugRuntime {
    return initialized(AppRuntime.debug, 'debug');
  }

  static setAudioRuntime(runtime: AudioRuntime): void {
    AppRuntime.audio = runtime;
  }

  static getAudioRuntime(): AudioRuntime {
    return initialized(AppRuntime.audio, 'audio');
  }

  /** The channel then clears this registry before it restarts the game. */
  static setChannelRuntime(runtime: ChannelRuntime): void {
    AppRuntime.channel = runtime;
    runtime.platform.setRestartCleanupHandler(() => AppRuntime.clear());
  }

  static getChannelRuntime(): ChannelRuntime {
    return initialized(AppRuntime.channel, 'channel');
  }

  /** The game data manager names its reset when its module loads, so that this module stays below it. */
  static onResetGameData(reset: () => void): void {
    AppRuntime.resetGameData = reset;
  }

  /** As `onResetGameData`, for the holder of the channel. */
  static onClearChannel(clear: () => void): void {
    AppRuntime.clearChannel = clear;
  }

  /** Forgets everything that belongs to this launch and account. */
  static clear(): void {
    AppRuntime.resetGameData();
    EventManager.clear();
    AppRuntime.config = null;
    AppRuntime.debug = null;
    AppRuntime.audio = null;
    AppRuntime.channel = null;
    AppRuntime.clearChannel();
  }
}

function initialized<T>(runtime: T | null, name: string): T {
  if (!runtime) throw new Error(`app ${name} runtime is not initialized`);
  return runtime;
}
