import { Prefab, Widget } from '@engine';
import { Texts } from '@loader/common/Texts';
import {
  box,
  card,
  emptyPicture,
  label,
  nameLabel,
  note,
  palette,
  panelDialog,
  picture,
  qualityTag,
  title,
  USUAL_PANEL_HEIGHT,
} from '@loader/kit';
import { virtualList } from '../../Script/comScrollView/virtualList';
import {
  ElementDetailDialog,
  LIST_MARGINS,
  SECTION_MARGINS,
} from '../../Script/prefab/battle/drawer/ElementDetailDialog';
import { elementRecipeItem, RECIPE_ROW_WIDTH } from './parts/elementRecipeItem';

const WIDTH = 980;
const LEFT = -446;
/** Room for the scroll bar. */
const BESIDE_ROWS = 14;

export default new Prefab('elementDetailDialog', () => {
  const { root, dialog, panel } = panelDialog(ElementDetailDialog, {
    name: 'elementDetailDialog',
    width: WIDTH,
    height: USUAL_PANEL_HEIGHT,
    close: true,
    blankHint: '点击空白区域关闭',
  });
  const head = box(panel, { name: 'baseNode', height: 0 });
  head.addComponent(Widget, { top: 164 });
  dialog.card = card(head, { name: 'card', x: LEFT + 115, width: 230, height: 230 });
  dialog.iconNode = emptyPicture(dialog.card.node, { name: 'iconNode', width: 180, height: 180 }).node;
  const text = { x: LEFT + 262, align: 'left' } as const;
  dialog.nameLabel = nameLabel(head, { name: 'nameLabel', y: 80, size: 52, width: 560, height: 64, ...text });
  dialog.qualityNode = qualityTag(head, 1, { x: LEFT + 336, y: 12 }).node;
  dialog.unlockLabel = note(head, {
    name: 'unlockLabel',
    ...text,
    x: LEFT + 430,
    y: 12,
    size: 32,
  });
  const hint = { y: -68, bold: true, color: palette.amber, width: 620, height: 84 };
  dialog.hintLabel = label(head, { name: 'hintLabel', ...text, ...hint });

  const { node } = picture(panel, 'section', { name: 'recipeNode', width: WIDTH - 56 });
  node.addComponent(Widget, SECTION_MARGINS);
  title(node, { name: 'recipeDetail', text: '配方', size: 40, color: palette.pink }).node.addComponent(Widget, {
    top: 16,
  });
  dialog.listScroll = virtualList(node, {
    name: 'listScroll',
    width: RECIPE_ROW_WIDTH + 2 * BESIDE_ROWS,
    height: 0,
    row: elementRecipeItem,
    sides: BESIDE_ROWS,
    scrollBar: true,
  });
  dialog.listScroll.node.addComponent(Widget, LIST_MARGINS);
  const empty = { y: -32, text: Texts.mainScene.elementDetailNoUsage, size: 34, color: palette.muted };
  dialog.emptyLabel = label(node, { name: 'emptyLabel', ...empty });
  return root;
});
