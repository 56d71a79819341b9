/** The code points that a TrueType font can draw. */
export function readCharacterMap(font: Uint8Array): Set<number> {
  const data = new DataView(font.buffer, font.byteOffset, font.byteLength);
  const found = new Set<number>();
  const map = tableStart(data, 'cmap');
  for (let index = 0; index < data.getUint16(map + 2); index++) {
    const table = map + data.getUint32(map + 8 + index * 8);
    for (const [from, to] of spans(data, table)) for (let code = from; code <= to; code++) found.add(code);
  }
  return found;
}

function tableStart(data: DataView, tag: string): number {
  const wanted = [...tag].reduce((sum, letter) => sum * 256 + letter.charCodeAt(0), 0);
  for (let entry = 12; entry < 12 + data.getUint16(4) * 16; entry += 16) {
    if (data.getUint32(entry) === wanted) return data.getUint32(entry + 8);
  }
  throw new Error(`The font has no table "${tag}"`);
}

/** Format 4 lists spans of 16-bit codes, format 12 groups of 32-bit codes; others repeat one of the two. */
function* spans(data: DataView, table: number): Generator<[from: number, to: number]> {
  const format = data.getUint16(table);
  if (format === 4) {
    const size = data.getUint16(table + 6);
    for (let at = 0; at < size; at += 2) {
      const to = data.getUint16(table + 14 + at);
      if (to !== 0xffff) yield [data.getUint16(table + 16 + size + at), to];
    }
  } else if (format === 12) {
    for (let group = 0; group < data.getUint32(table + 12); group++) {
      yield [data.getUint32(table + 16 + group * 12), data.getUint32(table + 20 + group * 12)];
    }
  }
}
