export const SAMPLE_RATE = 48_000;

/**
 * Two channels of sound that voices are mixed into. A looping track is a circle: what rings beyond its end comes in
 * again at its start, so it repeats without a seam.
 */
export class Track {
  readonly left: Float32Array;
  readonly right: Float32Array;
  readonly length: number;

  constructor(
    seconds: number,
    readonly loops = false,
  ) {
    this.length = Math.round(seconds * SAMPLE_RATE);
    this.left = new Float32Array(this.length);
    this.right = new Float32Array(this.length);
  }

  /** Mixes a mono sound in; `pan` runs from -1 (left) to 1 (right). */
  add(sound: Float32Array, atSeconds: number, gain = 1, pan = 0): void {
    const angle = ((pan + 1) * Math.PI) / 4;
    const toLeft = gain * Math.cos(angle) * Math.SQRT2;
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
      this.left[at]! += sound[i]! * toLeft;
      this.right[at]! += sound[i]! * toRight;
    }
  }

  get channels(): [Float32Array, Float32Array] {
    return [this.left, this.right];
  }

  peak(): number {
    let peak = 0;
    for (const channel of this.channels) for (const sample of channel) peak = Math.max(peak, Math.abs(sample));
    return peak;
  }

  /** Brings the loudest moment to a level below 1. */
  normalize(level: number): this {
    const gain = level / Math.max(1e-9, this.peak());
    for (const channel of this.channels) for (let i = 0; i < channel.length; i++) channel[i]! *= gain;
    return this;
  }

  /** Rounds off single loud moments, so that the whole may be louder. */
  soften(drive: number): this {
    for (const channel of this.channels) {
      for (let i = 0; i < channel.length; i++) channel[i] = Math.tanh(channel[i]! * drive) / Math.tanh(drive);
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
