import type { Format, Heard } from './hear.ts';

export interface HeardClip {
  path: string;
  family: string;
  goesOn?: boolean;
  heard: Record<Format, Heard>;
}

/** How much louder than another one a sound of the same family may be. */
const WIDEST_FAMILY = 2;
/** Every effect stands out from the music by this much, also on a phone. */
const ABOVE_MUSIC = 3;
const HIGHEST_PEAK = -1;

/** Names the clips that would be too loud, too soft or distorted beside the others. */
export function findFaults(clips: readonly HeardClip[]): string[] {
  return (['ogg', 'mp3'] as const).flatMap((format) => {
    const faults: string[] = [];
    const music = clips.find(({ family }) => family === 'music')!.heard[format].loudnessOnPhone;
    for (const { path, family, goesOn, heard } of clips) {
      const { loudness, loudnessOnPhone, truePeak } = heard[format];
      const relatives = clips.filter((clip) => clip.family === family);
      const softest = Math.min(...relatives.map((clip) => clip.heard[format].loudness));
      const complain = (fault: string) => faults.push(`${path}.${format} ${fault}`);
      if (!(truePeak < HIGHEST_PEAK)) complain(`peaks at ${truePeak.toFixed(1)} dB`);
      if (!(loudness - softest <= WIDEST_FAMILY)) {
        complain(`is ${(loudness - softest).toFixed(1)} LU louder than the softest of "${family}"`);
      }
      if (!goesOn && !(loudnessOnPhone - music >= ABOVE_MUSIC)) {
        complain(`is only ${(loudnessOnPhone - music).toFixed(1)} LU above the music on a phone`);
      }
    }
    return faults;
  });
}
