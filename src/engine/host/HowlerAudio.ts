import type { Howl } from 'howler';
import type { AudioDriver, Log, PlaybackHandle } from '../core/host/Host';

interface Playback {
  channel: string;
  howl: Howl | null;
  /** The player's number for this one sound. */
  sound: number | undefined;
}

/**
 * Plays the game's sounds. Browsers stay silent until the first touch: loops asked for before it start then, short
 * sounds are dropped.
 */
export class HowlerAudio implements AudioDriver {
  private readonly playbacks = new Map<string, Playback>();
  private readonly clips = new Map<string, Promise<Howl>>();
  private nextId = 1;
  private touched = false;
  /** The sound library, fetched with the first sound. */
  private library: typeof import('./loadHowl') | null = null;

  constructor(
    private readonly filesOf: (clipPath: string) => Promise<string[]>,
    private readonly log: Log,
  ) {
    const unlock = () => {
      this.touched = true;
    };
    for (const type of ['pointerup', 'keydown']) window.addEventListener(type, unlock, { capture: true, once: true });
  }

  play(channel: string, clipPath: string, options: { loop: boolean; volumeScale: number }): PlaybackHandle | null {
    if (!options.loop && !this.touched) return null;
    const playbackId = `sound-${this.nextId++}`;
    const playback: Playback = { channel, howl: null, sound: undefined };
    this.playbacks.set(playbackId, playback);
    this.clip(clipPath).then(
      (howl) => {
        // Stopped while it was loading.
        if (!this.playbacks.has(playbackId)) return;
        playback.howl = howl;
        playback.sound = howl.play();
        howl.loop(options.loop, playback.sound);
        howl.volume(options.volumeScale, playback.sound);
        if (!options.loop) howl.once('end', () => this.playbacks.delete(playbackId), playback.sound);
      },
      (error) => {
        this.playbacks.delete(playbackId);
        this.log.warn('[Audio] cannot play', clipPath, error);
      },
    );
    return { playbackId, channel, clipId: clipPath };
  }

  stop(playbackId: string): void {
    const playback = this.playbacks.get(playbackId);
    this.playbacks.delete(playbackId);
    playback?.howl?.stop(playback.sound);
  }

  stopChannel(channel: string): void {
    for (const [id, playback] of this.playbacks) if (playback.channel === channel) this.stop(id);
  }

  stopAll(): void {
    for (const id of this.playbacks.keys()) this.stop(id);
  }

  setPaused(paused: boolean): void {
    const context = this.library?.audioContext();
    if (!context) return;
    if (paused) void context.suspend();
    else if (this.touched) void context.resume();
  }

  private clip(path: string): Promise<Howl> {
    const present = this.clips.get(path);
    if (present) return present;
    const clip = this.load(path);
    this.clips.set(path, clip);
    clip.catch(() => this.clips.delete(path));
    return clip;
  }

  private async load(path: string): Promise<Howl> {
    const [files, library] = await Promise.all([this.filesOf(path), import('./loadHowl')]);
    this.library = library;
    return library.loadHowl(files);
  }
}
