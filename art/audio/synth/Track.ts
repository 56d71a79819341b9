export const SAMPLE_RATE = 48_000;

/**
 * One or two channels of sound that voices are mixed into. A looping track is a circle: what rings beyond its end comes
 * in again at its start, so it repeats without a seam.
 */
export class Track {
  readonly length: number;
  readonly channels: readonly Float32Array[];

  constructor(
    seconds: number,
    readonly loops = false,
    channels: 1 | 2 = 2,
  ) {
    this.length = Math.round(seconds * SAMPLE_RATE);
    this.channels = Array.from({ length: channels }, () => new Float32Array(this.length));
  }

  /** Mixes a mono sound in; `pan` runs from -1 (left) to 1 (right), where there are two channels. */
  add(sound: Float32Array, atSeconds: number, gain = 1, pan = 0): void {
    const angle = ((pan + 1) * Math.PI) / 4;
    const [left, right] = this.channels as [Float32Array, Float32Array?];
    const toLeft = gain * (right ? Math.cos(angle) * Math.SQRT2 : 1);
    const toRight = gain * Math.sin(angle) * Math.SQRT2;
    const start = Math.round(atSeconds * SAMPLE_RATE);
    for (let i = 0; i < sound.length; i++) {
      let at = start + i;
      if (at >= this.length || at < 0) {
        if (!this.loops) {
          if (at < 0) continue;
          return;
        }
        at = ((at % this.length) + this.length) % this.length;
      }
      left[at]! += sound[i]! * toLeft;
      if (right) right[at]! += sound[i]! * toRight;
    }
  }

  peak(): number {
    let peak = 0;
    for (const channel of this.channels) for (const sample of channel) peak = Math.max(peak, Math.abs(sample));
    return peak;
  }

  amplify(gain: number): this {
    for (const channel of this.channels) for (let i = 0; i < channel.length; i++) channel[i]! *= gain;
    return this;
  }

  /** Rounds off single loud moments, so that the whole may be louder; a higher `drive` rounds off more of them. */
  soften(drive: number): this {
    this.amplify(drive / Math.max(1e-9, this.peak()));
    for (const channel of this.channels) {
      for (let i = 0; i < channel.length; i++) channel[i] = Math.tanh(channel[i]!);
    }
    return this;
  }

  /** Lets a sound that is played once begin and end in silence. */
  fadeEdges(inSeconds: number, outSeconds: number): this {
    const rise = Math.max(1, Math.round(inSeconds * SAMPLE_RATE));
    const fall = Math.max(1, Math.round(outSeconds * SAMPLE_RATE));
    for (const channel of this.channels) {
      for (let i = 0; i < Math.min(rise, this.length); i++) channel[i]! *= i / rise;
      for (let i = 0; i < Math.min(fall, this.length); i++) channel[this.length - 1 - i]! *= i / fall;
    }
    return this;
  }
}
