/*
 * Runs the main scene headless and checks what surrounds the merge: light and weather, decor, and
 * how both behave while the street covers the bar or the board is rebuilt. Helpers read the node
 * tree, the load log and gradient pixels, so the tests compare what is drawn instead of calling
 * the views. The atmosphere mode is shared beyond a single game and has to be put back after each
 * test.
 */
import { type GameNode, Graphics, installHost, Sprite, SpriteFrame } from '@engine';
import type { HeadlessGame } from '@engine/testing';
import { emitBarJournalUpdated } from '@loader/data/ExtensionSectionStore';
import { BundlePicture, componentOf } from '@loader/kit';
import { notifyAtmosphereWeatherChanged, setAtmosphereMode } from '@loader/service/ambience/AtmosphereTimePeriod';
import { purchaseDecor, toggleEquipDecor } from '@loader/service/counter/decor';
import { afterEach, describe, expect, it } from 'vitest';
import { endGame } from '../../../scene/testing/endGame';
import { startMainScene } from '../../../scene/testing/startMainScene';
import { enterStreet, startBarWithStreet } from '../../foodStreet/testing/visitStreet';

const RICH = { currencies: { soft_currency: 10_000 } };
/**
 * Months count from zero, so this is 16 June 2025 at 21:00 local time. The tests rely on the
 * weather being drizzle at that moment.
 */
const DRIZZLING_NIGHT = new Date(2025, 5, 16, 21).getTime();

let game: HeadlessGame;

afterEach(() => {
  // A mode chosen in one test would otherwise decide the sky of the next one.
  setAtmosphereMode('auto');
  endGame(game);
});

const anyPicture = () => new SpriteFrame('picture', { size: [100, 100] });
const fileName = (path: string) => path.split('/').at(-1);
const skies = () => game.find('Sky').children.map((sky) => fileName(componentOf(sky, BundlePicture).path));
/**
 * Reads the log of loads, so it also lists skies that have since been destroyed, in the order in
 * which they were requested.
 */
const fetchedSkies = () => game.loads.filter((path) => path.includes('/sky')).map(fileName);
/**
 * The first four bytes are the red, green, blue and alpha of the first pixel. The result is
 * undefined when the gradient has no picture, which is how a missing tint or veil shows up.
 */
const topColorOf = (name: string) => componentOf(game.find(name), Sprite).spriteFrame?.pixels?.rgba.slice(0, 4).join();
/**
 * All descendants, depth first, each parent before its children.
 */
const below = (node: GameNode): GameNode[] => node.children.flatMap((child) => [child, ...below(child)]);
/**
 * One string per node, so two moments can be compared as a whole; any movement, fade or change of
 * visibility makes them differ.
 */
const posesIn = (name: string) =>
  below(game.find(name)).map(({ name, x, y, scale, angle, opacity, active }) =>
    [name, x, y, scale, angle, opacity, active].join(),
  );

/**
 * Ten steps of 0.1 seconds for each second. It never yields, so promises such as picture loads
 * cannot settle meanwhile; tests that need them await `game.run` afterwards.
 */
function pass(seconds: number): void {
  for (let step = 0; step < seconds * 10; step++) game.step(0.1);
}

