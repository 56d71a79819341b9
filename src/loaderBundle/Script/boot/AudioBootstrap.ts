import { host } from '@engine';
import { AppRuntime, type AudioRuntime } from '../app/AppRuntime';
import { AudioManager } from '../audio/AudioManager';
import type { DebugLogger } from '../debug/DebugLogger';
import type { EventBus } from '../event/EventManager';

export interface AudioBootstrapOptions {
  eventManager: EventBus;
  logger: DebugLogger;
}

export function bootstrapAudio({ eventManager, logger }: AudioBootstrapOptions): AudioRuntime {
  const runtime = { audioManager: new AudioManager(host.audio, eventManager, logger) };
  AppRuntime.setAudioRuntime(runtime);
  return runtime;
}
