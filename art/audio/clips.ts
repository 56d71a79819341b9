import { ambientBar, ambientRain } from './clips/ambient.ts';
import { brewBoil, cooking, gather, iceShake, show, sparklePour, stirChime } from './clips/merge.ts';
import { click, cupPoke, pick, wrong } from './clips/touch.ts';
import type { Track } from './synth/Track.ts';
import { playTune } from './tune/playTune.ts';

/** Every sound of the game by its name in the audio bundle. */
export const CLIPS: Record<string, () => Track> = {
  'music/bgm': playTune,
  'music/ambient_bar': ambientBar,
  'music/ambient_rain': ambientRain,
  'music/click': click,
  'music/pick_1': () => pick(1),
  'music/pick_2': () => pick(2),
  'music/pick_3': () => pick(3),
  'music/pick_4': () => pick(4),
  'music/cup_poke': cupPoke,
  'music/merge_ice_shake': iceShake,
  'music/merge_sparkle_pour': sparklePour,
  'music/merge_brew_boil': brewBoil,
  'music/merge_stir_chime': stirChime,
  'music/cooking': cooking,
  'music/gather': gather,
  'music/show': show,
  'music/wrong': wrong,
};