describe('light and weather', () => {
  // The columns are period, weather, sky, top colour of the tint, opacity of the stars, and active
  // layers. Drizzle hides the stars and the moon, yet the counter light stays on at night. Only
  // day and night have rows whose tint or sky depends on the weather.
  it.each([
    ['morning', 'clear', 'sky_morning', '255,241,200,42', 0, []],
    ['day', 'clear', 'sky', undefined, 0, []],
    ['day', 'drizzle', 'sky', '126,164,214,72', 0, ['BattleRainLayer']],
    ['dusk', 'clear', 'sky_dusk', '255,162,146,78', 135, []],
    ['dusk', 'drizzle', 'sky_dusk', '255,162,146,78', 0, ['BattleRainLayer']],
    ['night', 'clear', 'sky_night', '56,48,118,108', 235, ['Moon', 'CounterLight']],
    ['night', 'drizzle', 'sky_rainy_night', '56,48,118,108', 0, ['CounterLight', 'BattleRainLayer']],
  ] as const)('%s, %s', async (period, weather, sky, tint, stars, layers) => {
    ({ game } = await startMainScene());
    // From the look that has most to take back.
    setAtmosphereMode('night');
    notifyAtmosphereWeatherChanged('drizzle');
    await game.run(0.2);
    setAtmosphereMode(period);
    notifyAtmosphereWeatherChanged(weather);
    // Longer than the sky's fade of 0.6 seconds, so that a single sky is left.
    await game.run(0.7);
    expect(skies()).toEqual([sky]);
    expect(topColorOf('SkyMoodTint')).toBe(tint);
    expect(topColorOf('SkyRainVeil')).toBe(weather === 'drizzle' ? '104,142,196,86' : undefined);
    expect(game.find('SkyTwinkleStars').opacity).toBe(stars);
    expect(['Moon', 'CounterLight', 'BattleRainLayer'].filter((name) => game.find(name).active)).toEqual(layers);
  });

  // The dusk picture is held back by a promise that the test resolves itself. Until then the night
  // sky stays at 255 with the waiting one at 0 above it; 0.7 seconds after delivery only dusk
  // remains.
  it('fetches only the sky that shows, and keeps it until the next one has arrived', async () => {
    let deliver = (_picture: SpriteFrame) => {};
    ({ game } = await startMainScene({}, (headless) => {
      setAtmosphereMode('night');
      headless.addAsset('gameBundle', 'ui/bar/sky_dusk', 'spriteFrame', () => new Promise((done) => (deliver = done)));
    }));
    expect(fetchedSkies()).toEqual(['sky_night']);
    const opacities = () => game.find('Sky').children.map(({ opacity }) => opacity);
    setAtmosphereMode('dusk');
    await game.run(1);
    expect(opacities()).toEqual([255, 0]);
    deliver(anyPicture());
    await game.run(0.7);
    expect([skies(), opacities()]).toEqual([['sky_dusk'], [255]]);
  });

  it('notices after a minute that night and rain have come, and lets the rain be heard', async () => {
    ({ game } = await startMainScene());
    game.setDeviceTime(DRIZZLING_NIGHT);
    // The clock has moved to night, but at 59 seconds the old sky must still show; the two seconds
    // after that take the bar past the minute.
    pass(59);
    expect(skies()).toEqual(['sky']);
    pass(2);
    await game.run(0.7);
    expect(fetchedSkies()).toEqual(['sky', 'sky_rainy_night']);
    expect(game.sounds.at(-1)?.clip).toBe('music/ambient_rain');
  });

  it('keeps clouds, bubbles and rain in the picture, and the rain even, for minutes and over a stall', async () => {
    ({ game } = await startMainScene());
    game.setDeviceTime(DRIZZLING_NIGHT);
    const cloud = game.find('SoftCloud_0');
    const { x } = cloud;
    // A single frame of 30 seconds. At its 11 units a second this cloud would jump 330 units if
    // the stall were passed on in full.
    game.step(30);
    expect(cloud.x - x).toBeLessThan(2);
    pass(60);
    const drops = game.find('BattleRainLayer').children.filter(({ name }) => name.startsWith('RainDrop'));
    for (let look = 0; look < 40; look++) {
      pass(3.1);
      // The widest cloud turns back at 580 + 0.92 * 190 / 2 = 667.4, just inside this limit.
      for (const { x } of game.find('FloatingClouds').children) expect(Math.abs(x)).toBeLessThan(670);
      // The highest flight starts at 670 and climbs 44 units a second for 10 seconds, which gives
      // 1110.
      for (const { y } of game.find('AmbientBubbles').children) expect(y).toBeLessThan(1110);
      expect(drops.filter(({ x, y }) => Math.abs(x) > 560 || y < 160 || y > 1240)).toEqual([]);
      // 700 is the middle between the rain's bottom at 160 and its top at 1240, so about half of
      // the drops should be above it. A larger surplus would mean that the rain comes in gusts.
      expect(Math.abs(drops.filter(({ y }) => y > 700).length - drops.length / 2)).toBeLessThan(8);
    }
  });

  it('lets a bar at rest, cat included, change in one frame of three, at the speed of its clouds', async () => {
    ({ game } = await startMainScene());
    await game.run(0.5);
    const cloud = game.find('SoftCloud_0');
    const { x } = cloud;
    const pictures = new Set([posesIn('battleMain').join()]);
    for (let frame = 0; frame < 60; frame++) {
      game.step();
      pictures.add(posesIn('battleMain').join());
    }
    // The pose before the loop plus 20 changes in 60 frames. Those frames last one second, so the
    // cloud must still cover its full 11 units in fewer, larger moves.
    expect(pictures.size).toBe(21);
    expect(cloud.x - x).toBeCloseTo(11);
  });
});

