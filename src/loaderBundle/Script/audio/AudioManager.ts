/*
 * Turns requests for sounds into calls to the audio driver. A request is resolved to a clip,
 * checked against the channel's switch and the repeat limit, and given its final volume before the
 * driver sees it. The manager keeps the handles of what it started and the current clip of each
 * channel. Music is also remembered as a wish, which outlives switching the channel off but not a
 * deliberate stop.
 */
import { type AudioDriver, engine, type PlaybackHandle } from '@engine';
import { clamp } from '../common/clamp';
import type { DebugLogger } from '../debug/DebugLogger';
import type { EventBus } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';
import { AudioChannel } from './AudioChannel';
import { clipOfSound, SHORT_CLIPS } from './soundClips';

/** A clip that began less than this ago would only be heard as a louder one. */
const SHORTEST_REPEAT_MS = 50;

export interface PlayOptions {
  /**
   * Counts for effects and interface sounds only; music and ambient sounds loop whatever is given
   * here.
   */
  loop?: boolean;
  /** Multiplied with the channel's volume; 1 when absent. */
  volumeScale?: number;
}

export interface AudioChannelState {
  enabled: boolean;
  /** 0 to 1. */
  volume: number;
  /** Clip of the last playback that was started and not stopped. */
  currentClipId?: string;
}

/** Plays sounds by id on four channels, each with a switch and a volume. */
export class AudioManager {
  private readonly channels: Record<AudioChannel, AudioChannelState> = {
    [AudioChannel.BGM]: { enabled: true, volume: 1 },
    [AudioChannel.SFX]: { enabled: true, volume: 1 },
    [AudioChannel.UI]: { enabled: true, volume: 1 },
    [AudioChannel.AMBIENT]: { enabled: true, volume: 1 },
  };
  private readonly playbacks = new Map<string, PlaybackHandle>();
  /** When each clip last began, by channel and clip, on the monotonic clock. */
  private readonly lastStarts = new Map<string, number>();
  /** Music asked for last, also while music was off: it starts when the player turns music on. */
  private wantedMusic: { sound: string; options: PlayOptions } | null = null;

  constructor(
    private readonly driver: AudioDriver,
    private readonly events: EventBus,
    private readonly logger: DebugLogger,
  ) {}

  /** Fetches all effects, so that none comes late the first time. */
  prepareEffects(): void {
    // The method is optional, so a driver without it just skips the early fetch.
    this.driver.prepare?.(SHORT_CLIPS);
  }

  playBgm(sound: string, options: PlayOptions = {}): PlaybackHandle | null {
    // Stored before the attempt, because playing returns null while music is off and the wish must
    // survive that.
    this.wantedMusic = { sound, options };
    return this.playLoop(AudioChannel.BGM, sound, options);
  }

  playAmbient(sound: string, options: PlayOptions = {}): PlaybackHandle | null {
    return this.playLoop(AudioChannel.AMBIENT, sound, options);
  }

  playSfx(sound: string, options: PlayOptions = {}): PlaybackHandle | null {
    return this.play(AudioChannel.SFX, sound, options);
  }

  playUi(sound: string, options: PlayOptions = {}): PlaybackHandle | null {
    return this.play(AudioChannel.UI, sound, options);
  }

  /**
   * A deliberate stop: the music is forgotten too, so turning the channel on later stays quiet.
   * Use silence where the wish has to be kept.
   */
  stopChannel(channel: AudioChannel): void {
    if (channel === AudioChannel.BGM) this.wantedMusic = null;
    this.silence(channel);
  }

  stopAll(): void {
    // Stopping channel by channel also resets each current clip and the remembered music, which
    // the driver's own stopAll knows nothing of.
    for (const channel of Object.values(AudioChannel)) this.stopChannel(channel);
    this.driver.stopAll();
    this.playbacks.clear();
  }

  stopPlayback(playbackId: string): void {
    const handle = this.playbacks.get(playbackId);
    if (!handle) return;
    this.driver.stop(playbackId);
    this.playbacks.delete(playbackId);
    const channel = handle.channel as AudioChannel;
    const state = this.channels[channel];
    // If a different clip has started on the channel since, that one stays current, and the
    // remembered music is left alone.
    if (state.currentClipId !== handle.clipId) return;
    state.currentClipId = undefined;
    if (channel === AudioChannel.BGM) this.wantedMusic = null;
  }

