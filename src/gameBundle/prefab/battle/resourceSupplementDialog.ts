/*
 * Builds a dialog that shows the current amount of a resource and, below it, a list of ways to get
 * more. The list starts empty: one hidden option row is built as a template and handed to the
 * dialog together with the list's node, the balance labels and the line for an empty list.
 */
import { type GameNode, Prefab, Sprite } from '@engine';
import {
  button,
  column,
  componentOf,
  emptyPicture,
  label,
  listRow,
  palette,
  panelDialog,
  row,
  tile,
  title,
} from '@loader/kit';

import { ResourceSupplementDialog } from '../../Script/prefab/battle/supplement/ResourceSupplementDialog';
import { ResourceSupplementOptionItem } from '../../Script/prefab/battle/supplement/ResourceSupplementOptionItem';

const WIDTH = 980;
const ROW_WIDTH = WIDTH - 80;
const ROW_HEIGHT = 232;

export default new Prefab('resourceSupplementDialog', () => {
  const { root, dialog, panel, titleLabel } = panelDialog(ResourceSupplementDialog, {
    name: 'resourceSupplementDialog',
    title: '',
    width: WIDTH,
    height: 600,
    close: true,
  });
  // The title starts as an empty text, and the dialog keeps the label so that it can be set later.
  dialog.titleLabel = titleLabel!;
  dialog.content = column(panel, { name: 'content', spacing: 24 });
  const balance = row(dialog.content, { name: 'currentNode', height: 72, spacing: 14 });
  dialog.currentIcon = emptyPicture(balance, { name: 'currentIcon', width: 68, height: 68 }).node;
  dialog.currentCountLabel = title(balance, { name: 'currentCountLabel', size: 40 });
  dialog.optionListNode = column(dialog.content, { name: 'optionListNode', width: ROW_WIDTH, spacing: 16 });
  // The template hangs on the root and not in the option list, so it is no entry of the column
  // there.
  dialog.optionItemTemplate = option(root);
  const text = { text: '暂无可用获取方式', size: 34, color: palette.muted };
  dialog.emptyLabel = label(dialog.content, { name: 'emptyLabel', ...text });
  return root;
});

function option(root: GameNode): GameNode {
  const size = { width: ROW_WIDTH, height: ROW_HEIGHT };
  const { node } = listRow(root, { name: 'optionItemTemplate', ...size, active: false });
  // Measured from the row's left edge: 84 - 450 = -366, so the tile spans -428 to -304 and the
  // texts begin at -288.
  const reward = tile(node, { name: 'reward', x: 84 - ROW_WIDTH / 2, y: 3, width: 124, height: 124 }).node;
  const texts = column(node, { name: 'texts', x: -38, y: 3, width: 500, spacing: 4 });
  // Half of the column's 500, so left-aligned texts start at its left edge.
  const left = { align: 'left', x: -250 } as const;
  const note = { ...left, size: 30, color: palette.muted, width: 500 };
  const titleLab = title(texts, { name: 'titleLab', ...left, size: 40, width: 500, height: 50 });
  const descLab = label(texts, { name: 'descLab', ...note });
  const limitLab = label(texts, { name: 'limitLab', ...note });
  const timeLab = label(texts, { name: 'timeLab', ...note, color: palette.amber, bold: true });
  // The button spans 222 to 430, which leaves 10 to the texts and 20 to the row's edge.
  const place = { x: ROW_WIDTH / 2 - 124, y: 3, width: 208, height: 96 };
  const actionBtn = button(node, { name: 'actionBtn', text: '免费', icon: 'advert', size: 40, ...place });
  node.addComponent(ResourceSupplementOptionItem, {
    titleLab,
    descLab,
    rewardIcon: emptyPicture(reward, { name: 'rewardIcon', width: 92, height: 92 }).node,
    limitLab,
    timeLab,
    actionBtn,
    costIcon: componentOf(actionBtn.node.findByPath('Content/Icon')!, Sprite),
  });
  return node;
}
