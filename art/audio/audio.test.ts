import { expect, test } from 'vitest';
import { CLIPS } from './clips.ts';
import { encodeMp3, encodeOgg } from './encode.ts';
import { type Measures, measure } from './measure.ts';
import { filter } from './synth/filter.ts';
import { chance } from './synth/noise.ts';
import { SAMPLE_RATE, Track } from './synth/Track.ts';
import { marimba, pitch, pluck } from './synth/voices.ts';

const LOOPS = ['music/bgm', 'music/ambient_bar', 'music/ambient_rain'];

test('every clip is audible, never clips and begins and ends without a click', () => {
  const faults: string[] = [];
  for (const [path, play] of Object.entries(CLIPS)) {
    const track = play();
    const { peak, loudness, seam, seconds }: Measures = measure(track);
    const complain = (fault: string) => faults.push(`${path}: ${fault}`);
    if (!(peak < -1)) complain(`peak ${peak} dB`);
    if (!(loudness > -32)) complain(`mean loudness ${loudness} dB`);
    if (LOOPS.includes(path)) {
      if (!track.loops || seam > 4) complain(`its end does not meet its start (${seam} times the usual step)`);
    } else {
      if (seconds > 2.5) complain(`${seconds} s are too long for an effect`);
      if (Math.abs(track.left[0]!) > 0.01 || Math.abs(track.left.at(-1)!) > 0.01) complain('cut off at an edge');
    }
  }
  expect(faults).toEqual([]);
  expect(Object.keys(CLIPS)).toHaveLength(17);
});

test('the music is softer than the sounds of a discovery', () => {
  const loudnessOf = (clip: string) => measure(CLIPS[`music/${clip}`]!()).loudness;
  expect(loudnessOf('bgm')).toBeLessThan(Math.min(...['cooking', 'gather', 'show'].map(loudnessOf)));
});

test('single drops stand out from the rain', () => {
  expect(measure(CLIPS['music/ambient_rain']!()).accents).toBeGreaterThan(3);
});

test('strings are in tune with the other instruments', () => {
  for (const key of [60, 67, 72, 81]) {
    const wanted = pitch(key);
    const tone = filter(pluck(key, 1, 0.6, chance(5)), 'low', wanted * 1.2, 2).subarray(SAMPLE_RATE * 0.3);
    const rises: number[] = [];
    for (let i = 1; i < tone.length; i++) {
      const [before, now] = [tone[i - 1]!, tone[i]!];
      if (before < 0 && now >= 0) rises.push(i - now / (now - before));
    }
    const heard = (SAMPLE_RATE * (rises.length - 1)) / (rises.at(-1)! - rises[0]!);
    const cents = 1200 * Math.log2(heard / wanted);
    expect(Math.abs(cents), `key ${key}`).toBeLessThan(6);
  }
});

test('what rings beyond the end of a loop comes in at its start', () => {
  const sound = marimba(60, 0.5);
  const loop = new Track(1, true);
  loop.add(sound, 0.8, Math.SQRT1_2);
  expect(loop.left[0]).toBeCloseTo(sound[SAMPLE_RATE * 0.2]! * Math.SQRT1_2, 5);
});

test('files keep the exact length, without which a loop stumbles', async () => {
  const track = new Track(0.7, true);
  track.add(marimba(60, 0.5), 0);

  const ogg = Buffer.from(await encodeOgg(track, 0));
  const lastPage = ogg.lastIndexOf('OggS');
  expect(Number(ogg.readBigInt64LE(lastPage + 6))).toBe(track.length);

  const mp3 = Buffer.from(await encodeMp3(track, 80));
  const header = mp3.indexOf('Info');
  const frames = mp3.readUInt32BE(header + 8);
  const trimmed = mp3.readUIntBE(header + 16 + 21, 3);
  expect(frames * 1152 - (trimmed >> 12) - (trimmed & 0xfff)).toBe(track.length);
});
