import { Howl, Howler } from 'howler';
import { fetchFile } from '../assets/fetchFile';

/** Loads the first of the files that this browser can play. */
export async function loadHowl(files: string[]): Promise<Howl> {
  const file = files.find((address) => Howler.codecs(formatOf(address)));
  if (!file) throw new Error('This browser plays none of the formats');
  // The library would give up after one try.
  const src = URL.createObjectURL(await (await fetchFile(file)).blob());
  return new Promise((resolve, reject) => {
    const howl: Howl = new Howl({
      src,
      format: [formatOf(file)],
      onload: () => resolve(howl),
      onloaderror: (_id, error) => reject(new Error(String(error))),
    });
  });
}

/** Addresses may end in a version. */
const formatOf = (address: string) => /\.(\w+)(\?|$)/.exec(address)?.[1] ?? '';

/** The browser's own player, once there is something to play. */
export const audioContext = (): AudioContext | undefined => Howler.ctx;
