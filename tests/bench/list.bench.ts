/*
 * Times single frames of a long card list that is flung again and again, once headless and once in
 * Chromium. `setup` fills the module variables `game` and `fling`, which each `run` then uses, so
 * it has to finish first.
 */
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { loadKitPictures } from '@loader/kit';
import type { Benchmark } from './Benchmark.ts';
import { cardList, cardsInRow, rowCount } from './cardList.ts';
import { timesInBrowser } from './timesInBrowser.ts';

const what = `list of ${rowCount} rows with ${cardsInRow} cards, flung end to end`;

let game: HeadlessGame;
let fling: () => void;

const headless: Benchmark = {
  name: `frame of a ${what}`,
  unit: 'ms',
  runs: 1000,
  limit: 4,
  async setup() {
    game = startHeadless({ frame: { width: 1080, height: 2400 } });
    await loadKitPictures();
    fling = cardList(game.scene).fling;
    // Takes the first step of the new scene here, so that no run includes it.
    game.step();
    return () => game.dispose();
  },
  run() {
    fling();
    game.step();
  },
};

/** Script time of each frame, drawing included, as the page itself measures it. */
const inBrowser: Benchmark = {
  name: `the same in Chromium`,
  unit: 'ms',
  limit: 4,
  samples: () => timesInBrowser('list', 'frameTimes'),
};

export default [headless, inBrowser];
