import { createMp3Encoder, createOggEncoder } from 'wasm-media-encoders';
import { SAMPLE_RATE, type Track } from './synth/Track.ts';

interface Encoder {
  encode(channels: readonly Float32Array[]): Uint8Array;
  finalize(): Uint8Array;
}

/** Ogg Vorbis keeps the exact number of samples, so loops meet without a gap. `quality` runs from -1 to 10. */
export async function encodeOgg(track: Track, quality: number): Promise<Uint8Array> {
  const encoder = await createOggEncoder();
  const channels = channelsOf(track);
  encoder.configure({ channels, sampleRate: SAMPLE_RATE, vbrQuality: quality, oggSerialNo: 1 });
  return collect(encoder, track);
}

/** For browsers without Ogg. */
export async function encodeMp3(track: Track, kilobits: 64 | 80): Promise<Uint8Array> {
  const encoder = await createMp3Encoder();
  const channels = channelsOf(track);
  encoder.configure({ channels, sampleRate: SAMPLE_RATE, outputSampleRate: SAMPLE_RATE, bitrate: kilobits });
  const sound = collect(encoder, track);
  return Buffer.concat([lengthFrame(sound, track), sound]);
}

const channelsOf = (track: Track) => track.channels.length as 1 | 2;

function collect(encoder: Encoder, track: Track): Uint8Array {
  const pieces: Buffer[] = [];
  const step = SAMPLE_RATE * 4;
  for (let start = 0; start < track.length; start += step) {
    pieces.push(Buffer.from(encoder.encode(track.channels.map((channel) => channel.subarray(start, start + step)))));
  }
  pieces.push(Buffer.from(encoder.finalize()));
  return Buffer.concat(pieces);
}

const SAMPLES_PER_FRAME = 1152;
/** Silence that the encoder puts in front. */
const ENCODER_DELAY = 576;

/**
 * An mp3 holds whole frames and begins with silence. This first frame is not played; it tells decoders how many
 * samples to drop at both ends, without which a loop would stumble.
 */
function lengthFrame(sound: Uint8Array, track: Track): Uint8Array {
  const frames = countFrames(sound);
  const padding = Math.max(0, frames * SAMPLES_PER_FRAME - ENCODER_DELAY - track.length);
  const frame = Buffer.alloc(288);
  const isMono = track.channels.length === 1;
  // MPEG 1 layer III, 96 kbit/s, 48 kHz, one channel or joint stereo: 288 bytes
  frame.writeUInt32BE(isMono ? 0xfffb74c4 : 0xfffb7444, 0);
  let at = 4 + (isMono ? 17 : 32);
  frame.write('Info', at, 'latin1');
  frame.writeUInt32BE(0b0011, at + 4);
  frame.writeUInt32BE(frames, at + 8);
  frame.writeUInt32BE(sound.length + frame.length, at + 12);
  at += 16;
  frame.write('LAME3.100', at, 'latin1');
  frame.writeUIntBE((ENCODER_DELAY << 12) | padding, at + 21, 3);
  return frame;
}

const KILOBITS = [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320];

function countFrames(sound: Uint8Array): number {
  let frames = 0;
  for (let at = 0; at + 4 <= sound.length; frames++) {
    if (sound[at] !== 0xff) throw new Error(`No mp3 frame at byte ${at}`);
    const kilobits = KILOBITS[sound[at + 2]! >> 4]!;
    const padded = (sound[at + 2]! >> 1) & 1;
    at += Math.floor((144_000 * kilobits) / SAMPLE_RATE) + padded;
  }
  return frames;
}
