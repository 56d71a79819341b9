import { filter } from '../synth/filter.ts';
import { type Chance, chance, whiteNoise } from '../synth/noise.ts';
import { addRoom } from '../synth/room.ts';
import { SAMPLE_RATE, Track } from '../synth/Track.ts';
import { bubble, decay, glass, hiss, render } from '../synth/voices.ts';

/** Noise that may be repeated: every filter has already gone round once. */
function steadyNoise(seconds: number, low: number, high: number, random: Chance): Float32Array {
  const noise = whiteNoise(Math.round(seconds * SAMPLE_RATE), random);
  return filter(filter(noise, 'low', high, 0.6, true), 'high', low, 0.6, true);
}

/** Slow waves of loudness that fit the loop a whole number of times. */
function swell(sound: Float32Array, waves: readonly number[], depth: number): Float32Array {
  return sound.map((sample, i) => {
    const turn = (2 * Math.PI * i) / sound.length;
    const level = waves.reduce((sum, wave, n) => sum + Math.sin(turn * wave + n * 2), 0) / waves.length;
    return sample * (1 + depth * level);
  });
}

function chirps(random: Chance): Float32Array {
  const notes = 2 + Math.floor(random() * 3);
  const base = 2500 + random() * 1300;
  let phase = 0;
  return render(notes * 0.13, (time) => {
    const share = (time % 0.13) / 0.13;
    const sounding = share < 0.6 ? Math.sin((Math.PI * share) / 0.6) ** 2 : 0;
    phase += (2 * Math.PI * (base + 700 * Math.sin(share * 7))) / SAMPLE_RATE;
    return sounding * Math.sin(phase);
  });
}

/** A sunny day at the counter: a breeze, a few birds, now and then a cup. */
export function ambientBar(): Track {
  const seconds = 24;
  const random = chance(21);
  const track = new Track(seconds, true);
  track.add(swell(steadyNoise(seconds, 140, 620, random), [2, 3, 5], 0.8), 0, 0.13, -0.3);
  track.add(swell(steadyNoise(seconds, 160, 700, random), [1, 4, 7], 0.8), 0, 0.13, 0.3);
  for (const at of [1.6, 5.1, 5.9, 10.4, 14.2, 14.8, 19.7, 22.9]) {
    track.add(chirps(random), at + random() * 0.4, 0.03 + random() * 0.025, random() * 1.6 - 0.8);
  }
  for (const at of [3.4, 8.3, 8.42, 12.7, 17.3, 21.1, 21.3]) {
    track.add(glass(1900 + random() * 900, 0.5), at, 0.085 + random() * 0.05, random() * 1.4 - 0.7);
  }
  addRoom(track, 0.5, 0.78);
  return track;
}

/** A drop on taut cloth: a tick, and a dull knock whose pitch sags. */
function awningDrop(random: Chance): Float32Array {
  const seconds = 0.07;
  const frequency = 330 + random() * 420;
  const tick = hiss(seconds, 1800 + random() * 2200, 1.2, random, 0.016);
  const knock = render(
    seconds,
    (time) =>
      Math.min(1, time / 0.001) * decay(time, seconds) * Math.sin(2 * Math.PI * frequency * time * (1 - 2 * time)),
  );
  return knock.map((sample, i) => 0.7 * sample + 1.6 * tick[i]!);
}

/** Rain far away as a soft bed; before it drops on the awning, in puddles, and from the gutter's two leaks. */
export function ambientRain(): Track {
  const seconds = 20;
  const random = chance(33);
  const track = new Track(seconds, true);
  const scatter = (perSecond: number, loudest: number, drop: () => Float32Array) => {
    // Most drops are small.
    for (let i = 0; i < perSecond * seconds; i++) {
      track.add(drop(), random() * seconds, loudest * (0.25 + 0.75 * random() ** 2), random() * 1.6 - 0.8);
    }
  };
  track.add(swell(steadyNoise(seconds, 500, 3000, random), [2, 5], 0.25), 0, 0.1, -0.5);
  track.add(swell(steadyNoise(seconds, 450, 2600, random), [3, 4], 0.25), 0, 0.1, 0.5);
  track.add(swell(steadyNoise(seconds, 120, 480, random), [1, 3], 0.3), 0, 0.16);
  scatter(45, 0.4, () => hiss(0.02, 2000 + random() * 3500, 3, random, 0.014));
  scatter(9, 0.42, () => awningDrop(random));
  scatter(3, 0.24, () => bubble(900 + random() * 1300, 0.04 + random() * 0.04));
  for (const { drips, frequency, pan } of [
    { drips: 13, frequency: 620, pan: -0.6 },
    { drips: 8, frequency: 880, pan: 0.55 },
  ]) {
    for (let i = 0; i < drips; i++) {
      const at = ((i + random() * 0.3) * seconds) / drips;
      track.add(bubble(frequency * (0.92 + random() * 0.16), 0.09, 1.9), at, 0.2 + random() * 0.08, pan);
    }
  }
  addRoom(track, 0.2);
  return track;
}
