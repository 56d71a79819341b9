/*
 * Stands in for sound output by noting calls instead of making noise. A sound goes into the
 * running log, and a loop is also held under its playback id until it is stopped; one-shots have
 * no length here, so they never count as playing.
 */
import type { AudioDriver, PlaybackHandle } from '@engine';

export interface PlayedSound {
  channel: string;
  clip: string;
  loop: boolean;
  volume: number;
}

/** Writes down what would be heard. */
export class AudioRecorder implements AudioDriver {
  /** Everything played so far, in order. */
  readonly played: PlayedSound[] = [];
  /** Clips that were asked for ahead of time. */
  readonly prepared: string[] = [];
  private readonly loops = new Map<string, PlayedSound>();
  private nextId = 1;

  /** Loops that go on. */
  get playing(): PlayedSound[] {
    return [...this.loops.values()];
  }

  prepare(clipPaths: readonly string[]): void {
    this.prepared.push(...clipPaths);
  }

  play(channel: string, clip: string, options: { loop: boolean; volumeScale: number }): PlaybackHandle {
    const sound = { channel, clip, loop: options.loop, volume: options.volumeScale };
    const playbackId = `sound-${this.nextId++}`;
    this.played.push(sound);
    if (options.loop) this.loops.set(playbackId, sound);
    return { playbackId, channel, clipId: clip };
  }

  stop(playbackId: string): void {
    // The id of a one-shot or of a loop already stopped changes nothing.
    this.loops.delete(playbackId);
  }

  stopChannel(channel: string): void {
    // A Map allows entries to be deleted while it is iterated.
    for (const [id, sound] of this.loops) if (sound.channel === channel) this.loops.delete(id);
  }

  stopAll(): void {
    this.loops.clear();
  }
}
