/*
 * Builds the shop dialog with three tabs, each bound to its own view and red point. TABS pairs an
 * id and caption with the function that builds the view, and all three views are built at once
 * into the same panel. The empty title still yields a label, which the dialog keeps.
 */
import { Prefab } from '@engine';
import { panelDialog, redDot, tab } from '@loader/kit';
import { FoodStreetShopMain } from '../../Script/prefab/foodStreet/shop/FoodStreetShopMain';
import { shopConstructionView } from './parts/shopConstructionView';
import { shopMenuView } from './parts/shopMenuView';
import { shopUpgradeView } from './parts/shopUpgradeView';
import { tallPanel } from './parts/tallPanel';

const TABS = [
  ['operation', '经营', shopMenuView],
  ['construction', '建设', shopConstructionView],
  ['upgrade', '晋级', shopUpgradeView],
] as const;
const TAB = { width: 294, height: 96 };
const TAB_PITCH = 309;

export default new Prefab('foodStreetShopMain', () => {
  const layout = tallPanel();
  const { root, dialog, panel, titleLabel } = panelDialog(FoodStreetShopMain, {
    name: 'foodStreetShopMain',
    ...layout.size,
    title: '',
    titleWidth: 440,
    blankHint: '点击空白处关闭',
  });
  dialog.titleLabel = titleLabel!;
  // At the bottom, for the thumb.
  const y = layout.fromTop(1556, 1);
  dialog.tabs = TABS.map(([id, text, buildView], index) => {
    // `index - 1` centres three tabs, at x -309, 0 and 309 with 15 between them. Another number of
    // tabs needs another offset.
    const button = tab(panel, { name: `${id}Tab`, text, x: (index - 1) * TAB_PITCH, y, ...TAB, size: 42 });
    const redPoint = redDot(button.node, { x: TAB.width / 2 - 14, y: TAB.height / 2 - 8 }).node;
    return { id, button, redPoint, view: buildView(panel, layout) };
  });
  return root;
});
