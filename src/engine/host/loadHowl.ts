import { Howl, Howler } from 'howler';

export function loadHowl(files: string[]): Promise<Howl> {
  return new Promise((resolve, reject) => {
    const howl: Howl = new Howl({
      src: files,
      // Addresses may end in a version, which hides the format.
      format: files.map((file) => /\.(\w+)(\?|$)/.exec(file)?.[1] ?? ''),
      onload: () => resolve(howl),
      onloaderror: (_id, error) => reject(new Error(String(error))),
    });
  });
}

/** The browser's own player, once there is something to play. */
export const audioContext = (): AudioContext | undefined => Howler.ctx;
