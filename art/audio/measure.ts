import { pathToFileURL } from 'node:url';
import { FAMILIES, playClip } from './clips.ts';
import { makeClips } from './makeClips.ts';
import { filter } from './synth/filter.ts';
import { SAMPLE_RATE, type Track } from './synth/Track.ts';

const decibels = (level: number): number => 20 * Math.log10(Math.max(level, 1e-9));
const loudness = (samples: Float32Array): number =>
  Math.sqrt(samples.reduce((sum, sample) => sum + sample * sample, 0) / samples.length);

export interface Measures {
  seconds: number;
  /** Highest sample and mean loudness, in decibels below full. */
  peak: number;
  loudness: number;
  /** Shares of the sound below 250, from 250 to 2,000, from 2,000 to 6,000 and above 6,000 Hertz. */
  spectrum: [number, number, number, number];
  /** The jump from the last sample to the first, as a multiple of the usual step between neighbours. */
  seam: number;
  /** How often in a second something stands out from the steady sound. */
  accents: number;
}

export function measure(track: Track): Measures {
  const left = track.channels[0]!;
  const low = loudness(filter(left, 'low', 250)) ** 2;
  const middle = loudness(filter(filter(left, 'high', 250), 'low', 2000)) ** 2;
  const upper = loudness(filter(filter(left, 'high', 2000), 'low', 6000)) ** 2;
  const top = loudness(filter(left, 'high', 6000)) ** 2;
  const sum = low + middle + upper + top;
  let steps = 0;
  for (let i = 1; i < left.length; i++) steps += Math.abs(left[i]! - left[i - 1]!);
  return {
    seconds: track.length / SAMPLE_RATE,
    peak: decibels(track.peak()),
    loudness: decibels(loudness(left)),
    spectrum: [low / sum, middle / sum, upper / sum, top / sum],
    seam: Math.abs(left[0]! - left.at(-1)!) / (steps / (left.length - 1)),
    accents: countAccents(left) / (track.length / SAMPLE_RATE),
  };
}

/** Counts the rises to twice the usual loudness, heard in hundredths of a second. */
function countAccents(samples: Float32Array): number {
  const span = SAMPLE_RATE / 100;
  const levels = Array.from({ length: samples.length / span }, (_, i) =>
    loudness(samples.subarray(i * span, (i + 1) * span)),
  );
  const loud = 2 * [...levels].sort((a, b) => a - b)[levels.length >> 1]!;
  return levels.filter((level, i) => level > loud && (levels[i - 1] ?? 0) <= loud).length;
}

/** Prints what cannot be heard on a build machine. */
if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  console.log('                               LU      on phone   true peak dB');
  console.log(
    'clip                     ogg   mp3   ogg   mp3   ogg   mp3  seconds  <250  <2k  <6k  rest  seam  accents',
  );
  for (const { path, family, heard } of await makeClips()) {
    const { seconds, spectrum, seam, accents } = measure(playClip(FAMILIES[family]!, path));
    const levels = (['loudness', 'loudnessOnPhone', 'truePeak'] as const)
      .flatMap((level) => [heard.ogg[level], heard.mp3[level]])
      .map((level) => level.toFixed(1).padStart(6));
    const shares = spectrum.map((share) => `${Math.round(share * 100)}%`.padStart(5));
    const rest = [
      seconds.toFixed(2).padStart(9),
      ' ',
      ...shares,
      seam.toFixed(1).padStart(6),
      accents.toFixed(1).padStart(9),
    ];
    console.log([path.padEnd(24), ...levels, ...rest].join(''));
  }
}
