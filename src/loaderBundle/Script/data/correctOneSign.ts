import { FNV_OFFSET_BASIS, FNV_PRIME } from '../common/fnv1a';

/** Takes back a multiplication by the prime. */
const INVERSE_PRIME = 0x359c449b;
const RECORD = /^(.*?"checksum":"([0-9a-f]{8})","data":)(.*)(,"synced":.*)$/s;

/**
 * A save's record in which one sign has become another, as it was before. The checksum tells: it can be followed from
 * both ends of the text, and only the sign that stood there joins the two. Null when more is damaged.
 */
export function correctOneSign(recordText: string): string | null {
  const [, head, checksum, text, tail] = RECORD.exec(recordText) ?? [];
  if (!text) return null;
  const places = findChangedSigns(text, Number.parseInt(checksum!, 16));
  if (places.length !== 1) return null;
  const [{ at, sign }] = places as [ChangedSign];
  return [head, text.slice(0, at), sign, text.slice(at + 1), tail].join('');
}

interface ChangedSign {
  at: number;
  sign: string;
}

function findChangedSigns(text: string, checksum: number): ChangedSign[] {
  const hashBefore = new Int32Array(text.length + 1);
  hashBefore[0] = FNV_OFFSET_BASIS;
  for (let i = 0; i < text.length; i++) {
    hashBefore[i + 1] = Math.imul(hashBefore[i]! ^ text.charCodeAt(i), FNV_PRIME);
  }
  const found: ChangedSign[] = [];
  let hashBehind = checksum;
  for (let at = text.length - 1; at >= 0; at--) {
    const joined = Math.imul(hashBehind, INVERSE_PRIME);
    const present = text.charCodeAt(at);
    const fitting = joined ^ hashBefore[at]!;
    if (fitting !== present && isPrintable(fitting)) found.push({ at, sign: String.fromCharCode(fitting) });
    hashBehind = joined ^ present;
  }
  return found;
}

/** Nearly all of a save is ASCII; among all other signs, one would often fit by chance. */
function isPrintable(code: number): boolean {
  return code >= 0x20 && code < 0x7f;
}
