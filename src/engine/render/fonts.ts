import type { FontFace as GameFace } from '../core/draw/TextMeasurer';
import { fetchFontFile } from './fetchFontFile';
import { loadInlinePictures } from './inlinePictures';

/** Families that the build names; those ending in "First" come with the page itself. */
const FIRST = { title: '"Bar Title First", "Bar Body First"', body: '"Bar Body First"' };
const BODY = '"Bar Body", "Bar Sentences", "Bar Symbols"';
const FULL = { title: `"Bar Title", ${BODY}`, body: BODY };

let families = FIRST;

/** A font setting for a canvas. The system's own letters stand in for whatever the game's typefaces lack. */
export function canvasFont(face: GameFace | null, size: number, bold: boolean): string {
  const own = face ? `${families[face]}, ` : '';
  return `${bold ? 700 : 400} ${size}px ${own}"PingFang SC", "Microsoft YaHei", sans-serif`;
}

/** One entry of the build's list of typefaces that are files of their own. */
interface FaceFile extends FontFaceDescriptors {
  family: string;
  file: string;
}

/** Settles when the loading screen's letters can be drawn, with or without their typeface. */
export async function loadFirstFonts(): Promise<void> {
  await Promise.allSettled(facesOfStyleSheet(/^Bar .* First$/));
}

/** Settles when every letter of the game can be drawn in its own typeface, or the attempt has failed. */
export async function loadFullFonts(): Promise<void> {
  const others = Promise.allSettled([...facesOfStyleSheet(/^Bar Symbols$/), loadInlinePictures()]);
  const list: FaceFile[] = await fetchFontFile('faces.json')
    .then((file) => file.json())
    .catch(() => []);
  // One face that fails must not keep the others back. They are added in their order, which decides between them.
  for (const face of await Promise.allSettled(list.map(loadFace))) {
    if (face.status === 'rejected') continue;
    document.fonts.add(face.value);
    families = FULL;
  }
  await others;
}

/** Fetched here and not by a style sheet, because browsers never try a typeface again. */
async function loadFace({ family, file, ...descriptors }: FaceFile) {
  return new FontFace(family, await (await fetchFontFile(file)).arrayBuffer(), descriptors).load();
}

function facesOfStyleSheet(family: RegExp): Promise<unknown>[] {
  return [...document.fonts].filter((face) => family.test(face.family.replaceAll('"', ''))).map((face) => face.load());
}
