import { OggVorbisDecoder } from '@wasm-audio-decoders/ogg-vorbis';
import { MPEGDecoder } from 'mpg123-decoder';
import { loudnessOf, onPhone, truePeakOf } from './loudness.ts';

export type Format = 'ogg' | 'mp3';

/** What a file sounds like once it is decoded; loudness in units, peaks in decibels below full. */
export interface Heard {
  loudness: number;
  loudnessOnPhone: number;
  truePeak: number;
}

export async function hear(file: Uint8Array, format: Format, goesOn = false): Promise<Heard> {
  const channels = await decode(file, format);
  const measure = goesOn ? 'whole' : 'loudest';
  return {
    loudness: loudnessOf(channels)[measure],
    loudnessOnPhone: loudnessOf(onPhone(channels))[measure],
    truePeak: truePeakOf(channels),
  };
}

export async function decode(file: Uint8Array, format: Format): Promise<Float32Array[]> {
  const decoder = format === 'ogg' ? new OggVorbisDecoder() : new MPEGDecoder();
  await decoder.ready;
  const { channelData, errors } = await ('decodeFile' in decoder ? decoder.decodeFile(file) : decoder.decode(file));
  decoder.free();
  if (errors.length > 0) throw new Error(`The ${format} file is damaged: ${errors[0]!.message}`);
  return channelData;
}
