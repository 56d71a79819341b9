/*
 * Tests AudioManager against a fake driver that keeps a list of what sounds right now. Each test
 * gets a new driver, event bus and manager, so neither earlier playbacks nor start times carry
 * over. Tests that depend on the repeat limit set the engine's clock by hand.
 */
import { type AudioDriver, engine } from '@engine';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { DebugLogger } from '../debug/DebugLogger';
import { EventBus } from '../event/EventManager';
import { AudioChannel } from './AudioChannel';
import { AudioManager } from './AudioManager';

const { BGM, SFX, UI } = AudioChannel;

/** Knows what is heard at this moment. */
class Speaker implements AudioDriver {
  readonly heard = new Map<string, { channel: string; clip: string; loop: boolean; volume: number }>();
  private count = 0;

  play(channel: string, clip: string, options: { loop: boolean; volumeScale: number }) {
    const playbackId = `p${this.count++}`;
    // Keeps the volume as the driver receives it, after the manager has multiplied and clamped it.
    this.heard.set(playbackId, { channel, clip, loop: options.loop, volume: options.volumeScale });
    return { playbackId, channel, clipId: clip };
  }
  stop(playbackId: string) {
    this.heard.delete(playbackId);
  }
  stopChannel(channel: string) {
    // A Map allows its entries to be deleted during iteration.
    for (const [id, sound] of this.heard) if (sound.channel === channel) this.heard.delete(id);
  }
  stopAll() {
    this.heard.clear();
  }
  clips() {
    return [...this.heard.values()].map((sound) => sound.clip);
  }
}

afterEach(() => vi.restoreAllMocks());

let speaker: Speaker;
let audio: AudioManager;
beforeEach(() => {
  speaker = new Speaker();
  const logger = new DebugLogger({ enabled: false });
  // Disabled channels make the manager warn, which is expected here and would only clutter the
  // output.
  vi.spyOn(logger, 'warn').mockImplementation(() => {});
  audio = new AudioManager(speaker, new EventBus(), logger);
});

// The second music replaces the first, so just two sounds remain. The spaces around the last path
// check that it is trimmed.
it('plays ids and clip paths, one music at a time', () => {
  audio.playUi('ui_chip_toggle');
  audio.playBgm('music/other');
  audio.playBgm(' music/bgm ');
  expect([...speaker.heard.values()]).toEqual([
    { channel: UI, clip: 'music/click', loop: false, volume: 1 },
    { channel: BGM, clip: 'music/bgm', loop: true, volume: 1 },
  ]);
});

it('begins a clip once when several ask for it in the same instant', () => {
  // At 1000 the toggle and the primary button share one clip, so the second is dropped. The same
  // clip on the effects channel counts separately and is heard, which makes three.
  const clock = vi.spyOn(engine.clock, 'nowMs').mockReturnValue(1000);
  for (const sound of ['ui_chip_toggle', 'ui_button_primary', 'ui_pick_slot_1']) audio.playUi(sound);
  audio.playSfx('music/click');
  expect(speaker.clips()).toEqual(['music/click', 'music/pick_1', 'music/click']);
  // 49 ms after the start the clip is still held back; at 50 ms the limit is over.
  clock.mockReturnValue(1049);
  audio.playUi('ui_button_primary');
  expect(speaker.clips()).toHaveLength(3);
  clock.mockReturnValue(1050);
  audio.playUi('ui_button_primary');
  expect(speaker.clips()).toHaveLength(4);
  // Music that is asked for again starts anew.
  audio.playBgm('music/bgm');
  audio.playBgm('music/bgm');
  expect(speaker.clips()).toContain('music/bgm');
});

// The rows cover a plain product, 0.5 * 0.34 = 0.17, a product of 3 that is cut to 1, and a volume
// that is not a number, which counts as 1.
it.each([
  [0.5, 0.34, 0.17],
  [1, 3, 1],
  [Number.NaN, 0.5, 0.5],
])('at channel volume %d a scale of %d sounds at %d', (volume, volumeScale, heard) => {
  audio.setChannelVolume(SFX, volume);
  audio.playSfx('sfx_merge_failed', { volumeScale });
  expect([...speaker.heard.values()][0]!.volume).toBeCloseTo(heard);
});

it('starts the music again when the player turns music on', () => {
  const playing = audio.playBgm('music/bgm')!;
  // The channel is on already, so the music must go on with the same playback id.
  audio.setChannelEnabled(BGM, true);
  expect([...speaker.heard.keys()]).toEqual([playing.playbackId]);
  audio.setChannelEnabled(BGM, false);
  expect(speaker.clips()).toEqual([]);
  // Asked for while music is off: nothing sounds, but this is the clip that starts later.
  audio.playBgm('music/street');
  expect(speaker.clips()).toEqual([]);
  audio.setChannelEnabled(BGM, true);
  // The second call finds the channel on and must not start the music again.
  audio.setChannelEnabled(BGM, true);
  expect(speaker.clips()).toEqual(['music/street']);
});

// Three ways to stop on purpose. Unlike switching the channel off, each must also forget the music
// that was asked for.
it.each([
  ['its channel', () => audio.stopChannel(BGM)],
  ['everything', () => audio.stopAll()],
  ['the playback itself', () => audio.stopPlayback([...speaker.heard.keys()][0]!)],
])('keeps quiet after a stop of %s', (_what, stop) => {
  audio.playBgm('music/bgm');
  stop();
  // Off and on again would bring back any music that was still remembered.
  audio.setChannelEnabled(BGM, false);
  audio.setChannelEnabled(BGM, true);
  expect(speaker.clips()).toEqual([]);
  expect(audio.getChannelState(BGM).currentClipId).toBeUndefined();
});
