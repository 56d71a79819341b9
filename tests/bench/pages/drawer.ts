import { engine, input } from '@engine';
import { ListScrollView } from '@game/Script/comScrollView/ListScrollView';
import { componentOf } from '@loader/kit';
import { startBoard } from './startBoard.ts';

const FLINGS = 12;
const DRAG_FRAMES = 6;
const GLIDE_FRAMES = 18;
/** Units for each frame: about as fast as a thumb gets. */
const THUMB_SPEED = 100;
const TAPS = 25;

const { board, frames, fling, pass, timeFrame } = await startBoard();
const list = componentOf(board.node.findDescendant('ElementScroll')!, ListScrollView);

const flingTimes: number[] = [];
for (let i = 0; i < FLINGS; i++) {
  await fling(flingTimes, list.node.worldPosition(), THUMB_SPEED, DRAG_FRAMES, GLIDE_FRAMES);
}
if (list.getScrollOffY() < FLINGS * DRAG_FRAMES * THUMB_SPEED) throw new Error('the list did not follow the thumb');
list.scrollToPos({ x: 0, y: 0 }, 0);
await frames(10);

/** From the finger's lift to the end of the frame that shows the answer. */
const tapTimes: number[] = [];
const card = board.node.findDescendant('item1')!.worldPosition();
for (let tap = 0; tap < TAPS; tap++) {
  // However long the frame takes, this is no long press.
  const ms = engine.clock.nowMs();
  input.touchStart(0, card.x, card.y, ms);
  await frames(1);
  await timeFrame(tapTimes, () => input.touchEnd(0, card.x, card.y, ms));
  if (board.getSelectedInputIds().length === 0) throw new Error(`tap ${tap} picked nothing`);
  pass(1);
  await frames(2);
  board.clearSelected();
  board.refreshImmediately();
}
Object.assign(window, { flingTimes, tapTimes });
