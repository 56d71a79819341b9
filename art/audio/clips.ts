import { ambientBar, ambientRain } from './clips/ambient.ts';
import { brewBoil, cooking, iceShake, sparklePour, stirChime, wrong } from './clips/merge.ts';
import { gather, show } from './clips/reveal.ts';
import { click, cupPoke, pick } from './clips/touch.ts';
import { loudnessOf } from './loudness.ts';
import type { Track } from './synth/Track.ts';
import { playTune } from './tune/playTune.ts';

/** Sounds of one kind, which are equally loud. */
export interface Family {
  /** In units below full: that of the whole for sounds that go on, that of the loudest moment for effects. */
  loudness: number;
  goesOn?: true;
  /** The file or folder whose change makes its sounds anew. */
  source: string;
  /** By their names in the audio bundle. */
  clips: Readonly<Record<string, () => Track>>;
}

/** Every sound of the game. */
export const FAMILIES: Readonly<Record<string, Family>> = {
  music: { loudness: -22, goesOn: true, source: 'tune', clips: { 'music/bgm': playTune } },
  ambience: {
    loudness: -21,
    goesOn: true,
    source: 'clips/ambient.ts',
    clips: { 'music/ambient_bar': ambientBar, 'music/ambient_rain': ambientRain },
  },
  touch: {
    loudness: -17,
    source: 'clips/touch.ts',
    clips: {
      'music/click': click,
      'music/pick_1': () => pick(1),
      'music/pick_2': () => pick(2),
      'music/pick_3': () => pick(3),
      'music/pick_4': () => pick(4),
      'music/cup_poke': cupPoke,
    },
  },
  merge: {
    loudness: -16,
    source: 'clips/merge.ts',
    clips: {
      'music/merge_ice_shake': iceShake,
      'music/merge_sparkle_pour': sparklePour,
      'music/merge_brew_boil': brewBoil,
      'music/merge_stir_chime': stirChime,
      'music/cooking': cooking,
      'music/wrong': wrong,
    },
  },
  reveal: { loudness: -14, source: 'clips/reveal.ts', clips: { 'music/gather': gather, 'music/show': show } },
};

/** A clip, as loud as its family. */
export function playClip({ clips, loudness, goesOn }: Family, path: string): Track {
  const track = clips[path]!();
  const { whole, loudest } = loudnessOf(track.channels);
  return track.amplify(10 ** ((loudness - (goesOn ? whole : loudest)) / 20));
}
