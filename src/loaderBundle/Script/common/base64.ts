import { strFromU8 } from 'fflate';

// A mini-game runtime need not have `btoa` and `atob`.

const DIGITS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';
const PADDING = '='.charCodeAt(0);
/** By character code; -1 for what is no digit. */
const DIGIT_VALUES = Int8Array.from({ length: 128 }, (_, code) => DIGITS.indexOf(String.fromCharCode(code)));

export function toBase64(bytes: Uint8Array): string {
  const codes = new Uint8Array(Math.ceil(bytes.length / 3) * 4).fill(PADDING);
  for (let from = 0, to = 0; from < bytes.length; from += 3, to += 4) {
    const group = (bytes[from]! << 16) | ((bytes[from + 1] ?? 0) << 8) | (bytes[from + 2] ?? 0);
    const digitCount = Math.min(4, bytes.length - from + 1);
    for (let i = 0; i < digitCount; i++) codes[to + i] = DIGITS.charCodeAt((group >> (18 - 6 * i)) & 63);
  }
  return strFromU8(codes, true);
}

/** Raises for a text that is not base64. */
export function fromBase64(text: string): Uint8Array {
  const digits = text.replace(/={1,2}$/, '');
  const bytes = new Uint8Array(Math.floor((digits.length * 6) / 8));
  let bits = 0;
  let bitCount = 0;
  for (let from = 0, to = 0; from < digits.length; from++) {
    const value = DIGIT_VALUES[digits.charCodeAt(from)] ?? -1;
    if (value < 0) throw new Error('not a base64 text');
    bits = (bits << 6) | value;
    bitCount += 6;
    if (bitCount >= 8) {
      bitCount -= 8;
      bytes[to++] = (bits >> bitCount) & 255;
    }
  }
  return bytes;
}
