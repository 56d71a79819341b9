import { filter } from './filter.ts';
import { type Chance, whiteNoise } from './noise.ts';
import { SAMPLE_RATE } from './Track.ts';

const TURN = 2 * Math.PI;

/** Pitch in Hertz of a key; 69 is the concert A of 440. */
export const pitch = (key: number): number => 440 * 2 ** ((key - 69) / 12);

/** A sound of this many seconds, written sample by sample. */
export function render(seconds: number, wave: (time: number) => number): Float32Array {
  const length = Math.round(seconds * SAMPLE_RATE);
  const sound = new Float32Array(length);
  for (let i = 0; i < length; i++) sound[i] = wave(i / SAMPLE_RATE);
  return sound;
}

/** Rises at once, rings down to a thousandth in `seconds`. */
export const decay = (time: number, seconds: number): number => Math.exp((-6.9 * time) / seconds);

/** Electric piano: a warm tone with a soft bell at its start; harder strokes are brighter. */
export function ePiano(key: number, seconds: number, force: number): Float32Array {
  const frequency = pitch(key);
  const ring = 3.4 - (key - 48) * 0.035;
  const release = 0.18;
  const bite = 0.5 + force * 1.1;
  return render(seconds + release, (time) => {
    const body = Math.sin(TURN * frequency * time + bite * decay(time, ring * 0.6) * Math.sin(TURN * frequency * time));
    const bell = 0.9 * force * decay(time, 0.5) * Math.sin(TURN * frequency * 7.01 * time);
    const held = time < seconds ? 1 : Math.max(0, 1 - (time - seconds) / release) ** 2;
    return force * Math.min(1, time / 0.004) * held * decay(time, ring) * (body + bell);
  });
}

/**
 * One round of a string just after the stroke. Its overtones are always equally strong, so that strokes are, too; only
 * how they meet is left to chance.
 */
function strokeString(length: number, force: number, random: Chance): Float32Array {
  const string = new Float32Array(length);
  const brightness = 1600 + 4200 * force;
  for (let overtone = 1; overtone < length / 4; overtone++) {
    const frequency = (overtone * SAMPLE_RATE) / length;
    const strength = 0.16 / Math.sqrt(overtone) / (1 + (frequency / brightness) ** 2);
    const start = TURN * random();
    for (let i = 0; i < length; i++) string[i]! += strength * Math.sin(start + (TURN * overtone * i) / length);
  }
  return string;
}

/** Nylon string: a wave that circles through a softening delay. */
export function pluck(key: number, seconds: number, force: number, random: Chance): Float32Array {
  const period = SAMPLE_RATE / pitch(key);
  const whole = Math.floor(period - 0.5);
  const part = period - 0.5 - whole;
  const string = strokeString(whole + 1, force, random);
  const sound = new Float32Array(Math.round(seconds * SAMPLE_RATE));
  const loss = 0.001 ** (period / SAMPLE_RATE / (2.6 - (key - 52) * 0.03));
  let before = 0;
  for (let i = 0; i < sound.length; i++) {
    const at = i % string.length;
    const next = string[(at + 1) % string.length]!;
    const now = string[at]! * part + next * (1 - part);
    sound[i] = now;
    string[at] = loss * 0.5 * (now + before);
    before = now;
  }
  const body = filter(sound, 'low', 5200, 0.6);
  const end = sound.length;
  return body.map((sample, i) => sample * force * 1.6 * Math.min(1, i / 60) * Math.min(1, (end - i) / 2400));
}

/** Vibraphone: pure, with a slow shimmer. */
export function vibes(key: number, seconds: number, force: number): Float32Array {
  const frequency = pitch(key);
  return render(seconds, (time) => {
    const shimmer = 1 - 0.22 * (1 - Math.cos(TURN * 4.6 * time)) * 0.5;
    const tone =
      Math.sin(TURN * frequency * time) * decay(time, 2.6) +
      0.22 * force * Math.sin(TURN * frequency * 4 * time) * decay(time, 0.5);
    return force * shimmer * Math.min(1, time / 0.003) * Math.min(1, (seconds - time) / 0.06) * tone;
  });
}

/** Upright bass, round and short. */
export function bass(key: number, seconds: number, force: number): Float32Array {
  const frequency = pitch(key);
  return render(seconds, (time) => {
    const tone =
      Math.sin(TURN * frequency * time) +
      0.6 * Math.sin(TURN * 2 * frequency * time) * decay(time, 1.1) +
      0.3 * Math.sin(TURN * 3 * frequency * time) * decay(time, 0.5);
    return force * Math.min(1, time / 0.008) * Math.min(1, (seconds - time) / 0.05) * decay(time, 2.2) * tone;
  });
}

/** Marimba: wood struck softly. */
export function marimba(key: number, seconds: number, force = 1): Float32Array {
  const frequency = pitch(key);
  return render(seconds, (time) => {
    const tone =
      Math.sin(TURN * frequency * time) * decay(time, 0.55) +
      0.28 * Math.sin(TURN * frequency * 3.98 * time) * decay(time, 0.12) +
      0.08 * Math.sin(TURN * frequency * 9.2 * time) * decay(time, 0.05);
    return force * Math.min(1, time / 0.0015) * tone;
  });
}

/** A struck glass or small bell: tones that are no whole multiples of each other. */
export function glass(frequency: number, seconds: number, force = 1): Float32Array {
  const tones = [
    [1, 1, 1],
    [2.32, 0.5, 0.55],
    [4.25, 0.28, 0.3],
    [6.63, 0.14, 0.16],
  ] as const;
  return render(seconds, (time) => {
    let sum = 0;
    for (const [ratio, level, length] of tones) {
      sum += level * Math.sin(TURN * frequency * ratio * time) * decay(time, seconds * length);
    }
    return force * Math.min(1, time / 0.0008) * sum * 0.6;
  });
}

/** A bubble that rises: short, its pitch climbing. */
export function bubble(frequency: number, seconds: number, climb = 1.6): Float32Array {
  let phase = 0;
  return render(seconds, (time) => {
    const share = time / seconds;
    phase += (TURN * frequency * (1 + (climb - 1) * share * share)) / SAMPLE_RATE;
    return Math.sin(phase) * Math.min(1, time / 0.002) * (1 - share) ** 2;
  });
}

/** Noise in a narrow range that dies away: brushes, shakers, drops, steam. */
export function hiss(seconds: number, from: number, sharpness: number, random: Chance, ring = seconds): Float32Array {
  const noise = filter(whiteNoise(Math.round(seconds * SAMPLE_RATE), random), 'band', from, sharpness);
  return noise.map((sample, i) => sample * Math.min(1, i / 90) * decay(i / SAMPLE_RATE, ring));
}
