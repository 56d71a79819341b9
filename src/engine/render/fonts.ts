import type { FontFace } from '../core/draw/TextMeasurer';
import { loadInlinePictures } from './inlinePictures';

/** Families that the build's font style sheet names; those ending in "First" come with the style sheet itself. */
const FIRST = { title: '"Bar Title First", "Bar Body First"', body: '"Bar Body First"' };
const FULL = { title: '"Bar Title", "Bar Body", "Bar Symbols"', body: '"Bar Body", "Bar Symbols"' };

let families = FIRST;

/** A font setting for a canvas. The system's own letters stand in for whatever the game's typefaces lack. */
export function canvasFont(face: FontFace | null, size: number, bold: boolean): string {
  const own = face ? `${families[face]}, ` : '';
  return `${bold ? 700 : 400} ${size}px ${own}"PingFang SC", "Microsoft YaHei", sans-serif`;
}

/** Settles when the loading screen's letters can be drawn, with or without their typeface. */
export async function loadFirstFonts(): Promise<void> {
  await loadFaces((family) => family.endsWith('First'));
}

/** Settles when every letter of the game can be drawn in its own typeface, or the attempt has failed. */
export async function loadFullFonts(): Promise<void> {
  const [hasFaces] = await Promise.all([loadFaces((family) => !family.endsWith('First')), loadInlinePictures()]);
  if (hasFaces) families = FULL;
}

async function loadFaces(wanted: (family: string) => boolean): Promise<boolean> {
  const faces = [...document.fonts].filter((face) => {
    const family = face.family.replaceAll('"', '');
    return family.startsWith('Bar ') && wanted(family);
  });
  const results = await Promise.allSettled(faces.map((face) => face.load()));
  // One face that fails, such as a rare symbol's, must not keep the others back.
  return results.some((result) => result.status === 'fulfilled');
}
