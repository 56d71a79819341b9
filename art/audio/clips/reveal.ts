import { filter } from '../synth/filter.ts';
import { chance, whiteNoise } from '../synth/noise.ts';
import { addRoom } from '../synth/room.ts';
import { SAMPLE_RATE, Track } from '../synth/Track.ts';
import { bubble, ePiano, glass, pitch, vibes } from '../synth/voices.ts';

/** Everything draws together: a shimmer that climbs and holds its breath. */
export function gather(): Track {
  const random = chance(61);
  const track = new Track(1.1);
  const scale = [67, 69, 72, 74, 76, 79, 81, 84, 86, 88, 91, 93, 96];
  for (const [i, key] of scale.entries()) {
    track.add(vibes(key, 0.5, 0.5), 0.02 + 0.62 * (i / scale.length) ** 0.8, 0.18 + i * 0.014, Math.sin(i * 1.9) * 0.7);
  }
  const length = Math.round(0.85 * SAMPLE_RATE);
  const wind = filter(whiteNoise(length, random), 'band', (i) => 500 + 3600 * (i / length) ** 2, 1.4);
  track.add(
    wind.map((sample, i) => sample * 0.35 * (i / length) ** 2 * Math.min(1, (length - i) / 3000)),
    0,
  );
  addRoom(track, 0.25);
  return track.fadeEdges(0.01, 0.2);
}

/** The drink is unveiled: a bright chord with sparks above it. */
export function show(): Track {
  const random = chance(67);
  const track = new Track(2.3);
  track.add(bubble(240, 0.16, 3), 0, 0.5);
  for (const [i, key] of [65, 69, 72, 76, 79].entries()) {
    track.add(ePiano(key, 1.7, 0.34), 0.06 + i * 0.028, 0.6, -0.4 + i * 0.2);
    track.add(vibes(key + 12, 1.6, 0.4), 0.06 + i * 0.045, 0.3, 0.4 - i * 0.2);
  }
  for (let i = 0; i < 16; i++) {
    const key = [84, 88, 91, 93, 96, 100][Math.floor(random() * 6)]!;
    track.add(glass(pitch(key), 0.4), 0.25 + i * 0.06 + random() * 0.03, 0.09 * (1 - i / 20), random() * 1.8 - 0.9);
  }
  addRoom(track, 0.28, 0.78);
  return track.fadeEdges(0.002, 0.5);
}
