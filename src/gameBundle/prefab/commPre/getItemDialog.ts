import { type GameNode, Layout, Prefab } from '@engine';
import {
  box,
  button,
  column,
  emptyPicture,
  nameLabel,
  noteStrip,
  palette,
  panelDialog,
  picture,
  tile,
  title,
} from '@loader/kit';
import { GetItemDialog } from '../../Script/prefab/commPre/GetItemDialog';
import { effectStrip } from './parts/effectStrip';

const WIDTH = 860;
const ITEM_WIDTH = 186;

export default new Prefab('getItemDialog', () => {
  const { root, dialog, mask, panel } = panelDialog(GetItemDialog, {
    name: 'getItemDialog',
    title: '恭喜获得',
    titleWidth: 420,
    width: WIDTH,
    height: 600,
    blankHint: '点击空白区域关闭',
  });
  mask.name = 'shader';
  panel.name = 'panel';
  dialog.rays = picture(mask, 'rays', { width: 1500, height: 1500, color: '#FFE58A', opacity: 130 }).node;

  const content = column(panel, { name: 'content', spacing: 36 });
  dialog.content = content;
  dialog.awardNode = box(content, { name: 'layout', width: WIDTH - 88 });
  dialog.awardNode.addComponent(Layout, {
    direction: 'grid',
    spacing: 36,
    spacingY: 20,
    resizeToContent: true,
    align: 'center',
  });
  dialog.tipLabel = noteStrip(content, { name: 'tip', width: 780, height: 96, size: 32, icon: 'gift' });
  dialog.tipNode = dialog.tipLabel.node.parent!;
  dialog.effectStrip = effectStrip(content);
  dialog.goButton = button(content, { name: 'goBtn', text: '前 往', look: 'main', width: 380, height: 108 });
  dialog.itemNode = rewardItem(root);
  return root;
});

function rewardItem(root: GameNode): GameNode {
  const item = box(root, { name: 'item', width: ITEM_WIDTH, height: 246, active: false });
  const { node } = tile(item, { name: 'tile', y: 22, width: ITEM_WIDTH, height: 202 });
  emptyPicture(node, { name: 'icon', y: 18, width: 118, height: 118 });
  const plate = picture(node, 'night-plate', { name: 'countPlate', y: -72, width: 140, height: 50 }).node;
  title(plate, { name: 'countLab', size: 34, color: palette.white, width: 116, height: 44 });
  nameLabel(item, { name: 'nameLab', y: -110, width: ITEM_WIDTH + 32, height: 44 });
  return item;
}
