/*
 * Builds the task dialog: a row for category tabs, a virtual list of task rows and a notice for an
 * empty list. The tabs are not made here; TaskDialog gets an empty row and a hidden template tab
 * for them. The list takes its top and row gap from the module taskPanelHeight.
 */
import { Prefab } from '@engine';
import { box, note, panelDialog, picture, redDot, row, tab } from '@loader/kit';
import { virtualList } from '../../Script/comScrollView/virtualList';
import { TaskDialog } from '../../Script/prefab/task/TaskDialog';
import { LIST_TOP, ROW_GAP } from '../../Script/prefab/task/taskPanelHeight';
import taskItem, { ROW_WIDTH } from './taskItem';

const TAB_WIDTH = 180;
const TAB_HEIGHT = 92;

/** The dialog gives panel and list their heights; tabs and list hang from the panel's upper edge. */
export default new Prefab('taskDialog', () => {
  const { root, dialog, panel } = panelDialog(TaskDialog, {
    name: 'taskDialog',
    title: '任务',
    width: ROW_WIDTH + 80,
    height: 0,
    blankHint: '点击空白区域关闭',
  });
  const top = box(panel, { name: 'top' });
  dialog.topEdge = top;
  dialog.categoryTabList = row(top, { name: 'categoryTabList', y: -116, height: TAB_HEIGHT, spacing: 9 });
  // The template hangs from the root, so it never counts as a child of the tab row. Its red dot is
  // added before it is handed over, 10 in from the right edge and 6 below the top.
  const template = tab(root, { name: 'categoryTabTemplate', text: '', width: TAB_WIDTH, height: TAB_HEIGHT }).node;
  redDot(template, { x: TAB_WIDTH / 2 - 10, y: TAB_HEIGHT / 2 - 6 });
  template.active = false;
  dialog.categoryTabTemplate = template;

  // Lies 140 below the upper edge of the list, in the space that the rows would fill.
  dialog.emptyTaskNode = box(top, { name: 'emptyTaskNode', y: -LIST_TOP - 140 });
  picture(dialog.emptyTaskNode, 'icon-unknown-cup', { y: 40, width: 130, height: 130, opacity: 110 });
  note(dialog.emptyTaskNode, { text: '暂无任务', y: -70, size: 36 });
  const list = { y: -LIST_TOP, width: ROW_WIDTH, height: 0, spacing: ROW_GAP, bottomPadding: 6 };
  dialog.scrollView = virtualList(top, { name: 'scrollView', row: taskItem, ...list });
  return root;
});
