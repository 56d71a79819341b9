/*
 * Measures the full street at night in two ways: the kilobytes of bundle files that opening it
 * fetches, without audio, and the time of its frames in drizzle.
 */
import { notifyAtmosphereWeatherChanged, setAtmosphereMode } from '@loader/service/ambience/AtmosphereTimePeriod';
import { openFullStreet } from './openFullStreet.ts';
import { startBoard } from './startBoard.ts';

const RUNS = 120;

const running = await startBoard();
const { frames } = running;
setAtmosphereMode('night');

// The development server's modules have filled the browser's list.
performance.clearResourceTimings();
await openFullStreet(running);
const bytes = (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
  .filter(({ name }) => name.includes('/bundles/') && !name.includes('/audioBundle/'))
  .reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0);
Object.assign(window, { fetched: [bytes / 1024] });

notifyAtmosphereWeatherChanged('drizzle');
// Ten untimed frames let the change of weather take hold first.
await frames(10);
const frameTimes: number[] = [];
await frames(RUNS, (time) => frameTimes.push(time));
Object.assign(window, { frameTimes });
