import { input } from '@engine';
import { ListScrollView } from '@game/Script/comScrollView/ListScrollView';
import type { RegularGuestDialog } from '@game/Script/prefab/battle/guest/RegularGuestDialog';
import { openDialog } from '@game/Script/prefab/commPre/openDialog';
import { GameDataManager } from '@loader/data/GameDataManager';
import { startBoard } from './startBoard.ts';

const FLINGS = 8;
const FINGER = { frames: 10, way: 40 };
const COASTING_FRAMES = 30;

const { board, elementIds, frames, timeFrame } = await startBoard();
for (const id of elementIds) GameDataManager.instance.discoveryModel.markDiscovered(id);
await openDialog<RegularGuestDialog>('prefab/battle/regularGuestDialog', board.node, (dialog) => dialog.show());
await frames(30);

const list = board.node.findDescendant('drinkScrollView')!;
const { x, y } = list.localToWorld({ x: list.width / 2, y: 40 - list.height });
const scrollTimes: number[] = [];
for (let fling = 0; fling < FLINGS; fling++) {
  input.touchStart(0, x, y);
  for (let frame = 1; frame <= FINGER.frames; frame++) {
    await timeFrame(scrollTimes, () => input.touchMove(0, x, y + frame * FINGER.way));
  }
  input.touchEnd(0, x, y + FINGER.frames * FINGER.way);
  await frames(COASTING_FRAMES, (time) => scrollTimes.push(time));
}
if (list.getComponent(ListScrollView)!.getScrollOffY() < FLINGS * FINGER.frames * FINGER.way)
  throw new Error('The list has not moved');
Object.assign(window, { scrollTimes });