describe('decor', () => {
  // Names from back to front, with the prefix of the decor pieces cut off; the cup's name has none
  // and stays whole.
  const shown = () => game.find('BarCounterDecorLayer').drawOrder.map(({ name }) => name.replace('Decor_decor_', ''));

  it('follows the shop at once, has the mat under the cup, and is there again after a reload', async () => {
    const scene = await startMainScene(RICH);
    ({ game } = scene);
    for (const id of ['decor_left_vase', 'decor_ceiling_bulb', 'decor_mat_velvet']) purchaseDecor(id);
    await game.run(0.1);
    const vase = game.find('Decor_decor_left_vase');
    purchaseDecor('decor_ceiling_neon');
    // Nothing is awaited after the purchase, so the neon must have taken the bulb's place at once.
    // The mat was bought last but is drawn first, because its z-index is below that of the cup.
    expect(shown()).toEqual(['mat_velvet', 'CupInFront', 'left_vase', 'ceiling_neon']);
    expect(vase.isValid).toBe(true);
    toggleEquipDecor('decor_left_vase');
    expect(vase.isValid).toBe(false);
    await scene.restart();
    expect(shown()).toEqual(['mat_velvet', 'CupInFront', 'ceiling_neon']);
  });

  it('asks again for a picture that could not be fetched', async () => {
    let isOnline = false;
    const fetchVase = () => (isOnline ? anyPicture() : Promise.reject(new Error('offline')));
    ({ game } = await startMainScene(RICH, (headless) =>
      headless.addAsset('gameBundle', 'ui/barDecor/decor_left_vase', 'spriteFrame', fetchVase),
    ));
    // Looks the node up at each call, because a piece without a picture is destroyed and built
    // anew on refresh.
    const picture = () => componentOf(game.find('Decor_decor_left_vase/Picture'), Sprite).spriteFrame;
    purchaseDecor('decor_left_vase');
    await game.run(0.1);
    expect(picture()).toBeNull();
    isOnline = true;
    // Nothing about the decor has changed; the event merely triggers a refresh, which rebuilds the
    // piece because its picture is missing.
    emitBarJournalUpdated();
    await game.run(0.1);
    expect(picture()).not.toBeNull();
  });

  // The columns are piece, screen height, and the x and y expected for the piece. A cord ends at
  // the top edge of the board: for the bulb on 1960 that is 980, so it reaches 980 - 816 = 164
  // above the piece's own origin. The chime also changes its x with the height.
  it.each([
    ['decor_ceiling_bulb', 1960, 0, 816],
    ['decor_ceiling_neon', 2400, 0, 837],
    ['decor_ceiling_chime', 2000, 0, 882],
    ['decor_ceiling_chime', 2400, 318, 885],
  ])('hangs %s from the awning of a screen that becomes %i high', async (id, height, x, y) => {
    ({ game } = await startMainScene(RICH));
    purchaseDecor(id);
    installHost({ frame: { size: () => ({ width: 1080, height }), safeArea: () => null } });
    game.step();
    const piece = game.find(`Decor_${id}`);
    const cord = componentOf(piece, Graphics).commands.find((command) => command.op === 'line');
    expect([piece.x, piece.y, y + cord!.y]).toEqual([x, y, height / 2]);
  });
});

it('stands still with the whole bar while the street covers it, and comes back in the light chosen there', async () => {
  const scene = await startBarWithStreet({}, RICH);
  ({ game } = scene);
  for (const id of ['decor_ceiling_neon', 'decor_left_vase', 'decor_right_vinyl']) purchaseDecor(id);
  notifyAtmosphereWeatherChanged('drizzle');
  await enterStreet(game);
  // Two changes under cover: neither may fetch a sky until the bar is back, and then the last one
  // counts.
  setAtmosphereMode('dusk');
  setAtmosphereMode('night');
  await game.run(1);
  const before = posesIn('battleMain');
  for (let look = 0; look < 20; look++) {
    pass(0.7);
    expect(posesIn('battleMain')).toEqual(before);
  }
  expect(fetchedSkies()).toEqual(['sky']);
  game.tap('backBtn');
  await game.run(1.5);
  expect(skies()).toEqual(['sky_rainy_night']);
});

it('goes with its board, in the middle of a reaction too', async () => {
  const scene = await startMainScene(RICH);
  ({ game } = scene);
  // The counts are taken after one restart, so that a rebuilt scene is compared with a rebuilt
  // scene.
  await scene.restart();
  const counts = game.counts();
  const root = game.find('BattleAtmosphereRoot');
  const sky = game.find('Sky');
  setAtmosphereMode('dusk');
  game.tap('CupPokeHitbox');
  // Shorter than the fade of the sky, so the restart cuts into running movements.
  await game.run(0.2);
  const tint = componentOf(game.find('SkyMoodTint'), Sprite).spriteFrame!;
  await scene.restart();
  // Back to the mode in which the counts were taken; the next restart then builds the same look,
  // and any surplus is a leak.
  setAtmosphereMode('auto');
  await scene.restart();
  expect(game.counts()).toEqual(counts);
  expect([root.isValid, sky.childrenCount, tint.isValid]).toEqual([false, 0, false]);
});
