import type { GameNode } from '@engine';
import { PlatformManager } from '@loader/channel/PlatformManager';
import { BOARD_LAYERS } from '@loader/common/layers';
import { button } from '@loader/kit';
import { openDialog } from '../prefab/commPre/openDialog';

/** Beside the entrance row. */
const PLACE = { x: -486, y: 226, width: 88, height: 72, zIndex: BOARD_LAYERS.debugEntry };

/** The way to the testers' panel, where the channel is in debug mode. */
export function addDebugEntry(board: GameNode, dialogLayer: GameNode): void {
  const { platform } = PlatformManager.instance;
  if (!platform.hasMethod('isDebugMode') || Number(platform.callUnique('isDebugMode')) !== 1) return;
  button(board, { name: 'GmBtn', text: 'GM', ...PLACE }).registerClickCallback(() => {
    void openDialog('prefab/commPre/debugDilalog', dialogLayer, (panel) => panel.showDialog());
  });
}
