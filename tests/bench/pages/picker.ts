/*
 * Measures how smoothly the drink list of the regular guest's dialog scrolls once every element is
 * discovered. Eight flings give the times, those of the gliding frames included.
 */
import { ListScrollView } from '@game/Script/comScrollView/ListScrollView';
import type { RegularGuestDialog } from '@game/Script/prefab/battle/guest/RegularGuestDialog';
import { openDialog } from '@game/Script/prefab/commPre/openDialog';
import { GameDataManager } from '@loader/data/GameDataManager';
import { startBoard } from './startBoard.ts';

const FLINGS = 8;
const FINGER = { frames: 10, way: 40 };
const COASTING_FRAMES = 30;

const { board, elementIds, frames, fling } = await startBoard();
for (const id of elementIds) GameDataManager.instance.discoveryModel.markDiscovered(id);
await openDialog<RegularGuestDialog>('prefab/battle/regularGuestDialog', board.node, (dialog) => dialog.show());
await frames(30);

const list = board.node.findDescendant('drinkScrollView')!;
/**
 * In a list 600 high this is -560, near the lower end, which leaves the finger room for its 10 ×
 * 40 = 400 units upwards.
 */
const foot = list.localToWorld({ x: list.width / 2, y: 40 - list.height });
const scrollTimes: number[] = [];
for (let i = 0; i < FLINGS; i++) await fling(scrollTimes, foot, FINGER.way, FINGER.frames, COASTING_FRAMES);
// The fingers alone make 8 × 10 × 40 = 3,200 units, without any gliding.
if (list.getComponent(ListScrollView)!.getScrollOffY() < FLINGS * FINGER.frames * FINGER.way)
  throw new Error('The list has not moved');
Object.assign(window, { scrollTimes });
