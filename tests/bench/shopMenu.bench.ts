import { benchmarksOf } from './timesInBrowser.ts';

const inBrowser = benchmarksOf('shopMenu', 'shop menu with 1,751 drinks, in Chromium');

export default [inBrowser('frame of a flicked list', 'scrollTimes', 4), inBrowser('a typed letter', 'searchTimes', 16)];
