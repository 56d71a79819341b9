import { filter } from '../synth/filter.ts';
import { chance, whiteNoise } from '../synth/noise.ts';
import { addRoom } from '../synth/room.ts';
import { SAMPLE_RATE, Track } from '../synth/Track.ts';
import { bubble, glass, hiss, marimba, pitch } from '../synth/voices.ts';

/** Ice in the shaker: six swings, cubes knocking at each end. */
export function iceShake(): Track {
  const random = chance(41);
  const track = new Track(1.5);
  for (let swing = 0; swing < 8; swing++) {
    const at = 0.05 + swing * 0.15;
    const side = swing % 2 ? 0.3 : -0.3;
    track.add(hiss(0.12, swing % 2 ? 3400 : 2700, 0.9, random, 0.1), at, 0.5, side);
    for (let cube = 0; cube < 4; cube++) {
      track.add(
        glass(1500 + random() * 1900, 0.09),
        at + random() * 0.05,
        0.18 + random() * 0.14,
        side + random() * 0.3,
      );
    }
  }
  addRoom(track, 0.14);
  return track.soften(1.2).fadeEdges(0.004, 0.2);
}

/** Something sparkling runs into a glass: the tone climbs as it fills, then it fizzes. */
export function sparklePour(): Track {
  const random = chance(43);
  const track = new Track(1.9);
  for (let i = 0; i < 70; i++) {
    const share = i / 70;
    track.add(
      bubble(360 + 620 * share + random() * 260, 0.05 + random() * 0.05),
      share * 1.05 + random() * 0.03,
      0.16 + random() * 0.16,
      random() - 0.5,
    );
  }
  const length = Math.round(1.9 * SAMPLE_RATE);
  const fizz = filter(whiteNoise(length, random), 'high', 5200, 0.7).map((sample, i) => {
    const share = i / length;
    return sample * 0.12 * Math.min(1, share * 3) * (1 - share) ** 1.4;
  });
  track.add(fizz, 0);
  for (let i = 0; i < 46; i++)
    track.add(glass(4200 + random() * 3000, 0.05), 0.7 + random() ** 1.6 * 1, 0.03, random() * 1.6 - 0.8);
  track.add(glass(pitch(91), 0.7), 1.12, 0.14);
  addRoom(track, 0.16);
  return track.fadeEdges(0.01, 0.3);
}

/** A pot that comes to the boil, lid and steam. */
export function brewBoil(): Track {
  const random = chance(47);
  const track = new Track(1.9);
  for (let i = 0; i < 64; i++) {
    const share = (i / 64) ** 0.8;
    track.add(
      bubble(170 + random() * 260 + 120 * share, 0.06 + random() * 0.07, 1.9),
      share * 1.5,
      0.2 + share * 0.2 * random(),
      random() - 0.5,
    );
  }
  const length = Math.round(1.8 * SAMPLE_RATE);
  const vapour = filter(whiteNoise(length, random), 'band', (i) => 1700 + 1500 * (i / length), 1.1);
  track.add(
    vapour.map((sample, i) => sample * 0.3 * Math.sin((Math.PI * i) / length) ** 2),
    0.1,
  );
  addRoom(track, 0.16);
  return track.fadeEdges(0.01, 0.3);
}

/** A long spoon goes round in a glass, then taps its rim. */
export function stirChime(): Track {
  const random = chance(53);
  const track = new Track(1.9);
  for (let turn = 0; turn < 9; turn++) {
    const at = 0.04 + turn * 0.125 - turn * turn * 0.0012;
    track.add(glass(2050 + 230 * Math.sin(turn * 2.1), 0.22), at, 0.3 + random() * 0.1, Math.sin(turn * 1.6) * 0.6);
    track.add(hiss(0.09, 2400, 1.2, random, 0.09), at + 0.02, 0.1, Math.sin(turn * 1.6) * 0.6);
  }
  track.add(glass(pitch(88), 0.8), 1.15, 0.5, 0.2);
  track.add(glass(pitch(93), 0.7), 1.27, 0.34, -0.2);
  addRoom(track, 0.2);
  return track.fadeEdges(0.002, 0.3);
}

/** Any other drink: bubbles and a little tune of wood. */
export function cooking(): Track {
  const random = chance(59);
  const track = new Track(1.7);
  for (const [i, key] of [72, 74, 76, 79, 76, 79, 81, 84].entries())
    track.add(marimba(key, 0.4), 0.04 + i * 0.13, 0.42, Math.sin(i) * 0.4);
  for (let i = 0; i < 26; i++) track.add(bubble(420 + random() * 520, 0.07), random() * 1.2, 0.16, random() - 0.5);
  addRoom(track, 0.2);
  return track.fadeEdges(0.002, 0.3);
}

/** Two notes that shrug: not this time. */
export function wrong(): Track {
  const track = new Track(0.75);
  track.add(marimba(76, 0.5), 0, 0.9);
  track.add(marimba(72, 0.5), 0.17, 0.9);
  track.add(bubble(600, 0.16, 0.6), 0.17, 0.4);
  addRoom(track, 0.2);
  return track.fadeEdges(0.001, 0.2);
}
