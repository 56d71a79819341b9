import type { SourceFont } from './SourceFont.ts';
import { textAround } from './usedCharacters.ts';

/** Joins emoji or chooses how they look; nothing is drawn for it. */
const INVISIBLE = /\p{Cf}|\p{Mn}|\p{Z}/u;
/** Of what stands in code, only this is sure to be read by players: patterns also name the ends of ranges. */
const READ_IN_CODE = /\p{Unified_Ideograph}/u;

/** The characters of texts that no typeface has and no inline picture shows: players would see an empty box. */
export async function undrawnCharacters(
  font: SourceFont,
  { tables, code, pictures }: { tables: string; code: string; pictures: string },
): Promise<string[]> {
  const read = new Set([...tables, ...[...code].filter((character) => READ_IN_CODE.test(character))]);
  const asked = [...read].filter((character) => !INVISIBLE.test(character) && !pictures.includes(character)).join('');
  const usual = new Set(await font.drawnBy('chinese-simplified', asked));
  const rare = await font.slicesOf([...asked].filter((character) => !usual.has(character)).join(''));
  const drawn = new Set([...usual, ...rare.flatMap(({ characters }) => [...characters])]);
  return [...asked].filter((character) => !drawn.has(character));
}

/** Ends the build with the texts that hold such characters. */
export function refuse(undrawn: readonly string[], sources: readonly string[]): void {
  if (undrawn.length === 0) return;
  const places = undrawn.map((character) => `${character} in “${textAround(character, sources)}”`);
  throw new Error(
    `No typeface has ${places.join(', ')}. Write it with another character, or draw it in art/fonts/inlinePictures.ts`,
  );
}
