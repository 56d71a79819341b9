import { SAMPLE_RATE, type Track } from './Track.ts';

const COMBS = [0.0297, 0.0371, 0.0411, 0.0437];
const DIFFUSERS = [0.005, 0.0017];

/** Adds the sound of a small wooden room; a looping track is heard twice, so that its end rings into its start. */
export function addRoom(track: Track, share: number, feedback = 0.72): void {
  for (const [side, channel] of track.channels.entries()) {
    const wet = reverberate(channel, feedback, 1 + side * 0.023, track.loops);
    for (let i = 0; i < channel.length; i++) channel[i]! += wet[i]! * share;
  }
}

function reverberate(dry: Float32Array, feedback: number, stretch: number, loops: boolean): Float32Array {
  const line = (seconds: number) => new Float32Array(Math.round(seconds * stretch * SAMPLE_RATE));
  const combs = COMBS.map((seconds) => ({ delay: line(seconds), at: 0, soft: 0 }));
  const diffusers = DIFFUSERS.map((seconds) => ({ delay: line(seconds), at: 0 }));
  const wet = new Float32Array(dry.length);
  for (let round = loops ? 0 : 1; round < 2; round++) {
    for (let i = 0; i < dry.length; i++) {
      const input = dry[i]! * 0.25;
      let sum = 0;
      for (const comb of combs) {
        const echo = comb.delay[comb.at]!;
        comb.soft += (echo - comb.soft) * 0.42;
        comb.delay[comb.at] = input + comb.soft * feedback;
        comb.at = (comb.at + 1) % comb.delay.length;
        sum += echo;
      }
      for (const diffuser of diffusers) {
        const echo = diffuser.delay[diffuser.at]!;
        diffuser.delay[diffuser.at] = sum + echo * 0.5;
        diffuser.at = (diffuser.at + 1) % diffuser.delay.length;
        sum = echo - sum * 0.5;
      }
      wet[i] = sum;
    }
  }
  return wet;
}
