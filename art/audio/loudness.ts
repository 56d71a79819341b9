import { type Coefficients, filter, runFilter } from './synth/filter.ts';
import { SAMPLE_RATE } from './synth/Track.ts';

/** Loudness after ITU-R BS.1770: the head and the ear pass high sounds more easily than low ones. */
const HEAD: Coefficients = [1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585];
const EAR: Coefficients = [1, -2, 1, -1.99004745483398, 0.99007225036621];

/** A moment of sound that is heard as one, and how often one is taken. */
const MOMENT = 0.4 * SAMPLE_RATE;
const STEP = MOMENT / 4;
/** Moments that are softer than this, or than the mean by so much, don't count for the whole. */
const SILENCE = -70;
const PAUSE = -10;

type Channels = readonly Float32Array[];

export interface Loudness {
  /** Of the loudest moment, which is what tells for an effect, in loudness units below full. */
  loudest: number;
  /** Of the whole, without its pauses, which is what tells for music. */
  whole: number;
}

export function loudnessOf(channels: Channels): Loudness {
  const powers = momentsOf(channels);
  const sounding = powers.filter((power) => toUnits(power) > SILENCE);
  const limit = toUnits(mean(sounding)) + PAUSE;
  return {
    loudest: toUnits(Math.max(...powers)),
    whole: toUnits(mean(sounding.filter((power) => toUnits(power) > limit))),
  };
}

/** What a phone's loudspeaker lets through. */
export const onPhone = (channels: Channels): Float32Array[] => channels.map((channel) => filter(channel, 'high', 500));

function momentsOf(channels: Channels): number[] {
  const { length } = channels[0]!;
  const energies = new Float64Array(Math.ceil(Math.max(length, MOMENT) / STEP));
  // A single channel comes from both loudspeakers.
  const speakers = 2 / channels.length;
  for (const channel of channels) {
    const heard = runFilter(runFilter(channel, HEAD), EAR);
    for (let i = 0; i < length; i++) energies[Math.floor(i / STEP)]! += speakers * heard[i]! ** 2;
  }
  return Array.from({ length: energies.length - 3 }, (_, i) => {
    return (energies[i]! + energies[i + 1]! + energies[i + 2]! + energies[i + 3]!) / MOMENT;
  });
}

const mean = (values: readonly number[]): number => values.reduce((sum, value) => sum + value, 0) / values.length;
const toUnits = (power: number): number => -0.691 + 10 * Math.log10(power);

const TAPS = 12;
/** Weights of the neighbours for the three points between two samples. */
const BETWEEN = [1, 2, 3].map((quarter) =>
  Float64Array.from({ length: 2 * TAPS }, (_, i) => {
    const distance = Math.PI * (i - TAPS + 1 - quarter / 4);
    return (Math.sin(distance) / distance) * Math.cos(distance / (2 * TAPS + 1)) ** 2;
  }),
);

/** The highest point of the wave itself, which may lie between two samples, in decibels below full. */
export function truePeakOf(channels: Channels): number {
  let peak = 0;
  for (const channel of channels) {
    const wave = new Float32Array(channel.length + 2 * TAPS);
    wave.set(channel, TAPS);
    for (let i = 0; i < channel.length; i++) {
      peak = Math.max(peak, Math.abs(channel[i]!));
      for (const weights of BETWEEN) {
        let point = 0;
        for (let tap = 0; tap < 2 * TAPS; tap++) point += weights[tap]! * wave[i + 1 + tap]!;
        peak = Math.max(peak, Math.abs(point));
      }
    }
  }
  return 20 * Math.log10(peak);
}
