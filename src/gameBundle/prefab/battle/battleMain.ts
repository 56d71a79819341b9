import { GameNode, Prefab } from '@engine';
import { BOARD_LAYERS } from '@loader/common/layers';
import { roundEntry, screenSized } from '@loader/kit';
import { BattleMain } from '../../Script/prefab/battle/BattleMain';
import { catCompanion } from './parts/catCompanion';
import { entranceRow, giftEntries, leftShortcuts } from './parts/entrances';
import { ingredientDrawer } from './parts/ingredientDrawer';
import { mergeLayer } from './parts/mergeLayer';
import { awning, background, kitchen } from './parts/scenery';
import { taskTip } from './parts/taskTip';
import { topStatus } from './parts/topStatus';

/** The bar as the player sees it: sky and counter, slots, entrances and the drawer. */
export default new Prefab('battleMain', () => {
  const root = screenSized(new GameNode('battleMain'));
  const backgroundBase = background(root);
  const kitchenRenderings = kitchen(root);
  awning(root);
  const { shortcuts, dailyBoard, foodStreet } = entranceRow(root);
  const taskLab = taskTip(root);
  const ingredientDrawerLayerComponent = ingredientDrawer(root);
  const topStatusLayer = topStatus(root);
  const leftShortcutLayerComponent = leftShortcuts(root, foodStreet);
  const mergeLayerComponent = mergeLayer(root);
  const entry = { x: 458, zIndex: BOARD_LAYERS.entries, active: false };
  root.addComponent(BattleMain, {
    backgroundBase,
    kitchenRenderings,
    topStatusLayer,
    leftShortcutLayerComponent,
    rightShortcutLayerComponent: shortcuts,
    mergeLayerComponent,
    ingredientDrawerLayerComponent,
    taskNode: taskLab.node.parent!,
    taskLab,
    shopCatCompanion: catCompanion(root),
    barJournalEntryNode: roundEntry(root, { name: 'BarJournalEntryBtn', text: '吧台手账', icon: 'journal', ...entry })
      .node,
    todayBoardEntryNode: dailyBoard,
    ...giftEntries(root),
  });
  return root;
});
