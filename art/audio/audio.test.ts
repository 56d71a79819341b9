import { expect, test } from 'vitest';
import { findFaults } from './bounds.ts';
import { FAMILIES, playClip } from './clips.ts';
import { encodeMp3, encodeOgg } from './encode.ts';
import { decode, type Heard } from './hear.ts';
import { loudnessOf, truePeakOf } from './loudness.ts';
import { type Measures, measure } from './measure.ts';
import { filter } from './synth/filter.ts';
import { chance } from './synth/noise.ts';
import { SAMPLE_RATE, Track } from './synth/Track.ts';
import { marimba, pitch, pluck, render } from './synth/voices.ts';
import { BEATS_PER_BAR, chordKeys, FORM, readBar } from './tune/score.ts';

const clips = Object.values(FAMILIES).flatMap((family) =>
  Object.keys(family.clips).map((path) => ({ path, goesOn: family.goesOn, play: () => playClip(family, path) })),
);
const play = (path: string): Track => clips.find((clip) => clip.path === path)!.play();

test('every clip is audible, never clips and begins and ends without a click', () => {
  const faults: string[] = [];
  for (const { path, goesOn, play } of clips) {
    const track = play();
    const { peak, loudness, seam, seconds }: Measures = measure(track);
    const complain = (fault: string) => faults.push(`${path}: ${fault}`);
    if (!(peak < -1)) complain(`peak ${peak} dB`);
    if (!(loudness > -32)) complain(`mean loudness ${loudness} dB`);
    if (goesOn) {
      if (!track.loops || seam > 4) complain(`its end does not meet its start (${seam} times the usual step)`);
    } else {
      if (seconds > 2.5) complain(`${seconds} s are too long for an effect`);
      const edges = track.channels.flatMap((channel) => [channel[0]!, channel.at(-1)!]);
      if (edges.some((edge) => Math.abs(edge) > 0.01)) complain('cut off at an edge');
    }
  }
  expect(faults).toEqual([]);
  expect(clips).toHaveLength(17);
});

test('the music is softer than the sounds of a discovery', () => {
  const levelOf = (clip: string) => measure(play(`music/${clip}`)).loudness;
  expect(levelOf('bgm')).toBeLessThan(Math.min(...['cooking', 'gather', 'show'].map(levelOf)));
});

test.each([
  ['single drops', 'from the rain', 'music/ambient_rain', 3],
  ['birds and cups', 'from the breeze', 'music/ambient_bar', 0.4],
])('%s stand out %s', (_what, _from, path, perSecond) => {
  expect(measure(play(path)).accents).toBeGreaterThan(perSecond);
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
  expect(loop.channels[0]![0]).toBeCloseTo(sound[SAMPLE_RATE * 0.2]! * Math.SQRT1_2, 5);
});

test.each([1, 2] as const)(
  'files of %d channels keep the exact length, without which a loop stumbles',
  async (channels) => {
    const track = new Track(0.7, true, channels);
    track.add(marimba(60, 0.5), 0);
    for (const [format, file] of [
      ['ogg', await encodeOgg(track, 0)],
      ['mp3', await encodeMp3(track, 80)],
    ] as const) {
      const [heard] = await decode(file, format);
      expect(heard!.length, format).toBe(track.length);
      const firstWave = (sound: Float32Array) => sound.findIndex((sample) => sample > 0.3);
      expect(Math.abs(firstWave(heard!) - firstWave(track.channels[0]!)), format).toBeLessThan(SAMPLE_RATE / 1000);
    }
  },
);

const sine = (seconds: number, frequency: number, decibels: number, phase = 0) =>
  render(seconds, (time) => 10 ** (decibels / 20) * Math.sin(2 * Math.PI * frequency * time + phase));

test('loudness is that of the standard', () => {
  const tone = sine(3, 997, 0);
  const wholeOf = (...channels: Float32Array[]) => loudnessOf(channels).whole;
  expect(wholeOf(tone, new Float32Array(tone.length))).toBeCloseTo(-3.01, 1);
  expect(wholeOf(tone)).toBeCloseTo(wholeOf(tone, tone), 5);
  // Quiet stretches count little, silence not at all.
  const track = new Track(40, false, 1);
  track.add(sine(2, 1000, -36), 0);
  track.add(sine(30, 1000, -23), 2);
  track.add(sine(2, 1000, -36), 32);
  expect(wholeOf(...track.channels)).toBeCloseTo(-23, 1);
  // All samples of this tone lie beside its peaks.
  expect(truePeakOf([sine(0.5, SAMPLE_RATE / 4, -6, Math.PI / 4)])).toBeCloseTo(-6, 0);
});

test('names each sound that does not fit in with the others', () => {
  const clip = (path: string, family: string, ogg: Partial<Heard> = {}) => {
    const heard: Heard = { loudness: -16, loudnessOnPhone: -18, truePeak: -3 };
    return { path, family, goesOn: family === 'music' || undefined, heard: { ogg: { ...heard, ...ogg }, mp3: heard } };
  };
  const music = clip('tune', 'music', { loudness: -22, loudnessOnPhone: -24 });
  music.heard.mp3 = music.heard.ogg;
  expect(findFaults([music, clip('tap', 'touch'), clip('pick', 'touch', { loudness: -17.9 })])).toEqual([]);
  expect(
    findFaults([
      music,
      clip('tap', 'touch', { truePeak: -0.9 }),
      clip('pick', 'touch', { loudness: -18.1 }),
      clip('wrong', 'merge', { loudnessOnPhone: -21.5 }),
    ]),
  ).toEqual([
    'tap.ogg peaks at -0.9 dB',
    'tap.ogg is 2.1 LU louder than the softest of "touch"',
    'wrong.ogg is only 2.5 LU above the music on a phone',
  ]);
});

test('each stroke of the guitar is as loud as the last one', () => {
  const strokes = Array.from({ length: 12 }, (_, seed) => loudnessOf([pluck(72, 0.7, 0.6, chance(seed))]).loudest);
  expect(Math.max(...strokes) - Math.min(...strokes)).toBeLessThan(1);
});

test('the melody comes to rest on notes that fit their chord', () => {
  const rubs = FORM.flatMap(({ chords, melody }, section) =>
    melody.flatMap((text, bar) => {
      const span = BEATS_PER_BAR / chords[bar]!.length;
      return chords[bar]!.flatMap((chord, half) =>
        readBar(text)
          .filter(({ beat, beats }) => Math.min(beat + beats, (half + 1) * span) - Math.max(beat, half * span) >= 1.5)
          .filter(({ key }) => chordKeys(chord).some((other) => [1, 13].includes(Math.abs(key - other))))
          .map(({ key }) => `section ${section}, bar ${bar}: ${key} against ${chord}`),
      );
    }),
  );
  expect(rubs).toEqual([]);
});
