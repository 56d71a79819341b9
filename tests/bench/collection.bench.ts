import { benchmarksOf } from './timesInBrowser.ts';

const inBrowser = benchmarksOf('collection', 'collection at 1,500 discoveries, in Chromium');

export default [
  inBrowser('open the book', 'openTimes', 100),
  inBrowser('frame of a page under the finger', 'pullTimes', 4),
  inBrowser('turn to another volume', 'turnTimes', 16),
];
