import { Prefab } from '@engine';
import { box, label, palette, panelDialog, picture, redDot, row, tab } from '@loader/kit';
import { virtualList } from '../../Script/comScrollView/virtualList';
import { TaskDialog } from '../../Script/prefab/task/TaskDialog';
import taskItem, { ROW_WIDTH } from './taskItem';

const HEIGHT = 1380;
const LIST_HEIGHT = 1156;
const LIST_Y = -68;
const TAB_WIDTH = 168;
const TAB_HEIGHT = 84;

export default new Prefab('taskDialog', () => {
  const { root, dialog, panel } = panelDialog(TaskDialog, {
    name: 'taskDialog',
    title: '任务',
    width: ROW_WIDTH + 88,
    height: HEIGHT,
    close: true,
    blankClose: true,
    blankHint: '点击空白区域关闭',
  });
  dialog.categoryTabList = row(panel, {
    name: 'categoryTabList',
    y: HEIGHT / 2 - 108,
    height: TAB_HEIGHT,
    spacing: 13,
  });
  const template = tab(root, {
    name: 'categoryTabTemplate',
    text: '',
    width: TAB_WIDTH,
    height: TAB_HEIGHT,
    size: 32,
  }).node;
  redDot(template, { x: TAB_WIDTH / 2 - 10, y: TAB_HEIGHT / 2 - 8 });
  template.active = false;
  dialog.categoryTabTemplate = template;

  dialog.emptyTaskNode = box(panel, { name: 'emptyTaskNode', y: LIST_Y + 60 });
  picture(dialog.emptyTaskNode, 'icon-unknown-cup', { y: 50, width: 150, height: 150, opacity: 110 });
  label(dialog.emptyTaskNode, { text: '暂无任务', y: -70, size: 32, color: palette.muted });
  dialog.scrollView = virtualList(panel, {
    name: 'scrollView',
    y: LIST_Y,
    width: ROW_WIDTH,
    height: LIST_HEIGHT,
    row: taskItem,
  });
  return root;
});
