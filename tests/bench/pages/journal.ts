/*
 * Measures the bar journal: opening it by a tap on its entry, changing to the guests tab and
 * pulling the page, then the generating of orders without any frame. The pull needs the journal
 * that the last round leaves open.
 */
import { input } from '@engine';
import { BarJournalDialog } from '@game/Script/prefab/battle/journal/BarJournalDialog';
import { generateCraftableOrder } from '@loader/service/counter/orderGeneration';
import { startBoard } from './startBoard.ts';

const ROUNDS = 10;
const PULL_FRAMES = 40;

const { board, frames, timeFrame } = await startBoard();
const findJournal = () => board.node.getComponentInChildren(BarJournalDialog);

/** From the tap on the entry until the journal stands, filled. */
async function open(): Promise<void> {
  const { x, y } = board.barJournalEntryNode.worldPosition();
  input.touchStart(0, x, y);
  input.touchEnd(0, x, y);
  // Lets only promise callbacks run between looks, no frames, so the single frame that `timeFrame`
  // adds is the first to draw the journal.
  for (let turns = 0; !findJournal()?.isDialogShown; turns++) {
    if (turns > 1000) throw new Error('The journal does not open');
    await Promise.resolve();
  }
}

const openTimes: number[] = [];
const turnTimes: number[] = [];
for (let i = 0; i < ROUNDS; i++) {
  // Were the old journal still there, `open` would find it shown and return at once.
  findJournal()?.node.destroy();
  // the entry ignores a second tap for half a second
  await frames(40);
  await timeFrame(openTimes, open);
  await frames(3);
  const journal = findJournal()!;
  await timeFrame(turnTimes, () => journal.show({ ...journal.options, initialTab: 'guests' }));
}
await frames(20);

const pullTimes: number[] = [];
input.touchStart(0, 0, -400);
for (let frame = 0; frame < PULL_FRAMES; frame++) {
  // The first move goes from -400 to 0; then the finger swings between about 400 and -400.
  await timeFrame(pullTimes, () => input.touchMove(0, 0, 400 * Math.sin(frame / 5)));
}
input.touchEnd(0, 0, 0);

const orderTimes = Array.from({ length: ROUNDS }, (_, count) => {
  const start = performance.now();
  generateCraftableOrder('2026-03-15', count, 0);
  return performance.now() - start;
});
Object.assign(window, { openTimes, turnTimes, pullTimes, orderTimes });
