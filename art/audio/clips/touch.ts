import { chance } from '../synth/noise.ts';
import { addRoom } from '../synth/room.ts';
import { Track } from '../synth/Track.ts';
import { bubble, glass, hiss, marimba, pitch, render } from '../synth/voices.ts';

/** A soft wooden tap. */
export function click(): Track {
  const track = new Track(0.14);
  track.add(marimba(79, 0.13), 0, 0.8);
  track.add(bubble(520, 0.045, 1.3), 0, 0.5);
  track.add(hiss(0.02, 3800, 1, chance(3), 0.012), 0, 0.25);
  return track.fadeEdges(0.001, 0.03);
}

/** The steps of one chord, so that filling the four slots plays it upwards. */
const PICK_KEYS = [72, 76, 79, 84];

/** An element drops into slot 1 to 4, each a step higher. */
export function pick(slot: number): Track {
  const key = PICK_KEYS[slot - 1]!;
  const track = new Track(0.42);
  track.add(bubble(pitch(key) * 0.5, 0.07, 2), 0, 0.55);
  track.add(marimba(key, 0.38), 0.035, 0.8);
  track.add(glass(pitch(key + 12), 0.3), 0.035, 0.12);
  return track.fadeEdges(0.001, 0.08);
}

/** The cup is tickled: a rubbery squeak that ends in a tiny laugh. */
export function cupPoke(): Track {
  const track = new Track(0.5);
  const squeak = (from: number, to: number, seconds: number) => {
    let phase = 0;
    return render(seconds, (time) => {
      const share = time / seconds;
      phase += (2 * Math.PI * (from + (to - from) * Math.sin((share * Math.PI) / 2))) / 48_000;
      return (Math.sin(phase) + 0.25 * Math.sin(2 * phase)) * Math.sin(Math.PI * share) ** 0.8;
    });
  };
  track.add(squeak(420, 880, 0.13), 0, 0.8);
  track.add(squeak(780, 1050, 0.08), 0.17, 0.5);
  track.add(squeak(880, 1240, 0.09), 0.27, 0.45);
  addRoom(track, 0.15);
  return track.fadeEdges(0.002, 0.1);
}
