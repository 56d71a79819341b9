import { type Chance, chance } from '../synth/noise.ts';
import { addRoom } from '../synth/room.ts';
import { Track } from '../synth/Track.ts';
import { decay, hiss, bass as playBass, ePiano as playPiano, pluck, render, vibes } from '../synth/voices.ts';
import { BEATS_PER_BAR, BEATS_PER_MINUTE, chordKeys, FORM, readBar, type Section } from './score.ts';

const BEAT = 60 / BEATS_PER_MINUTE;
/** The second half of a beat comes a little late. */
const SWING = 0.07;
/** Loudness of the chords' upper octave beside the lower one. */
const LIFT = 0.9;

/** Strokes of the left hand in one bar: beat and length; the bars take turns. */
const STROKES = [
  [
    [0, 1.3],
    [1.5, 0.7],
    [2.5, 1.3],
  ],
  [
    [0, 1.9],
    [2.5, 0.5],
    [3, 0.9],
  ],
  [
    [0.5, 0.9],
    [1.5, 0.9],
    [3, 0.9],
  ],
  [
    [0, 1.3],
    [1.5, 2.2],
  ],
] as const;

/** The whole tune as a circle of sound. One channel halves the memory that it takes while it plays. */
export function playTune(): Track {
  const bars = FORM.flatMap((section) => section.chords.map((_, bar) => ({ section, bar })));
  const track = new Track(bars.length * BEATS_PER_BAR * BEAT, true, 1);
  const random = chance(7);
  const drums = drumKit(random);
  for (const [index, { section, bar }] of bars.entries()) {
    const at = (beat: number) =>
      (index * BEATS_PER_BAR + beat + (beat % 1 === 0.5 ? SWING : 0)) * BEAT + random() * 0.012;
    playChords(track, section, bar, at, random);
    playMelody(track, section, bar, at, random);
    playDrums(track, section, bar, at, drums);
  }
  addRoom(track, 0.3);
  return track.soften(1.8);
}

/** The accompaniment strikes the same keys again and again. */
function remembered(voice: (key: number, seconds: number, force: number) => Float32Array): typeof voice {
  const played = new Map<string, Float32Array>();
  return (...note) => {
    const name = note.join();
    const sound = played.get(name) ?? voice(...note);
    played.set(name, sound);
    return sound;
  };
}
const ePiano = remembered(playPiano);
const bass = remembered(playBass);

/** The two highest keys once more an octave up, which small loudspeakers need, but none that rubs against the melody. */
function octaveAbove(keys: readonly number[], melody: string, from: number, beats: number): number[] {
  const notes = readBar(melody).filter((note) => note.beat < from + beats && note.beat + note.beats > from);
  return keys.slice(-2).flatMap((key) => (notes.some((note) => Math.abs(note.key - key - 12) === 1) ? [] : key + 12));
}

type Clock = (beat: number) => number;

function playChords(track: Track, section: Section, bar: number, at: Clock, random: Chance): void {
  const chords = section.chords[bar]!;
  const span = BEATS_PER_BAR / chords.length;
  for (const [half, name] of chords.entries()) {
    const [root, ...upper] = chordKeys(name) as [number, ...number[]];
    const start = half * span;
    const fifth = root + 7 > 48 ? root - 5 : root + 7;
    track.add(bass(root, 1.4 * BEAT, 0.24), at(start));
    if (span > 2) {
      track.add(bass(fifth, 0.45 * BEAT, 0.18), at(1.5));
      track.add(bass(fifth, 1.3 * BEAT, 0.25), at(2));
    }
    if (section.drums === 'none') {
      for (const [i, key] of [...upper, ...upper.slice(1, 3).reverse()].slice(0, span * 2).entries()) {
        track.add(ePiano(key + 12, 1.6, 0.22), at(start + i * 0.5), 0.5);
      }
      for (const key of upper) track.add(ePiano(key, span * BEAT * 0.95, 0.16), at(start), 0.6);
      continue;
    }
    for (const [beat, beats] of STROKES[(bar + section.melody.length * half) % STROKES.length]!) {
      if (beat < start || beat >= start + span) continue;
      const gain = 0.44 + random() * 0.12;
      const held = Math.min(beats, start + span - beat);
      const strike = (key: number, i: number, share: number) =>
        track.add(ePiano(key, held * BEAT, 0.22), at(beat) + i * 0.006, gain * share);
      for (const [i, key] of upper.entries()) strike(key, i, 1);
      for (const [i, key] of octaveAbove(upper, section.melody[bar]!, beat, held).entries()) strike(key, i + 2, LIFT);
    }
  }
}

function playMelody(track: Track, section: Section, bar: number, at: Clock, random: Chance): void {
  for (const { key, beat, beats } of readBar(section.melody[bar]!)) {
    const seconds = beats * BEAT + 0.35;
    const force = 0.5 + (beat % 1 === 0 ? 0.08 : 0) + random() * 0.1;
    if (section.lead !== 'vibes') track.add(pluck(key, seconds, force, random), at(beat), 1.6);
    if (section.lead === 'vibes') track.add(vibes(key, seconds + 0.6, force * 0.5), at(beat), 0.98);
    if (section.lead === 'both' && beats >= 1) track.add(vibes(key + 12, seconds, force * 0.22), at(beat), 0.62);
  }
}

interface DrumKit {
  shaker: Float32Array[];
  rim: Float32Array;
  kick: Float32Array;
}

function drumKit(random: Chance): DrumKit {
  return {
    shaker: [0, 1, 2, 3].map(() => hiss(0.09, 6200, 0.8, random, 0.07)),
    rim: render(
      0.08,
      (time) => decay(time, 0.05) * (Math.sin(2 * Math.PI * 1650 * time) + 0.5 * Math.sin(2 * Math.PI * 820 * time)),
    ),
    kick: render(
      0.22,
      (time) =>
        decay(time, 0.24) *
        Math.min(1, time / 0.003) *
        Math.sin(2 * Math.PI * (54 * time + 1.1 * (1 - Math.exp(-time * 38)))),
    ),
  };
}

function playDrums(track: Track, section: Section, bar: number, at: Clock, { shaker, rim, kick }: DrumKit): void {
  if (section.drums === 'none' && bar < 6) return;
  for (let eighth = 0; eighth < BEATS_PER_BAR * 2; eighth++) {
    track.add(shaker[eighth % shaker.length]!, at(eighth / 2), eighth % 2 ? 0.62 : 0.36);
  }
  if (section.drums !== 'full') return;
  track.add(kick, at(0), 0.26);
  track.add(kick, at(2.5), 0.16);
  track.add(rim, at(1), 0.1);
  track.add(rim, at(bar % 4 === 3 ? 3.5 : 3), 0.1);
}
