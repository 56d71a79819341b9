import { input } from '@engine';
import { ListScrollView } from '@game/Script/comScrollView/ListScrollView';
import { componentOf } from '@loader/kit';
import { startBoard } from './startBoard.ts';

const FLINGS = 12;
const DRAG_FRAMES = 6;
const GLIDE_FRAMES = 18;
/** Units for each frame: about as fast as a thumb gets. */
const THUMB_SPEED = 100;
const TAPS = 25;

const { board, frames, pass, timeFrame } = await startBoard();
const list = componentOf(board.node.findDescendant('ElementScroll')!, ListScrollView);

const { x, y: middle } = list.node.worldPosition();
const flingTimes: number[] = [];
const watch = (time: number) => void flingTimes.push(time);
for (let fling = 0; fling < FLINGS; fling++) {
  let y = middle;
  input.touchStart(0, x, y);
  for (let frame = 0; frame < DRAG_FRAMES; frame++) {
    y += THUMB_SPEED;
    input.touchMove(0, x, y);
    await frames(1, watch);
  }
  input.touchEnd(0, x, y);
  await frames(GLIDE_FRAMES, watch);
}
if (list.getScrollOffY() < FLINGS * DRAG_FRAMES * THUMB_SPEED) throw new Error('the list did not follow the thumb');
list.scrollToPos({ x: 0, y: 0 }, 0);
await frames(10);

/** From the finger's lift to the end of the frame that shows the answer. */
const tapTimes: number[] = [];
const card = board.node.findDescendant('item1')!.worldPosition();
for (let tap = 0; tap < TAPS; tap++) {
  input.touchStart(0, card.x, card.y);
  await frames(1);
  await timeFrame(tapTimes, () => input.touchEnd(0, card.x, card.y));
  if (board.getSelectedInputIds().length === 0) throw new Error(`tap ${tap} picked nothing`);
  pass(1);
  await frames(2);
  board.clearSelected();
  board.refreshImmediately();
}
Object.assign(window, { flingTimes, tapTimes });
