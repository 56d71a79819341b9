/*
 * Measures three things on a running board: idle frames, a refresh with nothing changed, and a
 * refresh after another element is selected.
 */
import { startBoard } from './startBoard.ts';

const RUNS = 200;

const { board, elementIds, frames } = await startBoard();

const idleTimes: number[] = [];
await frames(RUNS, (time) => idleTimes.push(time));

async function refresh(prepare: (run: number) => void): Promise<number[]> {
  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    // Runs before the clock starts, so clearing and selecting are not part of the time, only the
    // refresh is.
    prepare(run);
    const start = performance.now();
    board.refreshImmediately();
    times.push(performance.now() - start);
    await frames(1);
  }
  return times;
}
const refreshTimes = await refresh(() => {});
const selectionTimes = await refresh((run) => {
  board.clearSelected();
  board.selectElement(elementIds[run]!);
});
Object.assign(window, { idleTimes, refreshTimes, selectionTimes });
