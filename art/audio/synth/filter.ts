import { SAMPLE_RATE } from './Track.ts';

type Kind = 'low' | 'high' | 'band';

/** Of a second-order filter: three for what goes in, two for what came out. */
export type Coefficients = readonly [b0: number, b1: number, b2: number, a1: number, a2: number];

/**
 * A second-order filter; `frequency` may change while it runs (by sample number). `loops` warms it up with one round
 * of the sound, so that its state at the end fits its state at the start.
 */
export function filter(
  sound: Float32Array,
  kind: Kind,
  frequency: number | ((sample: number) => number),
  sharpness = 0.7,
  loops = false,
): Float32Array {
  if (typeof frequency === 'number') return runFilter(sound, coefficients(kind, frequency, sharpness), loops);
  return runFilter(sound, (sample) => coefficients(kind, frequency(sample), sharpness), loops);
}

export function runFilter(
  sound: Float32Array,
  filtering: Coefficients | ((sample: number) => Coefficients),
  loops = false,
): Float32Array {
  const result = new Float32Array(sound.length);
  const tuned = typeof filtering === 'function' ? filtering : undefined;
  let [b0, b1, b2, a1, a2] = typeof filtering === 'function' ? filtering(0) : filtering;
  let [x1, x2, y1, y2] = [0, 0, 0, 0];
  for (let round = loops ? 0 : 1; round < 2; round++) {
    for (let i = 0; i < sound.length; i++) {
      if (tuned && i % 32 === 0) [b0, b1, b2, a1, a2] = tuned(i);
      const x = sound[i]!;
      const y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
      [x2, x1, y2, y1] = [x1, x, y1, y];
      result[i] = y;
    }
  }
  return result;
}

function coefficients(kind: Kind, frequency: number, sharpness: number): Coefficients {
  const angle = (2 * Math.PI * Math.min(frequency, SAMPLE_RATE * 0.45)) / SAMPLE_RATE;
  const cos = Math.cos(angle);
  const alpha = Math.sin(angle) / (2 * sharpness);
  const scale = 1 / (1 + alpha);
  const feedback = [-2 * cos * scale, (1 - alpha) * scale] as const;
  if (kind === 'band') return [alpha * scale, 0, -alpha * scale, ...feedback];
  const edge = ((kind === 'low' ? 1 - cos : 1 + cos) / 2) * scale;
  return [edge, (kind === 'low' ? 2 : -2) * edge, edge, ...feedback];
}
