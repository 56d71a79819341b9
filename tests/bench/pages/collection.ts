/*
 * Measures the collection book on a running board: opening it, pulling its two lists and switching
 * volumes. The book of the last opening stays in `book` for the later parts, so the order matters.
 */
import { type GameNode, input } from '@engine';
import type { CollectionMain } from '@game/Script/prefab/collection/CollectionMain';
import { openDialog } from '@game/Script/prefab/commPre/openDialog';
import { startBoard } from './startBoard.ts';

const OPENINGS = 20;
const PULLS = 4;
const PULL_FRAMES = 25;
const VOLUMES = 6;
const TURNS = 24;

const { board, frames, timeFrame } = await startBoard();

let book!: CollectionMain;
const open = () =>
  openDialog<CollectionMain>('prefab/collection/collectionMain', board.node, (dialog) => {
    dialog.show();
    book = dialog;
  });
const openTimes: number[] = [];
for (let i = 0; i < OPENINGS; i++) {
  // There is no book yet in the first round. Later the old one goes, and two untimed frames pass,
  // before the next opening is timed.
  book?.node.destroy();
  await frames(2);
  await timeFrame(openTimes, open);
}
await frames(20);

const pullTimes: number[] = [];

/** A finger that pulls a page up and down. */
async function pull(page: GameNode): Promise<void> {
  const { x, y } = page.findDescendant('item1')!.worldPosition();
  for (let i = 0; i < PULLS; i++) {
    input.touchStart(0, x, y);
    for (let frame = 0; frame < PULL_FRAMES; frame++) {
      // The finger is about 300 above its start at frame 8, back near it at frame 16 and about 300
      // below at frame 24.
      await timeFrame(pullTimes, () => input.touchMove(0, x, y + 300 * Math.sin(frame / 5)));
    }
    input.touchEnd(0, x, y);
    await frames(20);
  }
}

await pull(book.themeList.node);
book.themeList.onThemeClick('collection_drinks_cafe');
await frames(20);
await pull(book.volumeList.node);

const turnTimes: number[] = [];
const volumeTabs = book.volumeList.tabs;
for (let i = 1; i <= TURNS; i++) {
  // Turn 1 selects 02, turn 5 selects 06 and turn 6 selects 01, so no turn repeats the one before.
  const id = `collection_drinks_cafe_0${1 + (i % VOLUMES)}`;
  await timeFrame(turnTimes, () => volumeTabs.onSelect(id));
  await frames(3);
}
Object.assign(window, { openTimes, pullTimes, turnTimes });
