import type { GameNode } from '@engine';
import { BaseDialog } from '@loader/component/BaseDialog';
import { button, label, listRow, panelDialog, picture, switchButton, tile, title } from '@loader/kit';
import type { GalleryPage } from './GalleryPage';

export function showDialogs(page: GalleryPage): void {
  const section = page.section('Dialogs', 240);
  const makers = [
    { text: '提示', make: questionDialog },
    { text: '恭喜获得', make: rewardDialog },
    { text: '设置', make: settingsDialog },
  ];
  makers.forEach(({ text, make }, i) => {
    const opener = button(section, { name: text, text, look: 'highlight', x: 180 + i * 330, y: -60 });
    opener.registerClickCallback(() => {
      const dialog = make();
      dialog.node.zIndex = 300;
      page.root.addChild(dialog.node);
      dialog.showDialog();
    });
  });
}

export function questionDialog(): BaseDialog {
  const { dialog, panel } = panelDialog(BaseDialog, { name: 'questionDialog', title: '提示', width: 860, height: 520 });
  label(panel, { text: '是否花费 96 金币购买 草莓？\n购买后会直接解锁，可加入合成。', y: 60, size: 33, width: 760 });
  const no = button(panel, { name: 'no', text: '取消', x: -190, y: -160, width: 330, height: 100 });
  const yes = button(panel, { name: 'yes', text: '确定', look: 'main', x: 190, y: -160, width: 330, height: 100 });
  for (const answer of [no, yes]) answer.registerClickCallback(() => dialog.closeDialog());
  return dialog;
}

export function rewardDialog(): BaseDialog {
  const { dialog, panel } = panelDialog(BaseDialog, {
    name: 'rewardDialog',
    title: '恭喜获得',
    titleWidth: 420,
    width: 860,
    height: 600,
    blankClose: true,
    blankHint: '点击空白区域关闭',
  });
  const rewards = [
    { icon: 'icon-coin', count: 'x120', name: '金币', color: '#FFF0C4' },
    { icon: 'icon-recipe-card', count: 'x1', name: '配方卡', color: '#FDE2EC' },
    { icon: 'icon-fame', count: 'x30', name: '口碑', color: '#EEE9FE' },
  ] as const;
  rewards.forEach(({ icon, count, name, color }, i) => {
    const { node } = tile(panel, { name, x: (i - 1) * 222, y: 90, width: 184, height: 200, color });
    picture(node, icon, { y: 16, width: 110, height: 110 });
    const plate = picture(node, 'night-plate', { y: -72, width: 112, height: 44 });
    title(plate.node, { text: count, size: 28, color: '#FFFFFF' });
    label(node, { text: name, y: -126, size: 27 });
  });
  button(panel, { name: 'go', text: '前 往', look: 'main', y: -190, width: 380, height: 108 });
  return dialog;
}

export function settingsDialog(): BaseDialog {
  const { dialog, panel } = panelDialog(BaseDialog, {
    name: 'settingsDialog',
    title: '设置',
    width: 860,
    height: 700,
    close: true,
    blankClose: true,
    blankHint: '点击空白区域关闭',
  });
  settingRow(panel, 200, 'icon-music', '音乐', true);
  settingRow(panel, 88, 'icon-sound', '音效', true);
  settingRow(panel, -24, 'icon-shake', '震动', false);
  button(panel, { name: 'code', text: '兑换码', icon: 'gift', x: -196, y: -160, width: 370, height: 96 });
  button(panel, { name: 'reset', text: '重置游戏', icon: 'reset', x: 196, y: -160, width: 370, height: 96 });
  return dialog;
}

function settingRow(
  panel: GameNode,
  y: number,
  icon: 'icon-music' | 'icon-sound' | 'icon-shake',
  text: string,
  on: boolean,
): void {
  const { node } = listRow(panel, { name: text, y, width: 772, height: 100 });
  picture(node, icon, { x: -326, width: 54, height: 54 });
  title(node, { text, x: -278, size: 35, align: 'left' });
  switchButton(node, { name: 'switch', on, x: 300 });
}
