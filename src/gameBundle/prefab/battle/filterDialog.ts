import { type GameNode, Layout, Prefab } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { box, button, column, inputField, listRow, panelDialog, row, switchButton, title } from '@loader/kit';
import { FilterDialog } from '../../Script/prefab/battle/drawer/FilterDialog';

const WIDTH = 860;
const CONTENT_WIDTH = WIDTH - 88;
const GAP = 16;

export default new Prefab('filterDialog', () => {
  const { root, dialog, panel } = panelDialog(FilterDialog, {
    name: 'filterDialog',
    title: '筛选',
    width: WIDTH,
    height: 700,
    blankHint: '点击空白区域关闭',
  });
  dialog.content = column(panel, { name: 'content', spacing: 34 });
  const search = box(dialog.content, { name: 'searchNode', width: CONTENT_WIDTH, height: 88 });
  title(search, { text: '搜索', x: -CONTENT_WIDTH / 2 + 8, size: 40, align: 'left' });
  dialog.searchEditBox = inputField(search, {
    name: 'searchEditBox',
    placeholder: '请输入名称',
    icon: 'search',
    x: 56,
    width: CONTENT_WIDTH - 112,
    height: 88,
    size: 34,
    maxLength: 12,
  });
  dialog.sortNode = box(dialog.content, { name: 'sortNode', width: CONTENT_WIDTH });
  dialog.sortNode.addComponent(Layout, { direction: 'grid', spacing: GAP, spacingY: GAP, resizeToContent: true });
  dialog.sortItemTemplate = sortingMode(root);
  const buttons = row(dialog.content, { name: 'btnNode', height: 100, spacing: GAP });
  const size = { width: (CONTENT_WIDTH - 2 * GAP) / 3, height: 100 };
  dialog.cleanButton = button(buttons, { name: 'cleanBtn', text: '清空', ...size });
  dialog.cancelButton = button(buttons, { name: 'cancleBtn', text: '取消', ...size });
  dialog.sureButton = button(buttons, { name: 'sureBtn', text: '确定', look: 'main', ...size });
  return root;
});

/** The whole row is the switch. */
function sortingMode(root: GameNode): GameNode {
  const width = (CONTENT_WIDTH - GAP) / 2;
  const { node } = listRow(root, { name: 'sortItemTemplate', width, height: 104, active: false });
  title(node, { name: 'titleLab', x: 28 - width / 2, y: 3, size: 38, width: width - 180, height: 50, align: 'left' });
  switchButton(node, { name: 'selectToggle', x: width / 2 - 84, y: 3 }).enabled = false;
  node.addComponent(BaseButton, { clickProtectTime: 0 });
  return node;
}