  setChannelEnabled(channel: AudioChannel, enabled: boolean): void {
    const state = this.channels[channel];
    // Must be read before the switch is overwritten. Turning on a channel that is already on would
    // otherwise restart its music.
    const isTurnedOn = enabled && !state.enabled;
    state.enabled = enabled;
    // Uses silence and not stopChannel, so the remembered music is still there when the channel is
    // turned on again.
    if (!enabled) this.silence(channel);
    this.announce(channel);
    if (isTurnedOn && channel === AudioChannel.BGM && this.wantedMusic) {
      this.playLoop(channel, this.wantedMusic.sound, this.wantedMusic.options);
    }
  }

  setChannelVolume(channel: AudioChannel, volume: number): void {
    // The stored volume is multiplied into sounds that start from now on; listeners learn of the
    // change through the event.
    this.channels[channel].volume = normalizeVolume(volume);
    this.announce(channel);
  }

  getChannelState(channel: AudioChannel): AudioChannelState {
    // A copy, so that callers cannot change the channel through it.
    return { ...this.channels[channel] };
  }

  private playLoop(channel: AudioChannel, sound: string, options: PlayOptions): PlaybackHandle | null {
    // One loop at a time per channel: the old one ends first, even if the new one is then refused.
    this.silence(channel);
    return this.play(channel, sound, { ...options, loop: true });
  }

  /**
   * Returns null when the channel is off, the clip began too recently or the driver refuses.
   * Nothing is recorded in these cases, so the current clip and the start times change only for a
   * sound that really began.
   */
  private play(channel: AudioChannel, sound: string, options: PlayOptions): PlaybackHandle | null {
    const clipId = clipOfSound(sound);
    const state = this.channels[channel];
    if (!state.enabled) {
      this.logger.warn('audio channel is disabled', { channel, clipId });
      return null;
    }
    // The channel is part of the key, so the same clip may begin on two channels at once.
    const startKey = `${channel} ${clipId}`;
    const now = engine.clock.nowMs();
    // Loops are exempt: playLoop has just silenced the channel, and a refusal would leave it
    // quiet. A clip without an earlier start compares with minus infinity and always passes.
    if (!options.loop && now - (this.lastStarts.get(startKey) ?? Number.NEGATIVE_INFINITY) < SHORTEST_REPEAT_MS) {
      return null;
    }
    // The spread comes first, so the settled loop flag and final volume replace the raw options. A
    // channel at 0.5 and a scale of 0.34 give 0.17.
    const handle = this.driver.play(channel, clipId, {
      ...options,
      loop: options.loop ?? false,
      volumeScale: normalizeVolume((options.volumeScale ?? 1) * state.volume),
    });
    if (!handle) {
      this.logger.warn('audio driver rejected playback', { channel, clipId });
      return null;
    }
    // Noted after the driver has accepted, so a refused sound can be tried again at once.
    this.lastStarts.set(startKey, now);
    this.playbacks.set(handle.playbackId, handle);
    state.currentClipId = clipId;
    return handle;
  }

  /**
   * Ends all sounds of a channel and drops their handles, but keeps the remembered music. Both a
   * change of loop and the switch rely on that.
   */
  private silence(channel: AudioChannel): void {
    this.driver.stopChannel(channel);
    for (const [id, handle] of this.playbacks) {
      if (handle.channel === channel) this.playbacks.delete(id);
    }
    this.channels[channel].currentClipId = undefined;
  }

  private announce(channel: AudioChannel): void {
    const { enabled, volume } = this.channels[channel];
    this.events.emit(GameEvent.AUDIO_SETTING_CHANGED, { channel, enabled, volume });
  }
}

/**
 * Anything that is not finite becomes full volume, because clamping NaN would not give a usable
 * number. Finite values are cut to the range, so 3 becomes 1 and -2 becomes 0.
 */
function normalizeVolume(volume: number): number {
  return Number.isFinite(volume) ? clamp(volume, 0, 1) : 1;
}
